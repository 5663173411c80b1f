/*
 * Changes a person's entry in the register and carries out in the scopes what that means for their
 * roles. Where the register does not end assignments itself, the change is first tried on the
 * entries as read, then the consequences run, and the register is written last. Refusals come back
 * as values, while errors thrown by a consequence pass through to the caller.
 */
import { isRedirect, mergeAsks, type RegisterEntry } from '../people/registerEntry.ts'
import { changePeople, type PeopleChange } from './changePeople.ts'
import type { PeopleRepository, PersonWritten } from './peopleRepository.ts'
import type { Refused } from './repositories.ts'
import { isRefused } from './scopeWork.ts'
import type { Consequence } from './stepsForEachScope.ts'

/*
 * What a change to a person means in the scopes comes first: where that fails, the register is left as it was, and
 * the person can be asked for again.
 */

export type PersonLeft = Pick<PersonWritten, 'person'> & { readonly ended: number }
export type PersonBack = Pick<PersonWritten, 'person'> & { readonly restored: number }

/**
 * A refusal, such as for an "on" that is no day, comes back before a role is touched. If a
 * consequence throws, register.leave is not called.
 */
export async function leavePerson(
  register: PeopleRepository,
  consequences: readonly Consequence[],
  id: string,
  on: string,
): Promise<PersonLeft | Refused> {
  // Such a register ends the roles itself, so running the consequences too would do the work
  // twice.
  if (register.endsAssignments) return ended(await register.leave(id, on))
  const entry = await register.read(id)
  const refusal = refusalOf(entry, { kind: 'leave', id, on })
  if (refusal) return refusal
  const count = await following(consequences, entry, on)
  return ended(await register.leave(id, on), count)
}

/** Somebody who is still here leaves on that day as well. */
export async function forgetPerson(
  register: PeopleRepository,
  consequences: readonly Consequence[],
  id: string,
  on: string,
): Promise<PersonLeft | Refused> {
  if (register.endsAssignments) return ended(await register.forget(id, on))
  const entry = await register.read(id)
  const refusal = refusalOf(entry, { kind: 'forget', id, on })
  if (refusal) return refusal
  // Only an active person still has to leave; for others the day goes to the register alone and
  // nothing is counted here.
  const count = entry?.state === 'active' ? await following(consequences, entry, on) : 0
  return ended(await register.forget(id, on), count)
}

export async function takeBackLeaving(
  register: PeopleRepository,
  returning: readonly Consequence[],
  id: string,
): Promise<PersonBack | Refused> {
  if (register.endsAssignments) return restored(await register.takeBackLeaving(id))
  const entry = await register.read(id)
  const refusal = refusalOf(entry, { kind: 'takeBackLeaving', id })
  if (refusal) return refusal
  // Runs before the register takes the leaving back, while the entry read still names the day on
  // which the roles ended.
  const count = await following(returning, entry, entry?.leftOn ?? '')
  return restored(await register.takeBackLeaving(id), count)
}

/** Where the merged person has left, what the absorbed entry holds ends with their last day. */
export async function mergePerson(
  register: PeopleRepository,
  consequences: readonly Consequence[],
  from: string,
  into: string,
  leaving?: 'left' | 'stillHere',
): Promise<PersonLeft | Refused> {
  const merge = () => register.merge(from, into, leaving)
  if (register.endsAssignments || leaving !== 'left') return ended(await merge())
  const [absorbed, kept] = await Promise.all([register.read(from), register.read(into)])
  if (!absorbed || !kept) return ended(await merge())
  const answer = changePeople([absorbed, kept], { kind: 'merge', from, into, leaving })
  if (isRefused(answer)) return answer
  // The absorbed entry is handed over, not the kept one: Bob merged into Ada, who left on
  // 2026-06-30, has his own roles ended on that day.
  const count =
    mergeAsks(absorbed, kept) && kept.leftOn ? await following(consequences, absorbed, kept.leftOn) : 0
  return ended(await merge(), count)
}

/** What the register itself would say to the change. */
function refusalOf(entry: RegisterEntry | undefined, change: PeopleChange): Refused | undefined {
  // Without an entry the change is tried on an empty list, so the answer for an unknown id comes
  // from changePeople as well.
  const answer = changePeople(entry ? [entry] : [], change)
  return isRefused(answer) ? answer : undefined
}

async function following(
  consequences: readonly Consequence[],
  person: RegisterEntry | undefined,
  lastDay: string,
): Promise<number> {
  if (!person || isRedirect(person)) return 0
  let count = 0
  // One after another, so that a consequence that throws keeps the later ones from starting.
  for (const consequence of consequences) count += await consequence(person, lastDay)
  return count
}

function ended(answer: PersonWritten | Refused, count = 0): PersonLeft | Refused {
  // The register's own count goes first, even a 0; a count of 3 from the consequences is used
  // where it gives none.
  return isRefused(answer) ? answer : { person: answer.person, ended: answer.ended ?? count }
}

function restored(answer: PersonWritten | Refused, count = 0): PersonBack | Refused {
  return isRefused(answer) ? answer : { person: answer.person, restored: answer.restored ?? count }
}
