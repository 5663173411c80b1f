/*
 * Writes the units inside a removed one, and the ways to deal with them, as JSON text that fits
 * into a refusal's message. The units values have the form that unitRemoval takes back.
 */
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { DeletionWorld } from '#renderer/model/treeIndex/deletionWorld.ts'
import type { UnitDeletionPlan } from '#renderer/model/treeIndex/unitDeletion.ts'

/** What the person can choose for the units inside one that goes, as the agent puts it to them. */
export function removalChoices({ inside, into, up }: UnitDeletionPlan, { actors }: DeletionWorld): string {
  // Without a record for the parent, its id stands in for the name.
  const above =
    up.parentId === undefined ? 'the top' : (recordsById(actors).get(up.parentId)?.name ?? up.parentId)
  // This reads "to the top" without a parent and "into Sales" with a parent named Sales.
  const way = up.parentId === undefined ? `to ${above}` : `into ${above}`
  const warning = up.fits ? '' : '; their type may not sit there, so they show as misplaced'
  return JSON.stringify({
    inside: inside.map(({ id, name, scope }) => ({ id, name, scope })),
    choices: [
      ...into.map(({ id, name }) => ({
        units: `into:${id}`,
        says: `move them into ${name}, another unit of its type`,
      })),
      { units: 'up', says: `move them up ${way}${warning}` },
      {
        units: 'delete',
        says: "delete them too, with everything under them and their people's assignments",
      },
    ],
  })
}
