import { relationLiveAt } from '../elements/relationLiveAt.ts'
import { unitOn } from '../kinds/inForce.ts'
import type { Organisation } from '../kinds/organisation.ts'
import type { Relation } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { grouped } from '../lists/grouped.ts'
import { applicationOn, type ConwayApplication } from './conwayApplications.ts'
import { organisationOn } from './organisationOn.ts'
import { unitsAbove } from './units.ts'

export interface ConwayInput extends Pick<Organisation, 'units' | 'unitTypes' | 'moves'> {
  readonly applications: readonly ConwayApplication[]
  /** Counts over the whole organisation, where the map shows a part of it. */
  owns?(unitId: string, day: string): number
  /** The interfaces between applications. */
  readonly flows: readonly Relation[]
  /** What units have said of how they work together. */
  readonly interactions: readonly Relation[]
  /** All that the organisation has of both, where the map shows a part of it: another part may need an interaction. */
  readonly everywhere?: Pick<ConwayInput, 'applications' | 'flows'>
}

/** Who stands where on a day, and who has said to work together. */
export interface ConwayUnits {
  readonly day: string
  readonly units: Organisation['units']
  readonly interactions: readonly Relation[]
  /** Whether an application may have this unit as its owner. */
  owns(unitId: string): boolean
  /** A unit with those above it, the nearest first. */
  chainOf(unitId: string): readonly string[]
  /** What speaks for two owners: a unit that works with another speaks for all units below it. */
  covering(one: string, other: string): readonly Relation[]
}

/** The same, and who owns what. */
export interface ConwayOwners extends ConwayUnits {
  readonly applications: readonly ConwayApplication[]
  /** Every application in use, with the unit that owns it. */
  readonly ownerOf: ReadonlyMap<string, string | undefined>
  /** The unit under which an owner is shown. */
  groupOf(owner: string): string
}

export function conwayOwners(input: ConwayInput, day: string, groupBy?: string): ConwayOwners {
  return ownersAmong(conwayUnits(input, day), input.applications, groupBy)
}

/** Who owns these applications. */
export function ownersAmong(
  among: ConwayUnits,
  all: readonly ConwayApplication[],
  groupBy?: string,
): ConwayOwners {
  const applications = all.filter((application) => applicationOn(application, among.day))
  const ownerOf = ({ partyId }: ConwayApplication) =>
    partyId !== undefined && among.owns(partyId) ? partyId : undefined
  return {
    ...among,
    applications,
    ownerOf: new Map(applications.map((application) => [application.id, ownerOf(application)])),
    groupOf(owner) {
      if (groupBy === undefined) return owner
      const byUnit = recordsById(among.units)
      return among.chainOf(owner).find((id) => byUnit.get(id)?.unitTypeId === groupBy) ?? owner
    },
  }
}

export function conwayUnits(
  input: Pick<ConwayInput, 'units' | 'moves' | 'interactions'>,
  day: string,
): ConwayUnits {
  const { units } = organisationOn(input, day)
  const byUnit = recordsById(units)
  const chainOf = (unitId: string) => [unitId, ...unitsAbove(units, unitId)]
  const isThere = (unitId: string) => {
    const unit = byUnit.get(unitId)
    return unit !== undefined && unitOn(unit, day)
  }
  const interactions = input.interactions.filter(
    (each) =>
      each.sourceId !== each.targetId &&
      isThere(each.sourceId) &&
      isThere(each.targetId) &&
      relationLiveAt(each, day),
  )
  const places = new Map(interactions.map((interaction, place) => [interaction, place]))
  const byEnd = grouped(interactions, ({ sourceId, targetId }) => [sourceId, targetId])
  return {
    day,
    units,
    interactions,
    // One that is kept where nobody here can read may well be there.
    owns: (unitId) => isThere(unitId) || !byUnit.has(unitId),
    chainOf,
    covering(one, other) {
      const beyond = new Set(chainOf(other))
      const found = chainOf(one).flatMap((unitId) =>
        (byEnd.get(unitId) ?? []).filter(({ sourceId, targetId }) =>
          beyond.has(sourceId === unitId ? targetId : sourceId),
        ),
      )
      return [...new Set(found)].toSorted((a, b) => places.get(a)! - places.get(b)!)
    },
  }
}
