import type { Assignment } from '../kinds/assignment.ts'
import { holdersOn } from '../kinds/holders.ts'
import type { Slot } from '../kinds/reportingLine.ts'

/**
 * Who fills each slot of a unit. Where several slots are for one role, its holders are dealt out: first as many as
 * each slot asks for, then as many as each allows, and whoever is left to the last.
 */
export function holdersBySlot(
  slots: readonly Slot[],
  unitId: string,
  assignments: readonly Assignment[],
  day: string,
): readonly (readonly Assignment[])[] {
  const dealt = slots.map((): Assignment[] => [])
  for (const roleId of new Set(slots.map(({ role }) => role))) {
    const left = holdersOn(assignments, unitId, roleId, day)
    const places = slots.flatMap((slot, at) => (slot.role === roleId ? [{ slot, holders: dealt[at]! }] : []))
    const fill = (roomIn: (slot: Slot) => number) => {
      for (const { slot, holders } of places) {
        holders.push(...left.splice(0, Math.max(0, roomIn(slot) - holders.length)))
      }
    }
    fill(({ min }) => min)
    fill(({ max = Infinity }) => max)
    places.at(-1)?.holders.push(...left)
  }
  return dealt
}
