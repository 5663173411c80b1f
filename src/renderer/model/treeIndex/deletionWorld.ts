import { isStandIn } from '../elements/standIns.ts'
import type { Assignment } from '../kinds/assignment.ts'
import type { ElementKind } from '../kinds/elementKinds.ts'
import type { UnitElement } from '../kinds/organisation.ts'
import { ROOT_SCOPE } from '../kinds/scopePaths.ts'
import type { UnitType } from '../kinds/unitType.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { grouped } from '../lists/grouped.ts'
import { organisationOn } from '../organisation/organisationOn.ts'
import { movesOf, organisationMoves, type PlannedMove } from '../organisation/unitMoves.ts'
import { type RelationRow, type TreeIndex, type UnitPlan, unitPlansOf } from './treeIndex.ts'

/** All that a deletion of units in one scope can reach, in every scope. */
export interface DeletionWorld {
  /** The open scope. */
  readonly scope: string
  readonly actors: readonly Actor[]
  readonly unitTypes: readonly UnitType[]
  readonly assignments: readonly Assignment[]
  /** The relations at either end of which an element stands. */
  rows(id: string): readonly RelationRow[]
  /** What names the unit as its owner. */
  owned(id: string): readonly OwnedElement[]
  readonly plannedMoves: readonly PlannedMove[]
  readonly unitPlans: readonly UnitPlan[]
}

/** An actor where it stands today. */
export interface Actor extends Pick<
  UnitElement,
  'id' | 'name' | 'kind' | 'lifecycleDates' | 'parentId' | 'unitTypeId' | 'scopes'
> {
  /** The scope that keeps it. */
  readonly scope: string
  /** Where its record says that it stands, when a plan has moved it since. */
  readonly storedIn?: string
}

export interface OwnedElement {
  readonly scope: string
  readonly id: string
  readonly name: string
  readonly kind: ElementKind
}

type OpenModel = Pick<StoredModel, 'elements' | 'relations' | 'assignments'>

interface Elsewhere {
  readonly units: readonly { readonly scope: string; readonly unit: UnitElement }[]
  readonly assignments: readonly Assignment[]
  readonly unitTypes: readonly UnitType[]
  rowsOf(id: string): readonly RelationRow[]
  owned(id: string): readonly OwnedElement[]
}

type Planned = Pick<DeletionWorld, 'plannedMoves' | 'unitPlans'>

function deletionWorld(
  { scope, elements, relations, assignments = [] }: OpenModel & { readonly scope: string },
  elsewhere: Elsewhere,
  today: string,
  planned: Planned,
): DeletionWorld {
  const own = elements.filter((element) => !isStandIn(element))
  const ids = new Set(own.map(({ id }) => id))
  const stored = [
    ...own.filter(({ kind }) => kind === 'actor').map((element) => ({ scope, element })),
    ...elsewhere.units
      .filter(({ unit }) => !ids.has(unit.id))
      .map((kept) => ({ scope: kept.scope, element: kept.unit })),
  ]
  const units = stored.map(({ element }) => element)
  const moves = organisationMoves(planned.plannedMoves, units)
  const standing = organisationOn({ units, moves }, today).units
  const actors = stored.map((kept, at) => keptActor(standing[at]!, kept.scope, kept.element.parentId))

  const rows = grouped(relations, ({ sourceId, targetId }) => new Set([sourceId, targetId]))
  const owned = grouped(own, ({ partyId }) => (partyId ? [partyId] : []))
  return {
    ...planned,
    scope,
    actors,
    unitTypes: elsewhere.unitTypes,
    assignments: [...assignments, ...elsewhere.assignments],
    rows: (id) => [
      ...(rows.get(id) ?? []).map((relation) => ({ scope, relation })),
      ...elsewhere.rowsOf(id).filter((row) => row.scope !== scope),
    ],
    owned: (id) => [
      ...(owned.get(id) ?? []).map((element) => ({
        scope,
        id: element.id,
        name: element.name,
        kind: element.kind,
      })),
      ...elsewhere.owned(id).filter((element) => element.scope !== scope),
    ],
  }
}

function keptActor(element: UnitElement, scope: string, storedIn = element.parentId): Actor {
  const { id, name, kind, lifecycleDates, parentId, unitTypeId, scopes } = element
  return {
    id,
    name,
    kind,
    scope,
    ...(lifecycleDates && { lifecycleDates }),
    ...(parentId !== undefined && { parentId }),
    ...(unitTypeId !== undefined && { unitTypeId }),
    ...(scopes && { scopes }),
    ...(storedIn !== undefined && storedIn !== parentId && { storedIn }),
  }
}

/** The world around an open scope: its own model as it is now, and of all others what the index knows. */
export function worldOf(
  index: TreeIndex,
  scope: string,
  model: OpenModel & Pick<StoredModel, 'transitions' | 'unitTypes'>,
  today: string,
): DeletionWorld {
  const isElsewhere = (kept: { readonly scope: string }) => kept.scope !== scope
  const units = index.units().filter(isElsewhere)
  const owned = grouped(index.register(), ({ partyId }) => (partyId ? [partyId] : []))
  return deletionWorld(
    { ...model, scope },
    {
      units,
      assignments: index
        .assignments()
        .filter(isElsewhere)
        .map(({ assignment }) => assignment),
      unitTypes: scope === ROOT_SCOPE ? (model.unitTypes ?? []) : index.operatingModel().unitTypes,
      rowsOf: index.rowsOf,
      owned: (id) =>
        (owned.get(id) ?? []).flatMap(({ id: ownedId, name, kind, master }) =>
          master === undefined ? [] : [{ scope: master, id: ownedId, name, kind }],
        ),
    },
    today,
    {
      plannedMoves: [...index.moves().filter(isElsewhere), ...movesOf(scope, model)],
      unitPlans: [...index.unitPlans().filter(isElsewhere), ...unitPlansOf({ path: scope, model })],
    },
  )
}
