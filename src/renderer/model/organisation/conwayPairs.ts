import type { Organisation } from '../kinds/organisation.ts'
import type { Relation } from '../kinds/relation.ts'
import type { ConwayLine } from './conwayLines.ts'
import { unitsAbove, unitsBelow } from './units.ts'

/** Two groups that an interface or an interaction joins. */
export interface ConwayPair {
  /** The one that comes first. */
  readonly a: string
  /** Absent is the group without an owner. */
  readonly b?: string
  readonly interactions: readonly Relation[]
  /** How many interfaces run between them. */
  readonly interfaces: number
  readonly state: 'undeclared' | 'unowned' | 'unused' | 'declared'
}

interface Joined {
  readonly lines: ConwayLine[]
  readonly interactions: Relation[]
}

interface Drawn {
  readonly units: Organisation['units']
  /** The groups that have an owner, in their order. */
  readonly columns: readonly string[]
  readonly lines: readonly ConwayLine[]
  readonly interactions: readonly Relation[]
  readonly unused: readonly Relation[]
}

export function conwayPairs({ units, columns, lines, interactions, unused }: Drawn): readonly ConwayPair[] {
  // Groups go by their place here, since units high up may join hundreds of thousands of pairs.
  const places = new Map(columns.map((unitId, place) => [unitId, place]))
  const placeOf = (unitId = '') => places.get(unitId) ?? columns.length
  const width = columns.length + 1
  const joined = new Map<number, Joined>()
  const between = (one: number, other: number): Joined => {
    const key = one < other ? one * width + other : other * width + one
    const held = joined.get(key)
    if (held) return held
    const pair = { lines: [], interactions: [] }
    joined.set(key, pair)
    return pair
  }

  for (const line of lines) {
    if (line.from !== line.to) between(placeOf(line.from), placeOf(line.to)).lines.push(line)
  }

  const placesNear = (unitId: string) =>
    [unitId, ...unitsAbove(units, unitId), ...unitsBelow(units, unitId)].flatMap((id) => places.get(id) ?? [])
  for (const interaction of interactions) {
    const targets = placesNear(interaction.targetId)
    for (const source of placesNear(interaction.sourceId)) {
      for (const target of targets) {
        if (source === target) continue
        const said = between(source, target).interactions
        if (said.at(-1) !== interaction) said.push(interaction)
      }
    }
  }

  const isUnused = new Set(unused)
  return [...joined.keys()]
    .toSorted((one, other) => one - other)
    .map((key) => {
      const { lines: crossing, interactions: said } = joined.get(key)!
      const a = columns[Math.floor(key / width)]!
      const b = columns[key % width]
      const interfaces = crossing.length
      const state = pairState(crossing, said, isUnused)
      return b === undefined
        ? { a, interactions: said, interfaces, state }
        : { a, b, interactions: said, interfaces, state }
    })
}

/** How two units stand, by what runs between them and what is said of them. */
export function pairState(
  lines: readonly ConwayLine[],
  interactions: readonly Relation[],
  unused: ReadonlySet<Relation>,
): ConwayPair['state'] {
  if (lines.some(({ status }) => status === 'undeclared')) return 'undeclared'
  if (lines.length > 0) return lines.every(({ status }) => status === 'unowned') ? 'unowned' : 'declared'
  return interactions.some((interaction) => unused.has(interaction)) ? 'unused' : 'declared'
}
