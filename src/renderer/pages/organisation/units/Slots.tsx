import '#renderer/kit/propertyRows/propertyRows.css'
import { NameLink } from '#renderer/kit/buttons/NameLink.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { PickToAdd } from '#renderer/kit/fields/PickToAdd.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { Assignment } from '#renderer/model/kinds/assignment.ts'
import { runningIn, shareOf } from '#renderer/model/kinds/holders.ts'
import { runsOn } from '#renderer/model/kinds/inForce.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { Slot } from '#renderer/model/kinds/reportingLine.ts'
import { holdersBySlot } from '#renderer/model/organisation/holdersBySlot.ts'
import { slotRange, slotsOf, slotsOn } from '#renderer/model/organisation/slots.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { useUnit } from './unitContext.ts'

/** The roles of the unit, with who holds them on the day and who is missing. */
export function Slots() {
  const { t, language } = useStrings()
  const { unit, organisation, type, day, isLooking, roleName } = useUnit()
  const slots = slotsOn(organisation, unit, day)
  const holders = holdersBySlot(slots, unit.id, organisation.assignments, day)
  const inSlots = new Set(slots.map(({ role }) => role))
  const others = runningIn(organisation.assignments, unit.id, day).filter(
    ({ roleId }) => !inSlots.has(roleId),
  )
  return (
    <PanelSection title={isLooking ? t('unit.rolesOn', { day: formatDay(day, language) }) : t('unit.roles')}>
      {slots.length === 0 && <FieldText>{t('unit.rolesNone')}</FieldText>}
      <dl className="kit-rows">
        {slots.map((slot, at) => (
          <SlotLine key={at} slot={slot} holders={holders[at] ?? []} />
        ))}
      </dl>
      {others.length > 0 && (
        <>
          <FieldText>{t('unit.otherRoles')}</FieldText>
          <dl className="kit-rows">
            {others.map((assignment) => (
              <div key={assignment.id} className="kit-row">
                <dt>{roleName(assignment.roleId)}</dt>
                <dd>
                  <Holder assignment={assignment} />
                </dd>
              </div>
            ))}
          </dl>
        </>
      )}
      <ExtraRole inSlots={new Set(slotsOf(unit, type).map(({ role }) => role))} />
    </PanelSection>
  )
}

interface SlotLineProps {
  readonly slot: Slot
  readonly holders: readonly Assignment[]
}

function SlotLine({ slot, holders }: SlotLineProps) {
  const { t } = useStrings()
  const { organisation, mayStaff, assign, roleName } = useUnit()
  const { role: roleId, min, max = Infinity } = slot
  const missing = Math.max(0, min - holders.length)
  const mayAssign = mayStaff(roleId)
  const fill = () => assign({ mode: 'new', roleId })
  return (
    <div className="kit-row">
      <dt>
        {roleName(roleId)} <small className="unit-range">{slotRange(slot)}</small>
        {recordsById(organisation.roles).get(roleId)?.manages && (
          <small className="unit-range"> · {t('unit.managesBadge')}</small>
        )}
      </dt>
      <dd className="unit-holders">
        {holders.map((assignment) => (
          <Holder key={assignment.id} assignment={assignment} />
        ))}
        {Array.from({ length: missing }, (_, at) =>
          mayAssign ? (
            <button
              key={at}
              type="button"
              className="kit-link unit-vacant"
              aria-label={t('unit.fillVacant', { role: roleName(roleId) })}
              onClick={fill}
            >
              {t('unit.vacant')}
            </button>
          ) : (
            <span key={at} className="unit-vacant">
              {t('unit.vacant')}
            </span>
          ),
        )}
        {mayAssign && missing === 0 && holders.length < max && (
          <PanelLink onPress={fill}>{t('unit.assign')}</PanelLink>
        )}
      </dd>
    </div>
  )
}

/** Somebody with their share; whoever may change that does it by a press on the name. */
function Holder({ assignment }: { readonly assignment: Assignment }) {
  const { t } = useStrings()
  const people = usePersonNames()
  const { mayStaff, assign } = useUnit()
  const { id, person, roleId, acting } = assignment
  const share = shareOf(assignment)
  const isMe = people.isMe(person)
  const name = people.text(person)
  const more = [
    ...(share < 1 ? [t('chart.overWords', { share: Math.round(share * 100) })] : []),
    ...(acting ? [t('unit.acting')] : []),
    ...(isMe ? [t('unit.you')] : []),
  ]
  return (
    <span>
      {mayStaff(roleId, id) ? (
        <NameLink name={name} onPress={() => assign({ mode: 'edit', assignment })} />
      ) : (
        name
      )}
      {more.length > 0 && <small className="unit-range"> · {more.join(' · ')}</small>}
    </span>
  )
}

/** Gives the unit a role that its type has no slot for. */
function ExtraRole({ inSlots }: { readonly inSlots: ReadonlySet<string> }) {
  const { t } = useStrings()
  const { unit, organisation, day, editable, update } = useUnit()
  const options = organisation.roles
    .filter((role) => !inSlots.has(role.id) && runsOn(role, day))
    .map(({ id, name }) => ({ id, label: name }))
  if (!editable || options.length === 0) return null
  return (
    <PickToAdd
      label={t('unit.extraRole')}
      field={t('unit.findRole')}
      nothing={t('unit.noRole')}
      options={options}
      onPick={(role) => void update({ extraSlots: [...(unit.extraSlots ?? []), { role, min: 0, max: 1 }] })}
    />
  )
}
