import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useConway } from '../conwayParts.ts'

interface MakeUnitsProps {
  readonly parties: readonly string[]
}

/** Makes units of parties that own applications, so that they can say how they work together. */
export function MakeUnits({ parties }: MakeUnitsProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { actions, here, mayChange, nameOf } = useConway()
  const [typeOf, choose] = useState<ReadonlyMap<string, string>>(new Map())
  const { unitTypes } = here.at.organisation
  const own = parties.filter(mayChange)

  if (!actions || own.length === 0) return <p>{t('conway.held.notHere')}</p>
  if (unitTypes.length === 0) {
    const open = () => moves.go({ scope: ROOT_SCOPE, page: 'operating' })
    return (
      <p>
        {t('conway.held.noTypes')} <PanelLink onPress={open}>{t('conway.openOperating')}</PanelLink>
      </p>
    )
  }
  const chosen = new Map(own.map((id) => [id, typeOf.get(id) ?? '']))
  return (
    <>
      {own.map((id) => (
        <SelectField
          key={id}
          label={t('conway.isA', { name: nameOf(id) })}
          value={chosen.get(id) ?? ''}
          options={[
            { value: '', label: t('conway.chooseType') },
            ...unitTypes.map((type) => ({ value: type.id, label: type.name })),
          ]}
          onChange={(typeId) => choose(new Map([...typeOf, [id, typeId]]))}
        />
      ))}
      <Button
        variant="primary"
        size="small"
        data-guide="conway.makeUnits"
        disabled={[...chosen.values()].includes('')}
        onClick={() => actions.makeUnits(chosen)}
      >
        {t('conway.makeUnits', { count: own.length })}
      </Button>
      <FieldText>{t('conway.unitMeans')}</FieldText>
    </>
  )
}
