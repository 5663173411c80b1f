import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { Assignment } from '#renderer/model/kinds/assignment.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import type { BeforeAndAfter as Days } from '#renderer/model/organisation/planReorganisation.ts'
import { type UnitTree, unitTree } from '#renderer/model/organisation/reorganisedTrees.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import type { PlanOrganisation } from './usePlanOrganisation.ts'

interface BeforeAndAfterProps {
  readonly facts: PlanOrganisation
  readonly days: Days
}

/** The part of the organisation that a plan changes, on the day before and on the day after. */
export function BeforeAndAfter({ facts, days }: BeforeAndAfterProps) {
  const { t, language } = useStrings()
  const { organisation, reorganisation, roots, leadsNowhere } = facts
  const { introduces, retires } = reorganisation
  const moves = reorganisation.moves.filter((move) => !leadsNowhere(move))
  const has = (list: readonly { readonly unitId: string }[], id: string) =>
    list.some(({ unitId }) => unitId === id)
  const markBefore = (id: string) => (has(retires, id) ? 'move.markGone' : undefined)
  const markAfter = (id: string) =>
    has(introduces, id) ? 'move.markNew' : has(moves, id) ? 'move.markMoved' : undefined
  return (
    <div className="plan-trees">
      <Section title={t('move.before', { day: formatDay(days.before, language) })}>
        <Units facts={facts} trees={unitTree(organisation, days.before, roots)} markOf={markBefore} />
      </Section>
      <Section title={t('move.after', { day: formatDay(days.after, language) })}>
        <Units facts={facts} trees={unitTree(organisation, days.after, roots)} markOf={markAfter} />
      </Section>
    </div>
  )
}

interface UnitsProps {
  readonly facts: PlanOrganisation
  readonly trees: readonly UnitTree[]
  /** The text key of what the plan does with a unit. */
  readonly markOf: (unitId: string) => string | undefined
}

function Units({ facts, trees, markOf }: UnitsProps) {
  const { t } = useStrings()
  const types = recordsById(facts.organisation.unitTypes)
  if (trees.length === 0) return null
  return (
    <ul>
      {trees.map(({ unit, holders, children }) => {
        const mark = markOf(unit.id)
        return (
          <li key={unit.id}>
            <small>{types.get(unit.unitTypeId ?? '')?.name}</small> {unit.name} {mark && <b>{t(mark)}</b>}
            {holders.length > 0 && <Holders facts={facts} holders={holders} />}
            <Units facts={facts} trees={children} markOf={markOf} />
          </li>
        )
      })}
    </ul>
  )
}

interface HoldersProps {
  readonly facts: PlanOrganisation
  readonly holders: readonly Assignment[]
}

function Holders({ facts: { roleName }, holders }: HoldersProps) {
  const names = usePersonNames()
  const byRole = grouped(holders, ({ roleId }) => [roleId])
  return (
    <p>
      {Array.from(
        byRole,
        ([roleId, held]) => `${roleName(roleId)}: ${held.map(({ person }) => names.text(person)).join(', ')}`,
      ).join(' · ')}
    </p>
  )
}
