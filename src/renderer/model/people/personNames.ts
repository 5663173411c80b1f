import type { Translate } from '#shared/words/interpolate.ts'

import { isPicked, personIdOf, type PersonReference } from '../kinds/personReference.ts'
import { peopleMatching, type PeopleMatcher } from './peopleMatching.ts'
import {
  meIdIn,
  type Register,
  type RegisterEntry,
  registerOf,
  resolvePerson,
  signingName,
} from './registerEntry.ts'
import { personText, type ShownPerson, shownText, signatureApart } from './shownPerson.ts'

/** What stands for a person of the register while that is not read. */
const NOT_READ = '…'

/** As much of an open register as naming people takes. */
export interface RegisterAccess {
  /** Absent until the register was read. */
  readonly people?: readonly RegisterEntry[] | undefined
  /** Whoever uses the app. */
  readonly me?: string | undefined
  /** What the source says of an account that a record names. */
  readonly recorder?:
    | ((account: string) => { readonly person?: string; readonly name?: string } | undefined)
    | undefined
}

/** How screens word the people that records name. */
export interface PersonNames<Access extends RegisterAccess = RegisterAccess> {
  text(reference: PersonReference | undefined): string
  /** Nothing for somebody who was forgotten. */
  nameOf(id: string): string | undefined
  /** The id that now stands for the person. */
  canonical(id: string): string
  readonly match: PeopleMatcher
  /** What the person signed keeps the name that was signed. */
  apart(reference: PersonReference | undefined): boolean
  isMe(reference: PersonReference | undefined): boolean
  readonly register?: Register
  readonly recorder?: NonNullable<RegisterAccess['recorder']>
  words(shown: ShownPerson): string
  readonly access?: Access
}

export function personNames<Access extends RegisterAccess>(
  access: Access | undefined,
  t: Translate,
): PersonNames<Access> {
  const { people, me, recorder } = access ?? {}
  const register = people && registerOf(people)
  const mine = people && meIdIn(me, people)
  const entryOf = (id: string) => register && resolvePerson(id, register)
  const canonical = (id: string) => entryOf(id)?.id ?? id
  const words = (shown: ShownPerson) => shownText(shown, t)
  return {
    text(reference) {
      if (reference === undefined) return ''
      if (register) return personText(reference, register, t)
      return isPicked(reference) ? NOT_READ : reference
    },
    nameOf: (id) => signingName(entryOf(id)),
    canonical,
    match: peopleMatching(people ?? [], words),
    apart(reference) {
      const id = personIdOf(reference)
      return id !== undefined && register !== undefined && signatureApart(id, register)
    },
    isMe(reference) {
      const id = personIdOf(reference)
      return id !== undefined && mine !== undefined && canonical(id) === mine
    },
    ...(register && { register }),
    ...(recorder && { recorder }),
    words,
    ...(access && { access }),
  }
}
