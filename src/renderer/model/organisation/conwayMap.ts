import { byId, byName } from '#shared/order.ts'

import type { Organisation, UnitElement } from '../kinds/organisation.ts'
import type { Relation } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { grouped } from '../lists/grouped.ts'
import type { ConwayApplication } from './conwayApplications.ts'
import { type ConwayLine, conwayLines } from './conwayLines.ts'
import { type ConwayInput, type ConwayOwners, conwayOwners, ownersAmong } from './conwayOwners.ts'
import { type ConwayPair, conwayPairs } from './conwayPairs.ts'
import { compareUnits, unitTypeRank } from './ownOrder.ts'
import { typeOfUnit } from './slots.ts'

/** The interfaces between applications beside the interactions declared between the units that own them. */
export interface ConwayMap {
  readonly groups: readonly ConwayGroup[]
  readonly lines: readonly ConwayLine[]
  /** Those of the day. */
  readonly interactions: readonly Relation[]
  readonly pairs: readonly ConwayPair[]
  readonly findings: readonly ConwayFinding[]
}

interface ConwayGroup {
  /** Absent for the applications that no unit owns. */
  readonly unitId?: string
  readonly applications: readonly ConwayApplication[]
}

export type ConwayFinding =
  | UndeclaredInterface
  | UnusedInteraction
  | OwnerlessApplication
  | { readonly kind: 'overLimit'; readonly unitId: string; readonly owns: number; readonly limit: number }

interface UndeclaredInterface {
  readonly kind: 'undeclared'
  readonly flow: Relation
  readonly from: string
  readonly to: string
}

interface UnusedInteraction {
  readonly kind: 'unused'
  readonly interaction: Relation
}

interface OwnerlessApplication {
  readonly kind: 'unowned' | 'ownerNamed'
  readonly applicationId: string
}

/** `groupBy` is a unit type: owners are shown under the unit of that type in which they stand. */
export function conwayMap(
  input: ConwayInput,
  day: string,
  { groupBy }: { readonly groupBy?: string | undefined } = {},
): ConwayMap {
  const owners = conwayOwners(input, day, groupBy)
  const { units, interactions } = owners
  const { lines, used: usedHere } = conwayLines(input.flows, owners)
  const { everywhere } = input
  const used = everywhere
    ? conwayLines(everywhere.flows, ownersAmong(owners, everywhere.applications)).used
    : usedHere
  const unused = interactions.filter((interaction) => !used.has(interaction))
  let groups: readonly ConwayGroup[] | undefined
  let pairs: readonly ConwayPair[] | undefined
  return {
    // These two are worked out for whoever asks, since only the map shows them.
    get groups() {
      return (groups ??= groupsOf(owners, input.unitTypes))
    },
    lines,
    interactions,
    /** Units high up may join hundreds of thousands. */
    get pairs() {
      const columns = this.groups.flatMap(({ unitId }) => unitId ?? [])
      return (pairs ??= conwayPairs({ units, columns, lines, interactions, unused }))
    },
    findings: [
      ...undeclaredAmong(lines),
      ...unused.map((interaction): ConwayFinding => ({ kind: 'unused', interaction })),
      ...ownerlessAmong(owners),
      ...overLimit(input, owners),
    ],
  }
}

/** The interfaces for which no interaction speaks. */
export function undeclaredAmong(lines: readonly ConwayLine[]): readonly UndeclaredInterface[] {
  return lines.flatMap(({ status, flow, from, to }): UndeclaredInterface[] =>
    status === 'undeclared' && from !== undefined && to !== undefined
      ? [{ kind: status, flow, from, to }]
      : [],
  )
}

export function ownerlessAmong(owners: ConwayOwners): readonly OwnerlessApplication[] {
  return withoutOwner(owners).map(({ id: applicationId, ownerNamed }) => ({
    kind: ownerNamed ? 'ownerNamed' : 'unowned',
    applicationId,
  }))
}

const inOrder = (one: ConwayApplication, other: ConwayApplication) =>
  byName(one.name, other.name) || byId(one.id, other.id)

const withoutOwner = ({ applications, ownerOf }: ConwayOwners) =>
  applications.filter(({ id }) => ownerOf.get(id) === undefined)

function groupsOf(owners: ConwayOwners, unitTypes: Organisation['unitTypes']): readonly ConwayGroup[] {
  const { units, applications, ownerOf, groupOf } = owners
  const places = treeOrder(units, compareUnits(unitTypeRank(unitTypes)))
  const placeOf = (unitId: string) => places.get(unitId) ?? places.size
  const owned = grouped(applications, ({ id }) => {
    const owner = ownerOf.get(id)
    return owner === undefined ? [] : [groupOf(owner)]
  })
  const ownerless = withoutOwner(owners)
  return [
    ...[...owned]
      .toSorted(([one], [other]) => placeOf(one) - placeOf(other) || byName(one, other))
      .map(([unitId, held]) => ({ unitId, applications: held.toSorted(inOrder) })),
    ...(ownerless.length > 0 ? [{ applications: ownerless.toSorted(inOrder) }] : []),
  ]
}

/** The place of each unit in the organisation: before those below it, and beside its siblings in their order. */
function treeOrder(
  units: readonly UnitElement[],
  compare: (one: UnitElement, other: UnitElement) => number,
): ReadonlyMap<string, number> {
  const byUnit = recordsById(units)
  const sorted = units.toSorted(compare)
  const isBelow = ({ parentId }: UnitElement) => parentId !== undefined && byUnit.has(parentId)
  const children = grouped(sorted.filter(isBelow), ({ parentId = '' }) => [parentId])

  const places = new Map<string, number>()
  const left = sorted.filter((unit) => !isBelow(unit)).toReversed()
  for (let unit = left.pop(); unit; unit = left.pop()) {
    if (places.has(unit.id)) continue
    places.set(unit.id, places.size)
    left.push(...(children.get(unit.id) ?? []).toReversed())
  }
  return places
}

function overLimit({ unitTypes, owns }: ConwayInput, { day, units, ownerOf }: ConwayOwners) {
  const owned = grouped(ownerOf.values(), (owner) => (owner === undefined ? [] : [owner]))
  return [...owned].flatMap(([unitId, onMap]): ConwayFinding[] => {
    const unit = recordsById(units).get(unitId)
    const limit = unit && typeOfUnit(unitTypes, unit)?.limit
    if (limit === undefined) return []
    const count = owns?.(unitId, day) ?? onMap.length
    return count > limit ? [{ kind: 'overLimit', unitId, owns: count, limit }] : []
  })
}
