import { readOnce } from '#shared/readOnce.ts'

import type { Assignment } from '../kinds/assignment.ts'
import type { Relation } from '../kinds/relation.ts'
import { ownsOf } from '../organisation/conwayApplications.ts'
import type { IndexedOrganisation, TreeIndex } from './treeIndex.ts'

/** The organisation, with the scopes that keep its records. */
export interface OrganisationAt {
  readonly organisation: IndexedOrganisation
  /** Nothing for an id that no scope defines as a unit. */
  unitAt(unitId: string): UnitAt | undefined
  /** The scope that keeps this very record; ids may stand in several scopes. */
  assignmentAt(assignment: Assignment): string | undefined
  /** How many applications a unit owns; with a day, those in use on it. */
  owns(unitId: string, day?: string): number
  assigned(): readonly AssignedRow[]
  /** The unit type that a scope says it is of, by path. */
  readonly scopeTypes: ReadonlyMap<string, string>
  readonly scopePaths: ReadonlySet<string>
  readonly unread: readonly string[]
}

interface UnitAt {
  readonly scope: string
  readonly name: string
  /** The id of its unit type. */
  readonly type: string
}

/** That a unit answers for a function. */
export interface AssignedRow {
  /** The scope that says so. */
  readonly scope: string
  readonly relation: Relation
  /** With the scope that defines it. */
  readonly function: { readonly id: string; readonly name: string; readonly scope: string }
}

export const organisationAt = readOnce((index: TreeIndex): OrganisationAt => {
  const units = new Map(
    index
      .units()
      .map(({ scope, unit: { id, name, unitTypeId = '' } }) => [id, { scope, name, type: unitTypeId }]),
  )
  const assignments = new Map(index.assignments().map(({ scope, assignment }) => [assignment, scope]))
  return {
    organisation: index.organisation(),
    unitAt: (unitId) => units.get(unitId),
    assignmentAt: (assignment) => assignments.get(assignment),
    owns: ownsOf(index.entries().filter(({ kind }) => kind === 'application')),
    assigned: () => assignedRowsOf(index),
    scopeTypes: index.scopeTypes(),
    scopePaths: new Set(index.scopes()),
    unread: index.unread(),
  }
})

function assignedRowsOf(index: TreeIndex): readonly AssignedRow[] {
  return index
    .entries()
    .flatMap(({ id, kind, name, master }) =>
      kind === 'function' && master !== undefined
        ? index.rowsTo(id, ['assigned']).map((row) => ({ ...row, function: { id, name, scope: master } }))
        : [],
    )
}
