import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { FieldLabel } from '#renderer/kit/fields/FieldLabel.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PickerMany } from '#renderer/kit/picker/PickerMany.tsx'
import { useApplicationNames } from '#renderer/records/scopeFields/useApplicationNames.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useUnkept } from '#renderer/shell/notKept/useUnkept.ts'
import { byName } from '#shared/order.ts'

interface AboutFieldProps {
  /** Ids of elements of the open scope. */
  readonly value: readonly string[]
  readonly onChange: (ids: readonly string[]) => void
}

/** The elements of the open scope that an observation is about. */
export function AboutField({ value, onChange }: AboutFieldProps) {
  const { t } = useStrings()
  const { elements } = useScopeSession().model
  const nameInList = useApplicationNames()
  const unkept = useUnkept('observation.about')
  const [isPicking, setPicking] = useState(false)
  const options = elements
    .map((each) => ({ id: each.id, label: nameInList(each) }))
    .toSorted((one, other) => byName(one.label, other.label))
  const chosen = value.map((id) => {
    const held = options.find((option) => option.id === id)
    return held ?? { id, label: `${id} (${t('observation.aboutNotHere')})` }
  })
  return (
    <div className="kit-field" role="group" aria-label={t('observation.aboutField')} data-testid="form-about">
      <FieldLabel>{t('observation.aboutField')}</FieldLabel>
      {unkept === undefined && isPicking && (
        <PickerMany
          label={t('observation.aboutField')}
          placeholder={t('observation.aboutPlaceholder')}
          chosen={chosen}
          options={options}
          onAdd={(id) => onChange([...value, id])}
          onRemove={(id) => onChange(value.filter((held) => held !== id))}
          onDone={() => setPicking(false)}
        />
      )}
      {unkept === undefined && !isPicking && (
        <p className="obs-about">
          {chosen.length === 0 ? t('observation.aboutNone') : chosen.map(({ label }) => label).join(', ')}
          <Button size="small" onClick={() => setPicking(true)}>
            {t(chosen.length === 0 ? 'observation.aboutPick' : 'observation.aboutChange')}
          </Button>
        </p>
      )}
      <FieldText>{t(unkept ?? 'observation.aboutHint')}</FieldText>
    </div>
  )
}
