import { useMemo, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { Assignment } from '#renderer/model/kinds/assignment.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import type { BeforeAndAfter as Days } from '#renderer/model/organisation/planReorganisation.ts'
import { type UnitTree, unitTree } from '#renderer/model/organisation/reorganisedTrees.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { plural } from '#shared/words/translate.ts'

import type { PlanOrganisation } from './usePlanOrganisation.ts'

interface BeforeAndAfterProps {
  readonly facts: PlanOrganisation
  readonly days: Days
}

/** In more units nobody finds what changes, unless what stays is folded. */
const FOLDED_FROM = 40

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
  const { before, after, isFolded } = useMemo(() => {
    const trees = {
      before: unitTree(organisation, days.before, roots),
      after: unitTree(organisation, days.after, roots),
    }
    const touched = new Set([...introduces, ...retires, ...reorganisation.moves].map(({ unitId }) => unitId))
    const around = new Set(
      [...everyTree(trees.before), ...everyTree(trees.after)].flatMap((tree) =>
        [tree, ...tree.children].some(({ unit }) => touched.has(unit.id)) ? [tree.unit.id] : [],
      ),
    )
    const isLarge = everyTree(trees.after).length > FOLDED_FROM
    return {
      ...trees,
      isFolded: (tree: UnitTree) => isLarge && !everyTree([tree]).some(({ unit }) => around.has(unit.id)),
    }
  }, [organisation, days, roots, introduces, retires, reorganisation])
  return (
    <div className="plan-trees">
      <Section title={t('move.before', { day: formatDay(days.before, language) })}>
        <Units facts={facts} trees={before} markOf={markBefore} isFolded={isFolded} />
      </Section>
      <Section title={t('move.after', { day: formatDay(days.after, language) })}>
        <Units facts={facts} trees={after} markOf={markAfter} isFolded={isFolded} />
      </Section>
    </div>
  )
}

function everyTree(trees: readonly UnitTree[]): readonly UnitTree[] {
  return trees.flatMap((tree) => [tree, ...everyTree(tree.children)])
}

interface UnitsProps {
  readonly facts: PlanOrganisation
  readonly trees: readonly UnitTree[]
  /** The text key of what the plan does with a unit. */
  readonly markOf: (unitId: string) => string | undefined
  /** Nothing changes in it or below. */
  readonly isFolded: (tree: UnitTree) => boolean
}

function Units({ trees, ...given }: UnitsProps) {
  const { facts, markOf, isFolded } = given
  const { t } = useStrings()
  const types = recordsById(facts.organisation.unitTypes)
  if (trees.length === 0) return null
  return (
    <ul>
      {trees.map((tree) => {
        const { unit, holders, children } = tree
        const mark = markOf(unit.id)
        return (
          <li key={unit.id}>
            <small>{types.get(unit.unitTypeId ?? '')?.name}</small> {unit.name} {mark && <b>{t(mark)}</b>}
            {holders.length > 0 && <Holders facts={facts} holders={holders} />}
            {isFolded(tree) ? <Folded {...given} trees={children} /> : <Units {...given} trees={children} />}
          </li>
        )
      })}
    </ul>
  )
}

function Folded(given: UnitsProps) {
  const { t } = useStrings()
  const [isOpen, setOpen] = useState(false)
  const count = everyTree(given.trees).length
  if (count === 0) return null
  return (
    <details open={isOpen} onToggle={({ currentTarget }) => setOpen(currentTarget.open)}>
      <summary>{plural(t, { one: 'chart.rollUnitsOne', other: 'chart.rollUnitsOther' }, count)}</summary>
      {isOpen && <Units {...given} />}
    </details>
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
