import { useMemo } from 'react'

import { FieldLabel } from '#renderer/kit/fields/FieldLabel.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { onOff } from '#renderer/kit/list/filterChoices.ts'
import { PickerMany } from '#renderer/kit/picker/PickerMany.tsx'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'

interface ElementsFieldProps {
  readonly value: readonly string[]
  readonly autoFocus?: boolean
  readonly onChange: (elements: readonly string[]) => void
}

/** Which applications, platforms and services a solution is in the landscape. */
export function ElementsField({ value, autoFocus = false, onChange }: ElementsFieldProps) {
  const { t } = useStrings()
  const { elementChoices, elementName } = useBlocks()
  const options = useMemo(() => elementChoices(), [elementChoices])
  return (
    <div className="kit-field">
      <FieldLabel>{t('blocks.isElement')}</FieldLabel>
      <PickerMany
        posture="popup"
        autoFocus={autoFocus}
        label={t('blocks.isElement')}
        options={options}
        chosen={value.map((id) => ({ id, label: elementName(id) }))}
        onAdd={(id) => onChange(onOff(value, id, true))}
        onRemove={(id) => onChange(onOff(value, id, false))}
      />
      <FieldText>{t('blocks.isElementHelp')}</FieldText>
    </div>
  )
}
