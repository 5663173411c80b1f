import type { Relation } from '../relations/relation.ts'
import type { ConwayLine } from './conwayLines.ts'
import type { Organisation } from './organisation.ts'
import { unitsAbove, unitsBelow } from './units.ts'

/** Two groups that an interface or an interaction joins. */
export interface ConwayPair {
  /** The one that comes first; absent is the group without an owner. */
  readonly a?: string
  readonly b?: string
  readonly interactions: readonly Relation[]
  /** How many interfaces run between them. */
  readonly interfaces: number
  readonly state: 'undeclared' | 'unowned' | 'unused' | 'declared'
}

interface Joined {
  readonly a: string | undefined
  readonly b: string | undefined
  readonly lines: ConwayLine[]
  readonly interactions: Relation[]
}

export function conwayPairs({
  units,
  columns,
  lines,
  interactions,
  unused,
}: {
  readonly units: Organisation['units']
  /** The groups that have an owner, in their order. */
  readonly columns: readonly string[]
  readonly lines: readonly ConwayLine[]
  readonly interactions: readonly Relation[]
  readonly unused: readonly Relation[]
}): readonly ConwayPair[] {
  const ranks = new Map(columns.map((unitId, rank) => [unitId, rank]))
  const rankOf = (unitId: string | undefined) => ranks.get(unitId ?? '') ?? columns.length

  const joined = new Map<number, Joined>()
  const between = (one: string | undefined, other: string | undefined): Joined => {
    const [a, b] = rankOf(one) <= rankOf(other) ? [one, other] : [other, one]
    const key = rankOf(a) * (columns.length + 1) + rankOf(b)
    const held = joined.get(key) ?? { a, b, lines: [], interactions: [] }
    joined.set(key, held)
    return held
  }

  for (const line of lines) if (line.from !== line.to) between(line.from, line.to).lines.push(line)

  const columnsNear = (unitId: string) =>
    [unitId, ...unitsAbove(units, unitId), ...unitsBelow(units, unitId)].filter((id) => ranks.has(id))
  for (const interaction of interactions) {
    const targets = columnsNear(interaction.targetId)
    for (const source of columnsNear(interaction.sourceId)) {
      for (const target of targets) {
        if (source === target) continue
        const pair = between(source, target)
        if (pair.interactions.at(-1) !== interaction) pair.interactions.push(interaction)
      }
    }
  }

  const isUnused = new Set(unused)
  return [...joined]
    .toSorted(([one], [other]) => one - other)
    .map(([, { a, b, lines: crossing, interactions: said }]) => ({
      ...(a !== undefined && { a }),
      ...(b !== undefined && { b }),
      interactions: said,
      interfaces: crossing.length,
      state: stateOf(crossing, said, isUnused),
    }))
}

function stateOf(
  lines: readonly ConwayLine[],
  interactions: readonly Relation[],
  unused: ReadonlySet<Relation>,
): ConwayPair['state'] {
  if (lines.some(({ status }) => status === 'undeclared')) return 'undeclared'
  if (lines.length > 0) return lines.every(({ status }) => status === 'unowned') ? 'unowned' : 'declared'
  return interactions.some((interaction) => unused.has(interaction)) ? 'unused' : 'declared'
}
