import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import type { PersonReference } from '#renderer/model/people/personReference.ts'

/** How a screen words the people that records name. */
export interface PersonNames {
  text(person: PersonReference): string
}

const NOT_READ = '…'

const PLAIN_NAMES: PersonNames = { text: (person) => (typeof person === 'string' ? person : NOT_READ) }

/** Until a register of people is read, only names in plain words can be said. */
export function usePersonNames(): PersonNames {
  return PLAIN_NAMES
}

/** Whether a reference names nobody. */
export function isBlankRef(person: PersonReference | undefined): boolean {
  const said = isPlainRecord(person) ? person.person : person
  return typeof said !== 'string' || said.trim() === ''
}
