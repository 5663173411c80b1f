import type { HeldAssignment } from '#renderer/model/treeIndex/personInOrganisation.ts'

interface HeldOnDay<Held> {
  readonly now: readonly Held[]
  readonly later: readonly Held[]
  readonly before: readonly Held[]
}

/** What somebody holds on a day, with what comes after it and what has ended. */
export function heldOn<Held extends Pick<HeldAssignment, 'from' | 'until'>>(
  held: readonly Held[],
  day: string,
): HeldOnDay<Held> {
  const isLater = ({ from }: Held) => from !== undefined && from > day
  const isBefore = ({ until }: Held) => until !== undefined && until < day
  return {
    now: held.filter((one) => !isLater(one) && !isBefore(one)),
    later: held.filter(isLater),
    before: held.filter(isBefore),
  }
}

export type HeldRole = Pick<HeldAssignment, 'role' | 'unit'>

/** Each role once. */
export function rolesOn(held: readonly HeldAssignment[], day: string): readonly HeldRole[] {
  const roles = heldOn(held, day).now.map(({ role, unit }) => ({ role, unit }))
  return [...new Map(roles.map((one) => [JSON.stringify([one.role, one.unit]), one])).values()]
}
