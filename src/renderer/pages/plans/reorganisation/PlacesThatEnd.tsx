import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { addDays } from '#renderer/model/kinds/storedDays.ts'
import { type PeopleMove, peopleToMove, placesIn } from '#renderer/model/organisation/peopleToMove.ts'
import { MovePeople } from '#renderer/records/peopleMoves/MovePeople.tsx'
import { useMoveFacts } from '#renderer/records/peopleMoves/useMoveFacts.ts'
import { useWritesAcross } from '#renderer/session/acrossScopes/writesAcross.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useMayWritePlans } from '../plansAccess.ts'
import type { PlanOrganisation } from './usePlanOrganisation.ts'

/** Whose place ends with what the plan retires, and where they may go next. */
export function PlacesThatEnd({
  facts: { organisation, reorganisation },
}: {
  readonly facts: PlanOrganisation
}) {
  const { t } = useStrings()
  const { manages } = useParts().people
  const { landInScopes } = useWritesAcross()
  const mayWrite = useMayWritePlans()
  const { stepsOf } = useMoveFacts()
  const { introduces, retires, moves, roles } = reorganisation
  const placesFor = ({ assignment, suggestion, lastDay }: PeopleMove) =>
    placesIn(
      organisation,
      [
        ...(suggestion ? [suggestion.unitId] : []),
        ...introduces.map(({ unitId }) => unitId),
        ...moves.flatMap(({ parentId }) => parentId ?? []),
        assignment.unitId,
      ],
      addDays(lastDay, 1),
    )
  return (
    <Section title={t('move.people')}>
      <MovePeople
        moves={peopleToMove(organisation, { units: retires, roles })}
        organisation={organisation}
        placesFor={placesFor}
        readOnly={!mayWrite}
        manages={manages}
        onWrite={(rows) => landInScopes(stepsOf(rows))}
      />
    </Section>
  )
}
