import { type Translate, translateFrom } from '#shared/words/interpolate.ts'
import { peopleWords } from '#shared/words/people.ts'
import { textsIn } from '#shared/words/wordRows.ts'

import { isPicked, type PersonReference } from '../kinds/personReference.ts'
import { type Register, resolvePerson, type RegisterEntry } from './registerEntry.ts'

/** What of a person may be said. */
export type ShownPerson =
  | { readonly as: 'name' | 'left'; readonly name: string }
  | { readonly as: 'pseudonym' | 'withheld'; readonly code: string }
  /** Somebody whom the register no longer has. */
  | { readonly as: 'former' }
  /** Named in plain words, and in no register. */
  | { readonly as: 'text'; readonly text: string }

export interface Showing {
  /** Says the pseudonym in place of every name. */
  readonly withhold?: boolean
}

/** Whom a record names, as the register has them now. */
export function shownPerson(reference: PersonReference, register: Register, showing?: Showing): ShownPerson {
  if (!isPicked(reference)) return { as: 'text', text: reference }
  const entry = resolvePerson(reference.person, register)
  return entry ? shownEntry(entry, showing) : { as: 'former' }
}

export function personText(reference: PersonReference, register: Register, t: Translate): string {
  return shownText(shownPerson(reference, register), t)
}

/**
 * Whether the register no longer has a name for somebody. What they signed then keeps the name that was signed, and
 * nobody is found by it.
 */
export function signatureApart(id: string, register: Register): boolean {
  const entry = resolvePerson(id, register)
  return entry === undefined || entry.state === 'forgotten'
}

export function shownEntry(
  { state, name, pseudonym: code }: RegisterEntry,
  { withhold = false }: Showing = {},
): ShownPerson {
  if (state === 'forgotten') return { as: 'pseudonym', code }
  if (name === undefined || withhold) return { as: 'withheld', code }
  return { as: state === 'left' ? 'left' : 'name', name }
}

export function entryText(entry: RegisterEntry, t: Translate): string {
  return shownText(shownEntry(entry), t)
}

export function shownText(shown: ShownPerson, t: Translate): string {
  switch (shown.as) {
    case 'name':
    case 'left':
      return shown.name
    case 'text':
      return shown.text
    case 'pseudonym':
      return t('people.former', { code: shown.code })
    case 'withheld':
      return t('people.withheld', { code: shown.code })
    case 'former':
      return t('people.formerUnknown')
  }
}

const ENGLISH = translateFrom(textsIn(peopleWords, 'en'))

/** For agents and exports, whatever the person's language. */
export function shownEnglish(shown: ShownPerson): string {
  return shownText(shown, ENGLISH)
}
