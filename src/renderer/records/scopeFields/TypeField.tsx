import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import type { TypeChoice } from '#renderer/model/scopes/typeChoice.ts'
import { SCOPE_KINDS } from '#shared/vocabulary.ts'

import { SCOPE_KIND_LABEL } from './scopeTypeWords.ts'

interface TypeFieldProps {
  readonly value: TypeChoice
  readonly unitTypes: readonly Pick<UnitType, 'id' | 'name'>[]
  readonly onChange: (value: TypeChoice) => void
  readonly help?: string
  readonly readOnly?: boolean
}

/** What sort of scope it is: a unit type of the organisation, or one of the usual kinds. */
export function TypeField({ value, unitTypes, onChange, help, readOnly = false }: TypeFieldProps) {
  const { t } = useStrings()
  const ofUnits = unitTypes.map(({ id, name }) => ({ value: `unit:${id}`, label: name }))
  const isGone = value.startsWith('unit:') && !ofUnits.some((option) => option.value === value)
  const units = isGone ? [...ofUnits, { value, label: t('org.typeGoneBadge') }] : ofUnits
  const hasUnits = units.length > 0
  return (
    <SelectField
      label={t('org.kind')}
      hint={help ?? t(hasUnits ? 'org.typeHelp' : 'org.kindHelp')}
      value={value}
      disabled={readOnly}
      options={[
        { value: '', label: t('org.kindNone') },
        // A unit type and a kind may bear the same word.
        ...units.map((option) => ({ ...option, group: t('org.typeGroupUnits') })),
        ...SCOPE_KINDS.map((kind) => ({
          value: `kind:${kind}`,
          label: t(SCOPE_KIND_LABEL[kind]),
          ...(hasUnits && { group: t('org.typeGroupKinds') }),
        })),
      ]}
      onChange={onChange}
    />
  )
}
