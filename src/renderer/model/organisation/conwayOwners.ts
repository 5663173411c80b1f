import { relationLiveAt } from '../elements/relationLiveAt.ts'
import { unitOn } from '../kinds/inForce.ts'
import type { Organisation } from '../kinds/organisation.ts'
import type { Relation } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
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

/** Who owns what on the day of a map, and who has said to work together. */
export interface ConwayOwners {
  readonly units: Organisation['units']
  readonly applications: readonly ConwayApplication[]
  /** Every application in use, with the unit that owns it. */
  readonly ownerOf: ReadonlyMap<string, string | undefined>
  readonly interactions: readonly Relation[]
  /** The unit under which an owner is shown. */
  groupOf(owner: string): string
  /** A unit with those above it, the nearest first. */
  chainOf(unitId: string): readonly string[]
}

export function conwayOwners(input: ConwayInput, day: string, groupBy?: string): ConwayOwners {
  const { units } = organisationOn(input, day)
  const byUnit = recordsById(units)
  const chainOf = (unitId: string) => [unitId, ...unitsAbove(units, unitId)]
  const isThere = (unitId: string) => {
    const unit = byUnit.get(unitId)
    return unit !== undefined && unitOn(unit, day)
  }
  // An owner that is kept where nobody here can read may well be there.
  const owns = (unitId?: string) => unitId !== undefined && (isThere(unitId) || !byUnit.has(unitId))

  const applications = input.applications.filter((application) => applicationOn(application, day))
  return {
    units,
    applications,
    ownerOf: new Map(applications.map(({ id, partyId }) => [id, owns(partyId) ? partyId : undefined])),
    interactions: input.interactions.filter(
      (each) =>
        each.sourceId !== each.targetId &&
        isThere(each.sourceId) &&
        isThere(each.targetId) &&
        relationLiveAt(each, day),
    ),
    groupOf(owner) {
      if (groupBy === undefined) return owner
      return chainOf(owner).find((id) => byUnit.get(id)?.unitTypeId === groupBy) ?? owner
    },
    chainOf,
  }
}
