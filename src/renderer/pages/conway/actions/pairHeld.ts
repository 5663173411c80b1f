import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'

/** Why nobody can say here how two parties work together. */
export type Held =
  | { readonly kind: 'outside' | 'notUnits'; readonly parties: readonly string[] }
  | { readonly kind: 'elsewhere' }

export function pairHeld(ends: readonly [string, string], here: UnitViews): Held | undefined {
  const outside = ends.filter(here.outside)
  if (outside.length > 0) return { kind: 'outside', parties: outside }
  const notUnits = ends.filter((id) => !recordsById(here.at.organisation.units).has(id))
  if (notUnits.length > 0) return { kind: 'notUnits', parties: notUnits }
  return ends.some(here.heldHere) ? undefined : { kind: 'elsewhere' }
}
