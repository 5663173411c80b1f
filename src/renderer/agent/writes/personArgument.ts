import {
  isPicked,
  type PersonReference,
  personRefOf,
  pickedPerson,
} from '#renderer/model/kinds/personReference.ts'
import { registerOf, resolvePerson } from '#renderer/model/people/registerEntry.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { WriteView } from '../session/toolView.ts'

/** Whom an argument names; nobody where it is empty. An entry that was merged gives way to the one that now stands. */
export function personArgument(
  value: unknown,
  { people }: Pick<WriteView, 'people'>,
  field: string,
): { readonly person: PersonReference | undefined } | AgentRefusal {
  const person = personRefOf(value)
  if (!people || !isPicked(person)) return { person }
  const entry = resolvePerson(person.person, registerOf(people))
  return entry
    ? { person: pickedPerson(entry.id) }
    : refused('agent.unknownId', `${field}: person ${person.person}`)
}
