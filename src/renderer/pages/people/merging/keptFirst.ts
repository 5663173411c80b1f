import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'

/** Two entries of one person, first the one to keep: whoever signs in, else whoever holds more roles. */
export function keptFirst(
  one: RegisterEntry,
  other: RegisterEntry,
  { assignmentsOf, linked }: Pick<PeopleRegister, 'assignmentsOf' | 'linked'>,
): readonly [RegisterEntry, RegisterEntry] {
  const links = ({ id }: RegisterEntry) => (linked?.(id) ? 1 : 0)
  const roles = ({ id }: RegisterEntry) => assignmentsOf?.(id).length ?? 0
  const weighsMore = links(other) - links(one) || roles(other) - roles(one)
  return weighsMore > 0 ? [other, one] : [one, other]
}
