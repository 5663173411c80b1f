import type { PersonReference } from '#renderer/model/kinds/personReference.ts'
import type { PersonNames } from '#renderer/model/people/personNames.ts'

/** A person in words, who is told when it is they themselves. */
export function personSaid(
  names: Pick<PersonNames, 'isMe' | 'text'>,
  reference: PersonReference,
  you: string,
): string {
  const text = names.text(reference)
  return names.isMe(reference) ? `${text} · ${you}` : text
}
