import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { Role } from '#renderer/model/kinds/role.ts'
import { addDays } from '#renderer/model/kinds/storedDays.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import {
  type PeopleMove,
  peopleToMove,
  placesIn,
  roleEnding,
  unitsOfEndedType,
} from '#renderer/model/organisation/peopleToMove.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import type { LandInScopes } from '#renderer/shell/writing/useLandInScopes.ts'

import { MovePeople } from './MovePeople.tsx'
import { useMoveFacts } from './useMoveFacts.ts'

interface EndedHoldersProps {
  readonly item:
    | { readonly kind: 'unitType'; readonly item: UnitType }
    | { readonly kind: 'role'; readonly item: Role }
  readonly readOnly: boolean
  readonly land: LandInScopes
}

/** Who is left when a unit type or a role has ended. */
export function EndedHolders({ item: { kind, item }, ...given }: EndedHoldersProps) {
  if (item.until === undefined) return null
  return kind === 'role' ? <EndedRole role={item} {...given} /> : <EndedType type={item} />
}

function EndedType({ type }: { readonly type: UnitType }) {
  const { t, language } = useStrings()
  const people = usePersonNames()
  const { organisation } = useMoveFacts()
  const left = unitsOfEndedType(organisation, type)
  const roleName = (id: string) => recordsById(organisation.roles).get(id)?.name ?? id
  return (
    <PanelSection title={t('move.typeEnds', { day: formatDay(type.until ?? '', language) })}>
      {left.length === 0 ? (
        <FieldText>{t('move.typeEndsNone')}</FieldText>
      ) : (
        <>
          <ul>
            {left.map(({ unit, holders }) => (
              <li key={unit.id}>
                {unit.name}:{' '}
                {holders
                  .map(({ person, roleId }) => `${people.text(person)} (${roleName(roleId)})`)
                  .join(', ') || t('move.nobodyThere')}
              </li>
            ))}
          </ul>
          <FieldText>{t('move.typeEndsHint')}</FieldText>
        </>
      )}
    </PanelSection>
  )
}

interface EndedRoleProps extends Pick<EndedHoldersProps, 'land' | 'readOnly'> {
  readonly role: Role
}

function EndedRole({ role, readOnly, land }: EndedRoleProps) {
  const { t, language } = useStrings()
  const { manages } = useParts().people
  const { organisation, stepsOf } = useMoveFacts()
  const placesFor = ({ assignment, suggestion, lastDay }: PeopleMove) =>
    placesIn(organisation, [(suggestion ?? assignment).unitId, assignment.unitId], addDays(lastDay, 1))
  return (
    <PanelSection title={t('move.roleEnds', { day: formatDay(role.until ?? '', language) })}>
      <MovePeople
        moves={peopleToMove(organisation, { roles: roleEnding(role) })}
        organisation={organisation}
        placesFor={placesFor}
        readOnly={readOnly}
        manages={manages}
        onWrite={(rows) => land(stepsOf(rows))}
      />
    </PanelSection>
  )
}
