/*
 * Builds the answer given for a removed unit from its deletion plan. The choice in the plan
 * decides whether the units inside are listed as moved or those below as removed. Lists without
 * entries are left out at the end.
 */
import { assignmentsIn, personOf } from '#renderer/model/kinds/holders.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import type { DeletionWorld } from '#renderer/model/treeIndex/deletionWorld.ts'
import { intoOf, type UnitDeletionPlan } from '#renderer/model/treeIndex/unitDeletion.ts'

interface Placed {
  readonly id: string
  readonly name: string
  readonly scope: string
}

const placed = ({ id, name, scope }: Placed) => ({ id, name, scope })

/** All that went with a unit, moved because of it, lost its owner by it or still names it. */
export function removalAnswer(
  { id, name }: Placed,
  plan: UnitDeletionPlan,
  { scope, assignments }: DeletionWorld,
): object {
  const { applications, below, choice, inside, movesInto, plans, steps, up } = plan
  // A plan may both name the unit and move something into it; the set keeps equal labels from
  // showing twice.
  const naming = new Set([...plans, ...movesInto.map((planned) => planned.plan)].map(transitionLabel))
  const isDeleting = choice === 'delete'
  // Units below lose their assignments only when they are deleted too; otherwise the unit's own
  // are listed alone.
  const going = [id, ...(isDeleting ? below.map((unit) => unit.id) : [])]
  // The chosen target comes first, then the unit's own parent. Null means that the units end up at
  // the top.
  const parentId = intoOf(choice) ?? up.parentId ?? null
  const lists = {
    assignmentsRemoved: assignmentsIn(assignments, going).map((held) => ({
      id: held.id,
      ...(held.unitId !== id && { unitId: held.unitId }),
      roleId: held.roleId,
      person: personOf(held),
      from: held.from,
      until: held.until,
    })),
    unitsMoved: isDeleting
      ? []
      : inside.map((unit) => ({
          id: unit.id,
          name: unit.name,
          parentId,
          ...(choice === 'up' && !up.fits && { misplaced: true }),
        })),
    unitsRemoved: isDeleting ? below.map(placed) : [],
    teamCleared: applications.map(placed),
    namedByPlans: [...naming],
    alsoChanged: [...steps.keys()].filter((path) => path !== scope),
  }
  // A unit with nobody assigned, for example, gets no assignmentsRemoved at all, not an empty
  // list.
  const said = Object.entries(lists).filter(([, list]) => list.length > 0)
  return { id, name, removed: true, ...Object.fromEntries(said) }
}
