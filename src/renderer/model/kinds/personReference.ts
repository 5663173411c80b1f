import { isPlainRecord, isText } from '../lists/plainData.ts'
import { asNamed, type Canonical } from './holders.ts'

/** Somebody in the register of people. */
export interface PickedPerson {
  readonly person: string
}

/** Who is meant: a person of the register, or a name, initials or a team in plain words. */
export type PersonReference = PickedPerson | string

/** The person whom a stored or a typed value means; a blank one means nobody. */
export function personRefOf(value: unknown): PersonReference | undefined {
  if (isText(value)) return value.trim() === '' ? undefined : value
  if (!isPlainRecord(value) || !isText(value.person) || value.person === '') return undefined
  return pickedPerson(value.person)
}

export function pickedPerson(id: string): PickedPerson {
  return { person: id }
}

export function isBlankRef(value: unknown): boolean {
  return personRefOf(value) === undefined
}

export function isPicked(value: unknown): value is PickedPerson {
  return isPlainRecord(value) && isText(value.person) && Object.keys(value).length === 1
}

/** The id in the register; nothing for a plain name. */
export function personIdOf(reference: PersonReference | undefined): string | undefined {
  return isPicked(reference) ? reference.person : undefined
}

/** What a reference says by itself: the plain name, which a person of the register has none of. */
export function refText(reference: PersonReference | undefined): string | undefined {
  return isText(reference) && !isBlankRef(reference) ? reference : undefined
}

export function sameRef(one: unknown, other: unknown, canonical: Canonical = asNamed): boolean {
  const [mine, theirs] = [personRefOf(one), personRefOf(other)]
  if (mine === undefined || theirs === undefined) return false
  if (isText(mine) || isText(theirs)) {
    return isText(mine) && isText(theirs) && mine.toLowerCase() === theirs.toLowerCase()
  }
  return canonical(mine.person) === canonical(theirs.person)
}

const PICKED = 'person:'
const PLAIN = 'name:'

/** A text for each reference, for lists that choose by text. */
export function personRefKey(reference: PersonReference): string {
  return isText(reference) ? PLAIN + reference : PICKED + reference.person
}

export function personRefFromKey(key: string): PersonReference | undefined {
  if (key.startsWith(PICKED)) return personRefOf(pickedPerson(key.slice(PICKED.length)))
  return key.startsWith(PLAIN) ? personRefOf(key.slice(PLAIN.length)) : undefined
}

/** Everybody of the register whom a value names at any depth, recorders and the ends of reporting lines with them. */
export function personIdsIn(value: unknown, into: Set<string> = new Set()): Set<string> {
  if (Array.isArray(value)) for (const each of value) personIdsIn(each, into)
  if (!isPlainRecord(value)) return into
  if (isText(value.person) && value.person !== '') into.add(value.person)
  for (const each of Object.values(value)) personIdsIn(each, into)
  return into
}
