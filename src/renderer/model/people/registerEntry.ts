import { readOnce } from '#shared/readOnce.ts'
import { PERSON_KINDS, PERSON_STATES } from '#shared/vocabulary.ts'

import { recordsById } from '../kinds/remembered.ts'
import { isDay } from '../kinds/storedDays.ts'
import { grouped } from '../lists/grouped.ts'
import { isPlainRecord, isText } from '../lists/plainData.ts'

export interface RegisterEntry {
  readonly id: string
  /** Stands for the person once the name is forgotten or withheld. */
  readonly pseudonym: string
  readonly kind: (typeof PERSON_KINDS)[number]
  readonly state: (typeof PERSON_STATES)[number]
  readonly name?: string
  readonly email?: string
  readonly leftOn?: string
  readonly forgottenOn?: string
  readonly mergedInto?: string
}

/** Reads an entry from stored data; nothing where that is none. */
export function personFrom(value: unknown): RegisterEntry | undefined {
  if (!isPlainRecord(value)) return undefined
  const { id, pseudonym, name, email, leftOn, forgottenOn, mergedInto } = value
  if (!isFilled(id) || !isFilled(pseudonym)) return undefined

  const kind = PERSON_KINDS.find((each) => each === value.kind) ?? 'internal'
  const state = PERSON_STATES.find((each) => each === value.state) ?? 'active'
  if (isFilled(mergedInto)) return { id, pseudonym, kind, state, mergedInto }

  const isNamed = state !== 'forgotten'
  return {
    id,
    pseudonym,
    kind,
    state,
    ...(isNamed && isFilled(name) && { name }),
    ...(isNamed && isFilled(email) && { email }),
    ...(isDay(leftOn) && { leftOn }),
    ...(isDay(forgottenOn) && { forgottenOn }),
  }
}

const isFilled = (value: unknown): value is string => isText(value) && value !== ''

/** The entries by id; those of merged people lead on to another. */
export type Register = ReadonlyMap<string, RegisterEntry>

export function registerOf(people: readonly RegisterEntry[]): Register {
  return recordsById(people)
}

/** The entry that an id stands for, however often it was merged; nothing where the register has none. */
export function resolvePerson(id: string, register: Register): RegisterEntry | undefined {
  let entry = register.get(id)
  for (
    const seen = new Set<string>();
    entry?.mergedInto !== undefined;
    entry = register.get(entry.mergedInto)
  ) {
    if (seen.has(entry.id)) return undefined
    seen.add(entry.id)
  }
  return entry
}

/** Whoever is known to leave is here up to and on their last day. */
export function standingOn({ state, leftOn = '' }: RegisterEntry, day: string): RegisterEntry['state'] {
  return state === 'left' && leftOn >= day ? 'active' : state
}

/** The name under which somebody signs; nothing for somebody who was forgotten. */
export function signingName(entry: RegisterEntry | undefined): string | undefined {
  return entry?.state === 'forgotten' ? undefined : entry?.name
}

/** The entry of whoever uses the app, given the id that they chose for themselves. */
export function meIn(me: string | undefined, people: readonly RegisterEntry[]): RegisterEntry | undefined {
  return me === undefined ? undefined : resolvePerson(me, registerOf(people))
}

export function meIdIn(me: string | undefined, people: readonly RegisterEntry[]): string | undefined {
  return meIn(me, people)?.id
}

/** All ids by which records may name a person: their own, and those that were merged into it. */
export function idsFor(id: string, people: readonly RegisterEntry[]): ReadonlySet<string> {
  const { standsFor, ids } = standingIds(people)
  const standing = standsFor(id)
  return new Set([standing, ...(ids.get(standing) ?? []).map((entry) => entry.id)])
}

/** Lists ask it for one person after another. */
const standingIds = readOnce((people: readonly RegisterEntry[]) => {
  const register = registerOf(people)
  const standsFor = (id: string) => resolvePerson(id, register)?.id ?? id
  return { standsFor, ids: grouped(people, ({ id }) => [standsFor(id)]) }
})

/** Whether the entry only leads on to the one it was merged into. */
export function isRedirect({ mergedInto }: RegisterEntry): boolean {
  return mergedInto !== undefined
}

export function entriesOf(people: readonly RegisterEntry[]): readonly RegisterEntry[] {
  return people.filter((entry) => !isRedirect(entry))
}

/** Only somebody who knows them can say whether a person is still here of whom the entries disagree. */
export function mergeAsks(absorbed: RegisterEntry, kept: RegisterEntry): boolean {
  return absorbed.state === 'active' && kept.state === 'left'
}

/** For copies that leave the organisation. */
export function withoutNames(people: readonly RegisterEntry[]): readonly RegisterEntry[] {
  return people.map(({ name: _name, email: _email, ...entry }) => entry)
}

export function normalName(name: string): string {
  return name.normalize('NFC').trim().replace(/\s+/g, ' ')
}

/** Two spellings of one address give the same text. */
export function normalEmail(email: string): string {
  return email.normalize('NFC').trim().toLowerCase()
}

export function isEmail(email: string): boolean {
  return /^[^\s@]+@[^\s@]+$/.test(normalEmail(email))
}
