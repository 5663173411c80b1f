/*
 * Measures how long the main readings of an organisation take at two sizes. An organisation is
 * made by arithmetic on indexes, so each run gets the same one, and a landscape of applications,
 * flows and interactions is laid over its units for the Conway map. Each reading gets a fresh
 * copy, so that it cannot answer from what an earlier run has remembered. All are held against the
 * same plain copying of units and assignments.
 */
import { many } from '#test/drivers/largeScope.ts'
import type { Measures } from '#test/drivers/measure.ts'
import { holds, organisationOf } from '#test/drivers/organisationOf.ts'

import type { Organisation } from '../kinds/organisation.ts'
import type { Relation } from '../kinds/relation.ts'
import { addDays } from '../kinds/storedDays.ts'
import { conwayMap } from './conwayMap.ts'
import type { ConwayInput } from './conwayOwners.ts'
import { managedBy } from './managedBy.ts'
import { organisationOn } from './organisationOn.ts'
import { reportingFindings, reportingLoops } from './reportingLoops.ts'
import { unitFindings } from './unitFindings.ts'

/**
 * The counts are multiplied by a share and must stay whole, also after the divisions below: a
 * tenth gives 200 units, 500 assignments, 300 interfaces and 20 moves.
 */
const FULL = { units: 2_000, assignments: 5_000, interfaces: 3_000, moves: 200 }
const DAY = '2025-06-01'
/**
 * Taken in turn by the index of the assignment; member stands here twice and so gets two of every
 * five.
 */
const ROLES = ['head', 'lead', 'member', 'member', 'coach']

/**
 * True for the last index of each run, such as 49 and 99 for 50. Index 0 never matches for the
 * numbers used here, so unit 0 stays in force as a top without a line of its own.
 */
const every = (times: number, index: number) => index % times === times - 1

/**
 * As an organisation is found: five units in each, some gone, some under what is deleted, some moved into a loop.
 * Plans move units on nine days to come.
 */
function grown(size: typeof FULL): Organisation {
  // Wraps around, so a multiplied index still names a unit that exists: of 2,000 units, 2,003
  // gives unit 3.
  const unit = (index: number) => `unit ${index % size.units}`
  // The line of unit 19, for instance, goes to the head of unit 133, since its index is multiplied
  // by 7.
  const toHead = (index: number) => ({ scope: '', unit: unit(index), role: 'head' })
  const solid = { kind: 'solid', role: 'head' } as const
  return organisationOf({
    roles: {
      head: { manages: true },
      lead: { manages: true, reportsTo: [solid] },
      member: { reportsTo: [{ ...solid, kind: 'dotted' }] },
      coach: {},
    },
    unitTypes: {
      team: {
        within: ['team'],
        slots: [
          { role: 'head', min: 1, max: 1 },
          { role: 'lead', min: 0 },
          { role: 'member', min: 1 },
        ],
      },
    },
    units: Object.fromEntries(
      many(size.units, (index) => [
        unit(index),
        {
          ...(index > 0 && { parentId: every(97, index) ? 'deleted' : unit(Math.floor(index / 5)) }),
          ...(every(50, index) && { lifecycleDates: { retired: '2025-01-01' } }),
          ...(every(20, index) && {
            reportingLines: [{ role: 'head', kind: 'solid' as const, to: toHead(index * 7) }],
          }),
        },
      ]),
    ),
    assignments: many(size.assignments, (index) =>
      holds(`person ${index % (size.assignments * 0.9)}`, ROLES[index % ROLES.length]!, unit(index * 3), {
        id: `assignment ${index}`,
        ...(every(10, index) && { until: '2025-03-01' }),
        ...(every(25, index) && { reportsTo: [{ kind: 'solid', to: toHead(index * 11) }] }),
      }),
    ),
    moves: many(size.moves, (index) => ({
      unitId: unit(index * 13 + 1),
      parentId: unit(index * 17),
      on: addDays(DAY, (index % 20) * 20 - 200),
    })),
  })
}

/**
 * Uses the units that were grown, so the owners of applications and both ends of interactions
 * exist.
 */
function landscape(size: typeof FULL, { units, unitTypes, moves }: Organisation): ConwayInput {
  const line = (type: Relation['type'], sourceId: string, targetId: string, index: number): Relation => ({
    id: `${type} ${index}`,
    type,
    sourceId,
    targetId,
  })
  // Half as many applications as flows, so each application sends two. At full size, flows 0 and
  // 1500 both run from application 0 to application 1.
  const count = size.interfaces / 2
  const idAt = (index: number) => units[index % units.length]!.id
  return {
    units,
    unitTypes,
    ...(moves && { moves }),
    applications: many(count, (index) => ({
      id: `application ${index}`,
      name: `Application ${index}`,
      partyId: idAt(index * 3),
    })),
    flows: many(size.interfaces, (index) =>
      line('flow', `application ${index % count}`, `application ${(index * 7 + 1) % count}`, index),
    ),
    interactions: many(count, (index) => line('interacts', idAt(index), idAt(index * 31 + 7), index)),
  }
}

/** What is remembered of a list or a record is left behind by its copies. */
function fresh<O extends object>(record: O): O {
  // Only the record and its lists are new objects; the elements in the lists are shared with the
  // original, which keeps the copy cheap.
  return Object.fromEntries(
    Object.entries(record).map(([field, value]) => [field, Array.isArray(value) ? [...value] : value]),
  ) as O
}

/** The plain code is one copy of every record that is read: what reading an organisation costs at the least. */
function measuresOf(share: number, name: string): Measures['rows'] {
  const size = Object.fromEntries(
    Object.entries(FULL).map(([what, count]) => [what, count * share]),
  ) as typeof FULL
  // Built once for each size and outside the measured functions, so making it does not count.
  const organisation = grown(size)
  const input = landscape(size, organisation)
  const copied =
    ({ units, assignments }: Organisation) =>
    () =>
      [...units, ...assignments].map((record) => ({ ...record }))
  const plain = copied(organisation)
  // The copy is made inside each function and so is part of its time. Made outside, it would be
  // fresh for the first run alone.
  const rows = [
    { what: 'the organisation on a day', ours: () => organisationOn(fresh(organisation), DAY) },
    { what: 'what does not fit its model', ours: () => unitFindings(fresh(organisation), DAY) },
    { what: 'the reporting loops of a day', ours: () => reportingLoops(fresh(organisation), DAY) },
    {
      what: 'those of every day from now on',
      ours: () => reportingFindings(fresh(organisation), DAY),
    },
    { what: 'all that one person manages', ours: () => managedBy(fresh(organisation), 'person 0', DAY) },
    { what: 'the Conway map', ours: () => conwayMap(fresh(input), DAY) },
  ]
  // Every row gets the same plain function, the Conway map too, so the rows of one size can be
  // compared with each other.
  return rows.map(({ what, ours }) => ({ what: `${what}, ${name}`, ours, plain }))
}

/**
 * A function, so neither organisation is built before the measures are asked for.
 */
export default (): Measures => ({
  rows: [...measuresOf(0.1, 'a tenth'), ...measuresOf(1, `${FULL.units} units`)],
})
