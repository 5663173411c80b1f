import { byId } from '#shared/order.ts'

import { same } from '../lists/sameData.ts'

/** An id never changes, and what lies on a board is told in rows of its own. */
const NOT_A_FIELD = new Set(['id', 'members', 'geometry'])

/** The names of the fields in which two records differ. */
export function changedFields(one: object, other: object): string[] {
  const before = new Map<string, unknown>(Object.entries(one))
  const after = new Map<string, unknown>(Object.entries(other))
  return [...new Set([...before.keys(), ...after.keys()])]
    .filter((field) => !NOT_A_FIELD.has(field) && !same(before.get(field), after.get(field)))
    .toSorted(byId)
}
