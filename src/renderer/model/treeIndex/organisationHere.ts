import { isStandIn } from '../elements/standIns.ts'
import { recordsById } from '../kinds/remembered.ts'
import { ROOT_SCOPE } from '../kinds/scopePaths.ts'
import { ownsOf } from '../organisation/conwayApplications.ts'
import { movesOf, organisationMoves } from '../organisation/unitMoves.ts'
import { isUnit } from '../organisation/units.ts'
import type { IndexedModel } from '../repositories/indexedModel.ts'
import { type AssignedRow, organisationAt, type OrganisationAt } from './organisationAt.ts'
import type { TreeIndex } from './treeIndex.ts'

/**
 * The organisation as an open scope sees it. The index has that scope as it was last stored, so its model speaks for
 * it, and the index for all others.
 */
export function organisationHere(index: TreeIndex, scope: string, model: IndexedModel): OrganisationAt {
  const stored = organisationAt(index)
  const own = model.elements.filter((element) => !isStandIn(element))
  const ownUnits = new Map(own.filter(isUnit).map((unit) => [unit.id, unit]))
  const ownIds = new Set(own.map(({ id }) => id))
  const ownAssignments = new Set(model.assignments)

  const units = [
    ...index.units().flatMap((kept) => (kept.scope === scope || ownIds.has(kept.unit.id) ? [] : [kept.unit])),
    ...ownUnits.values(),
  ]
  const assignments = [
    ...index.assignments().flatMap((kept) => (kept.scope === scope ? [] : [kept.assignment])),
    ...ownAssignments,
  ]
  const { roles = [], unitTypes = [] } = scope === ROOT_SCOPE ? model : stored.organisation
  const planned = [...index.moves().filter((move) => move.scope !== scope), ...movesOf(scope, model)]
  const moves = organisationMoves(planned, units)
  return {
    ...stored,
    organisation: { units, assignments, roles, unitTypes, ...(moves.length > 0 && { moves }) },
    unitAt(unitId) {
      const unit = ownUnits.get(unitId)
      return unit ? { scope, name: unit.name, type: unit.unitTypeId ?? '' } : stored.unitAt(unitId)
    },
    assignmentAt: (assignment) => (ownAssignments.has(assignment) ? scope : stored.assignmentAt(assignment)),
    owns: ownsOf([
      ...index.register().filter(({ id, master }) => master !== scope && !ownIds.has(id)),
      ...own.filter(({ kind }) => kind === 'application'),
    ]),
    assigned: () => [
      ...stored.assigned().filter((row) => row.scope !== scope),
      ...assignedHere(index, scope, model),
    ],
  }
}

/** Which units the scope says answer for a function. */
function assignedHere(
  index: TreeIndex,
  scope: string,
  { elements, relations }: Pick<IndexedModel, 'elements' | 'relations'>,
): readonly AssignedRow[] {
  const held = recordsById(elements)
  return relations.flatMap((relation): readonly AssignedRow[] => {
    const { type, targetId: id } = relation
    if (type !== 'assigned') return []
    const element = held.get(id)
    const entry = index.lookup(id)
    const definedIn = element && !isStandIn(element) ? scope : (entry?.master ?? element?.ref)
    if ((element ?? entry)?.kind !== 'function' || definedIn === undefined) return []
    const name = element?.name ?? entry?.name ?? id
    return [{ scope, relation, function: { id, name, scope: definedIn } }]
  })
}
