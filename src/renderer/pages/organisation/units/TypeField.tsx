import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'

import { useUnit } from './unitContext.ts'

/** The type that makes an actor a unit. */
export function TypeField() {
  const { t } = useStrings()
  const scope = useScopeUp()
  const { unit, organisation, type, editable, update } = useUnit()
  const nameOfScope = useScopeNames()
  const { unitTypes } = organisation
  const { unitTypeId = '' } = unit
  const filedIn = isUnit(unit) && !isStandIn(unit) && t('unit.filedInLine', { scope: nameOfScope(scope) })
  const hint = unitTypes.length === 0 ? t('unit.noTypes') : !isUnit(unit) && t('unit.notAUnitHint')
  return (
    <PropertyRow
      label={t('unit.type')}
      value={type?.id ?? ''}
      display={type?.name ?? (unitTypeId || t('unit.notAUnit'))}
      readOnly={!editable}
      edit={{
        options: [
          { value: '', label: t('unit.notAUnit') },
          ...unitTypes.map(({ id, name }) => ({ value: id, label: name })),
        ],
      }}
      onCommit={(id) => void update({ unitTypeId: id || undefined })}
      after={
        (filedIn || (editable && hint)) && (
          <>
            {filedIn && <FieldText>{filedIn}</FieldText>}
            {editable && hint && <FieldText>{hint}</FieldText>}
          </>
        )
      }
    />
  )
}
