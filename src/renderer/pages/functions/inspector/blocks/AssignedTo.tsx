import { PickToAdd } from '#renderer/kit/fields/PickToAdd.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { HeldList } from '#renderer/kit/propertyRows/HeldList.tsx'
import { recordsById } from '#renderer/model/kinds/remembered.ts'

import { useInspected } from '../inspected.ts'
import { linkedHere } from './linksHere.ts'

/** Who answers for a function now. */
export function AssignedTo() {
  const { t } = useStrings()
  const inspected = useInspected()
  const { actions, day, element, nameOf, on, readOnly, records, responsible } = inspected
  const functionId = element.id
  const { assignedTo } = on.ownCoverage(functionId)
  const here = linkedHere(inspected, 'assigned')
  const assign = (sourceId: string, isOn: boolean) =>
    actions.setCoverage({ type: 'assigned', sourceId, functionId, on: isOn, day })
  const options = responsible.choices.filter(({ id }) => !assignedTo.includes(id))
  const held = recordsById(records.elements)
  return (
    <HeldList
      label={t('sheet.answersFor')}
      data-guide="sheet.assignedTo"
      none={t('sheet.assignedNobody')}
      rows={assignedTo.map((id) => ({
        id,
        name: nameOf(id),
        ...(!responsible.serves(id, functionId) && { note: t('sheet.assignedOutside'), warns: true }),
        onTakeOff: !readOnly && here.has(id) ? () => assign(id, false) : undefined,
      }))}
    >
      {!readOnly && (
        <PickToAdd
          label={t('sheet.assignUnit')}
          field={t('sheet.findUnit')}
          nothing={t('sheet.noUnit')}
          data-guide="sheet.doneBy"
          options={options}
          disabled={options.length === 0}
          onPick={(id) => assign(id, true)}
        />
      )}
      {assignedTo.some((id) => !held.has(id)) && <p className="kit-held-note">{t('sheet.assignedFarEnd')}</p>}
    </HeldList>
  )
}
