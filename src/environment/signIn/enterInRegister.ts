import { drawPseudonym } from '#renderer/model/people/pseudonyms.ts'
import type { PeopleRepository } from '#renderer/model/repositories/peopleRepository.ts'
import type { HostedPerson } from '#shared/protocol/frames.ts'

/** What somebody writes is signed by their entry in the register, so those with an account have one from the start. */
export async function enterInRegister(
  accounts: readonly HostedPerson[],
  register: PeopleRepository,
): Promise<void> {
  const { people } = await register.list()
  const known = new Set(people.map(({ id }) => id))
  const codes = new Set(people.map(({ pseudonym }) => pseudonym))
  const missing = accounts.flatMap(({ name, person }) => {
    if (person === undefined || known.has(person)) return []
    const pseudonym = drawPseudonym(codes)
    codes.add(pseudonym)
    return [{ id: person, pseudonym, name, kind: 'internal', state: 'active' } as const]
  })
  if (missing.length > 0) await register.bringIn(missing)
}
