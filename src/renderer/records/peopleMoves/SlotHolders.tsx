import './peopleMoves.css'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { addDays } from '#renderer/model/kinds/storedDays.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import type { PersonMoved } from '#renderer/model/organisation/peopleMoveSteps.ts'
import { placesIn, slotEnding, withoutSlot } from '#renderer/model/organisation/peopleToMove.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { LandInScopes } from '#renderer/shell/writing/useLandInScopes.ts'

import { MovePeople } from './MovePeople.tsx'
import { useMoveFacts } from './useMoveFacts.ts'

interface SlotHoldersProps {
  /** As it is kept. */
  readonly type: UnitType
  readonly roleId: string
  readonly readOnly: boolean
  readonly land: LandInScopes
  readonly onDone: () => void
}

/** Takes the place for a role out of a unit type, once whoever holds the role through it has another one. */
export function SlotHolders({ type, roleId, readOnly, land, onDone }: SlotHoldersProps) {
  const { t, language } = useStrings()
  const { todayDay: today } = useParts()
  const { organisation, stepsOf } = useMoveFacts()
  const slots = type.slots.filter((slot) => slot.role !== roleId)
  const isStill = slots.length < type.slots.length
  const after = withoutSlot(organisation, type.id, roleId)
  const role = recordsById(organisation.roles).get(roleId)?.name ?? roleId

  const write = (rows: readonly PersonMoved[]) => {
    const steps = new Map(stepsOf(rows))
    const removal = { type: 'unitType.update', id: type.id, patch: { slots } }
    if (isStill) steps.set(ROOT_SCOPE, [removal, ...(steps.get(ROOT_SCOPE) ?? [])])
    return land(steps)
  }
  return (
    <section className="people-moves__box">
      <h3>{t(isStill ? 'move.slotOut' : 'move.slotOutDone', { role })}</h3>
      {isStill && <FieldText>{t('move.slotOutHint', { role, day: formatDay(today, language) })}</FieldText>}
      <MovePeople
        moves={slotEnding(organisation, type.id, roleId, today)}
        organisation={organisation}
        placesFor={({ assignment }) => placesIn(after, [assignment.unitId], addDays(today, 1))}
        readOnly={readOnly}
        onWrite={write}
      />
      <Button onClick={onDone}>{t(isStill ? 'move.slotKeep' : 'common.close')}</Button>
    </section>
  )
}
