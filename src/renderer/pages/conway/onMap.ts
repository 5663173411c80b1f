import type { Relation } from '#renderer/model/kinds/relation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { ConwayApplication } from '#renderer/model/organisation/conwayApplications.ts'
import type { ConwayLine } from '#renderer/model/organisation/conwayLines.ts'
import type { ConwayMap } from '#renderer/model/organisation/conwayMap.ts'
import { byId } from '#shared/order.ts'
import { readOnce } from '#shared/readOnce.ts'

import { isPair, pairId } from './pairId.ts'
import type { UnitPair } from './pairStanding.ts'

/** Every application on the map that has an owner, with that owner. */
const ownersOf = readOnce(
  ({ groups }: ConwayMap): ReadonlyMap<string, string> =>
    new Map(
      groups.flatMap(({ unitId, applications }) =>
        unitId === undefined
          ? []
          : applications.flatMap(({ id, partyId }): [string, string][] => (partyId ? [[id, partyId]] : [])),
      ),
    ),
)

/** The interfaces between two units, which need not be columns: others stand under those. */
export function linesOfPair(map: ConwayMap, a?: string, b?: string): readonly ConwayLine[] {
  const ends = { a, b }
  const between = map.lines.filter(({ from, to }) => from !== to && isPair(ends, from, to))
  if (between.length > 0 || a === undefined || b === undefined) return between
  const owners = ownersOf(map)
  return map.lines.filter(({ flow }) => isPair(ends, owners.get(flow.sourceId), owners.get(flow.targetId)))
}

interface OwnerPair {
  readonly a: string
  readonly b: string
  readonly lines: readonly ConwayLine[]
  readonly open: readonly ConwayLine[]
}

/** Which owners exchange data under a pair of columns; none where the columns are the owners themselves. */
export function pairsUnder(
  map: ConwayMap,
  lines: readonly ConwayLine[],
  open: readonly ConwayLine[],
): readonly OwnerPair[] {
  const owners = ownersOf(map)
  const isOpen = new Set(open)
  const pairs = new Map<string, { a: string; b: string; lines: ConwayLine[]; open: ConwayLine[] }>()
  for (const line of lines) {
    const [source, target] = [owners.get(line.flow.sourceId), owners.get(line.flow.targetId)]
    if (source === undefined || target === undefined) continue
    if (source === line.from && target === line.to) return []

    const [a, b] = [source, target].toSorted(byId) as [string, string]
    const pair = pairs.get(pairId(a, b)) ?? { a, b, lines: [], open: [] }
    pairs.set(pairId(a, b), pair)
    pair.lines.push(line)
    if (isOpen.has(line)) pair.open.push(line)
  }
  return [...pairs.values()].toSorted(
    (one, other) => other.open.length - one.open.length || other.lines.length - one.lines.length,
  )
}

interface UnitOnMap {
  readonly owns: readonly ConwayApplication[]
  readonly worksWith: readonly Relation[]
  /** Its pairs in which nobody said how they work together. */
  readonly openPairs: readonly UnitPair[]
}

export function unitOnMap(map: ConwayMap, pairs: readonly UnitPair[], unitId: string): UnitOnMap {
  const owners = ownersOf(map)
  return {
    owns: map.groups.flatMap(({ applications }) =>
      applications.filter(({ id }) => owners.get(id) === unitId),
    ),
    worksWith: map.interactions.filter(({ sourceId, targetId }) => [sourceId, targetId].includes(unitId)),
    openPairs: pairs.filter(({ standing, a, b }) => standing === 'attention' && [a, b].includes(unitId)),
  }
}

/** The applications in the column of a unit. One under the columns has what it owns, and nobody what has no owner. */
export function applicationsOf(map: ConwayMap, unitId?: string): readonly ConwayApplication[] {
  const column = map.groups.find((group) => group.unitId === unitId)
  if (column) return column.applications
  return unitId === undefined ? [] : unitOnMap(map, [], unitId).owns
}

interface ApplicationOnMap {
  readonly application: ConwayApplication
  /** The unit in whose column it stands. */
  readonly unitId: string | undefined
  readonly lines: readonly ConwayLine[]
}

export function applicationOnMap({ groups, lines }: ConwayMap, id: string): ApplicationOnMap | undefined {
  const group = groups.find(({ applications }) => recordsById(applications).has(id))
  const application = group && recordsById(group.applications).get(id)
  if (!application) return undefined
  return {
    application,
    unitId: group.unitId,
    lines: lines.filter(({ flow }) => [flow.sourceId, flow.targetId].includes(id)),
  }
}
