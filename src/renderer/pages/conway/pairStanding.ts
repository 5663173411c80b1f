import type { Relation } from '#renderer/model/kinds/relation.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import type { ConwayLine } from '#renderer/model/organisation/conwayLines.ts'
import type { ConwayFinding, ConwayMap } from '#renderer/model/organisation/conwayMap.ts'
import { pairState } from '#renderer/model/organisation/conwayPairs.ts'
import { byId } from '#shared/order.ts'

import { pairId } from './pairId.ts'

/** How two units stand, in the order in which the key names it. */
export const STANDINGS = ['attention', 'agree', 'unused', 'unowned', 'accepted'] as const

export type Standing = (typeof STANDINGS)[number]

/** A pair of columns, with what people accepted as intended taken off. */
export interface UnitPair {
  readonly a: string
  /** Absent is the column of what nobody owns. */
  readonly b?: string
  readonly standing: Standing
  readonly lines: readonly ConwayLine[]
  /** Those that still ask for an interaction. */
  readonly open: readonly ConwayLine[]
  readonly interactions: readonly Relation[]
}

type MapPair = ConwayMap['pairs'][number]

export function unitPairs(map: ConwayMap, shown: readonly ConwayFinding[]): readonly UnitPair[] {
  const asking = askingIn(shown)
  const unused = unusedIn(shown)
  const crossing = grouped(
    map.lines.filter(({ from, to }) => from !== to),
    ({ from, to }) => [eitherWay(from, to)],
  )
  return map.pairs.map((pair) => {
    const { a, b, interactions } = pair
    const lines = crossing.get(eitherWay(a, b)) ?? []
    const open = lines.filter(({ status, flow }) => status === 'undeclared' && asking.has(flow.id))
    return {
      a,
      ...(b !== undefined && { b }),
      standing: pairStanding(pair, open, unused),
      lines,
      open,
      interactions,
    }
  })
}

const eitherWay = (one = '', other = '') => pairId(...([one, other].toSorted(byId) as [string, string]))

function pairStanding(
  { state, interactions }: Pick<MapPair, 'interactions' | 'state'>,
  open: readonly ConwayLine[],
  unused: ReadonlySet<string>,
): Standing {
  switch (state) {
    case 'undeclared':
      return open.length > 0 ? 'attention' : 'accepted'
    case 'unused':
      return interactions.some(({ id }) => unused.has(id)) ? 'unused' : 'accepted'
    case 'unowned':
      return 'unowned'
    case 'declared':
      return 'agree'
  }
}

/** How two units stand that are no columns; nothing where neither data nor a word joins them. */
export function standingWithNoCell(
  { findings }: Pick<ConwayMap, 'findings'>,
  { lines, open, interactions }: Pick<UnitPair, 'interactions' | 'lines' | 'open'>,
  shown: readonly ConwayFinding[],
): Standing | undefined {
  const crossing = lines.filter(({ status }) => status !== 'inside')
  if (crossing.length + interactions.length === 0) return undefined
  const unused = new Set(findings.flatMap((found) => (found.kind === 'unused' ? [found.interaction] : [])))
  const state = pairState(crossing, interactions, unused)
  return pairStanding({ state, interactions }, open, unusedIn(shown))
}

/** The interfaces that still ask for an interaction. */
export function askingIn(shown: readonly ConwayFinding[]): ReadonlySet<string> {
  return new Set(shown.flatMap((found) => (found.kind === 'undeclared' ? [found.flow.id] : [])))
}

function unusedIn(shown: readonly ConwayFinding[]): ReadonlySet<string> {
  return new Set(shown.flatMap((found) => (found.kind === 'unused' ? [found.interaction.id] : [])))
}
