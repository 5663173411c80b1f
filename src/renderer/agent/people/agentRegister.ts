import { type PersonReference, pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { type PeopleMatcher, peopleMatching } from '#renderer/model/people/peopleMatching.ts'
import {
  type Register,
  type RegisterEntry,
  registerOf,
  resolvePerson,
} from '#renderer/model/people/registerEntry.ts'
import { shownEnglish, shownPerson, signatureApart } from '#renderer/model/people/shownPerson.ts'
import type { NamesPolicy } from '#renderer/model/repositories/namesPolicy.ts'

import type { AgentShell } from '../session/agentShell.ts'

/** The register of people with the words that the organisation lets an agent read. */
export interface AgentRegister {
  readonly entries: Register
  /** Agents read pseudonyms in place of names. */
  readonly withhold: boolean
  words(reference: PersonReference): string
  /** The id that now stands for the person. */
  canonical(id: string): string
  /** Whether what somebody signed keeps the name that was signed. */
  apart(id: string): boolean
  /** Finds people by the words that an agent may read of them, and so never by a name that is withheld. */
  matcher(): PeopleMatcher
}

export function agentRegister(
  people: readonly RegisterEntry[],
  { agentsSee }: Pick<NamesPolicy, 'agentsSee'>,
): AgentRegister {
  const entries = registerOf(people)
  const withhold = agentsSee === 'pseudonyms'
  return {
    entries,
    withhold,
    words: (reference) => shownEnglish(shownPerson(reference, entries, { withhold })),
    canonical: (id) => resolvePerson(id, entries)?.id ?? id,
    apart: (id) => signatureApart(id, entries),
    matcher: () => peopleMatching(people, shownEnglish, { withhold }),
  }
}

/** An entry as the tools about people tell of it. Whether it has an address may be known, and the address never. */
export function told(
  { id, kind, state, leftOn, forgottenOn, email }: RegisterEntry,
  { words }: Pick<AgentRegister, 'words'>,
): object {
  const name = words(pickedPerson(id))
  return { id, name, kind, state, leftOn, forgottenOn, hasAddress: email !== undefined }
}

/** Nothing where the source keeps no register. */
export async function registerFor(shell: AgentShell | undefined): Promise<AgentRegister | undefined> {
  const read = await shell?.people?.read()
  return read && agentRegister(read.people, read.policy)
}

/** What stands for somebody whom the register no longer has. */
export const FORMER = shownEnglish({ as: 'former' })
