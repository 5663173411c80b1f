import { isDay } from '../kinds/storedDays.ts'
import { same } from '../lists/sameData.ts'
import { bringPeopleIn } from '../people/bringPeopleIn.ts'
import { pairKey, tidyDistinct, type DistinctPair } from '../people/distinctPairs.ts'
import { drawPseudonym } from '../people/pseudonyms.ts'
import {
  isEmail,
  isRedirect,
  mergeAsks,
  normalEmail,
  normalName,
  type RegisterEntry,
} from '../people/registerEntry.ts'
import type { NewPerson, PersonPatch } from './peopleRepository.ts'
import type { Refused } from './repositories.ts'

export type PeopleChange =
  | { readonly kind: 'add'; readonly person: NewPerson }
  | { readonly kind: 'change'; readonly id: string; readonly patch: PersonPatch }
  | { readonly kind: 'leave'; readonly id: string; readonly on: string }
  | { readonly kind: 'takeBackLeaving'; readonly id: string }
  | { readonly kind: 'forget'; readonly id: string; readonly on: string }
  | { readonly kind: 'remove'; readonly id: string }
  | {
      readonly kind: 'merge'
      readonly from: string
      readonly into: string
      readonly leaving?: 'stillHere' | 'left' | undefined
    }
  | {
      readonly kind: 'bringIn'
      readonly people: readonly RegisterEntry[]
      readonly removed?: readonly string[]
      readonly distinct?: readonly DistinctPair[]
    }
  | { readonly kind: 'distinct'; readonly a: string; readonly b: string; readonly on: string }
  | { readonly kind: 'takeBack'; readonly a: string; readonly b: string }

export interface PeopleChanged {
  /** The whole register after the change. */
  readonly people: readonly RegisterEntry[]
  /** Ids of the entries to write. */
  readonly changed: readonly string[]
  readonly removed: readonly string[]
  /** Ids that no older copy may bring back. */
  readonly tombstones: readonly string[]
  readonly distinct: readonly DistinctPair[]
  readonly distinctChanged: boolean
}

export interface Minting {
  id?(taken: ReadonlySet<string>): string
  pseudonym?(taken: ReadonlySet<string>): string
}

/** Works a change out over the whole register. `removed` are the ids that were removed for good. */
export function changePeople(
  people: readonly RegisterEntry[],
  change: PeopleChange,
  minting: Minting = {},
  removed: ReadonlySet<string> = new Set(),
  distinct: readonly DistinctPair[] = [],
): PeopleChanged | Refused {
  const outcome = outcomeOf(people, change, { minting, removed, distinct })
  if ('refused' in outcome) return outcome

  const after = outcome.people ?? people
  const pairs = tidyDistinct(outcome.distinct ?? distinct, after)
  return {
    people: after,
    changed: outcome.changed ?? [],
    removed: outcome.removed ?? [],
    tombstones: outcome.tombstones ?? [],
    distinct: pairs,
    distinctChanged: !same(pairs, distinct),
  }
}

interface Circumstances {
  readonly minting: Minting
  readonly removed: ReadonlySet<string>
  readonly distinct: readonly DistinctPair[]
}

type Outcome = Partial<Omit<PeopleChanged, 'distinctChanged'>> | Refused

function outcomeOf(people: readonly RegisterEntry[], change: PeopleChange, held: Circumstances): Outcome {
  switch (change.kind) {
    case 'add':
      return add(people, change.person, held.minting)
    case 'change':
      return edited(people, change.id, (entry) => patched(entry, change.patch))
    case 'leave':
      if (!isDay(change.on)) return refused('people.badDay')
      return edited(people, change.id, (entry) =>
        entry.state === 'active'
          ? { ...entry, state: 'left', leftOn: change.on }
          : refused('people.notActive'),
      )
    case 'takeBackLeaving':
      return edited(people, change.id, (entry) => {
        if (entry.state === 'forgotten') return refused('people.forgotten')
        return entry.state === 'left' ? stillHere(entry) : refused('people.notLeft')
      })
    case 'forget':
      if (!isDay(change.on)) return refused('people.badDay')
      return edited(people, change.id, (entry) =>
        entry.state === 'forgotten' ? refused('people.forgotten') : forgotten(entry, change.on),
      )
    case 'remove':
      return remove(people, change.id)
    case 'merge':
      return merge(people, change)
    case 'bringIn':
      return {
        ...bringPeopleIn(people, change.people, change.removed ?? [], held.removed),
        distinct: [...held.distinct, ...(change.distinct ?? [])],
      }
    case 'distinct':
      return answerDistinct(people, change, held.distinct)
    case 'takeBack': {
      const key = pairKey(change.a, change.b)
      return { distinct: tidyDistinct(held.distinct, people).filter(({ a, b }) => pairKey(a, b) !== key) }
    }
  }
}

function add(people: readonly RegisterEntry[], person: NewPerson, minting: Minting): Outcome {
  const name = normalName(person.name)
  if (name === '') return refused('people.nameRequired')
  const email = emailFrom(person.email)
  if (email === undefined) return refused('people.badEmail')

  const newId = minting.id ?? (() => crypto.randomUUID())
  const id = newId(new Set(people.map((entry) => entry.id)))
  const newCode = minting.pseudonym ?? drawPseudonym
  const pseudonym = newCode(new Set(people.map((entry) => entry.pseudonym)))
  const { kind = 'internal' } = person
  const entry: RegisterEntry = { id, pseudonym, kind, state: 'active', name, ...(email && { email }) }
  return { people: [...people, entry], changed: [id] }
}

/** The address as it is kept, empty for none; nothing where it is no address. */
function emailFrom(given: string | null | undefined): string | undefined {
  const email = normalEmail(given ?? '')
  return email === '' || isEmail(email) ? email : undefined
}

function patched(entry: RegisterEntry, patch: PersonPatch): RegisterEntry | Refused {
  if (entry.state === 'forgotten') return refused('people.forgotten')
  const name = patch.name === undefined ? entry.name : normalName(patch.name)
  if (!name) return refused('people.nameRequired')
  const email = patch.email === undefined ? (entry.email ?? '') : emailFrom(patch.email)
  if (email === undefined) return refused('people.badEmail')

  const { email: _before, ...rest } = entry
  return { ...rest, name, kind: patch.kind ?? entry.kind, ...(email && { email }) }
}

function stillHere({ leftOn: _leftOn, ...entry }: RegisterEntry): RegisterEntry {
  return { ...entry, state: 'active' }
}

/** The entry without who it was. */
export function forgotten(entry: RegisterEntry, on: string): RegisterEntry {
  const { name: _name, email: _email, ...rest } = entry
  return { ...rest, state: 'forgotten', leftOn: entry.leftOn ?? on, forgottenOn: on }
}

function remove(people: readonly RegisterEntry[], id: string): Outcome {
  const entry = found(people, id)
  if ('refused' in entry) return entry
  if (entry.state !== 'forgotten') return refused('people.notForgotten')

  const leaves = (each: RegisterEntry) => each.id === id || each.mergedInto === id
  const removed = people.filter(leaves).map((each) => each.id)
  return { people: people.filter((each) => !leaves(each)), removed, tombstones: removed }
}

function merge(
  people: readonly RegisterEntry[],
  { from, into, leaving }: Extract<PeopleChange, { readonly kind: 'merge' }>,
): Outcome {
  const absorbed = found(people, from)
  if ('refused' in absorbed) return absorbed
  const kept = found(people, into)
  if ('refused' in kept) return kept
  if (from === into || absorbed.state === 'forgotten' || kept.state === 'forgotten') {
    return refused('people.badMerge')
  }
  const asks = mergeAsks(absorbed, kept)
  if (asks && !leaving) return refused('people.mergeAsks')

  const { id, pseudonym, kind, state } = absorbed
  const after = people.map((entry): RegisterEntry => {
    if (entry.id === from) return { id, pseudonym, kind, state, mergedInto: into }
    if (entry.mergedInto === from) return { ...entry, mergedInto: into }
    return entry.id === into && asks && leaving === 'stillHere' ? stillHere(entry) : entry
  })
  return { people: after, changed: after.filter((entry, at) => entry !== people[at]).map((each) => each.id) }
}

function answerDistinct(
  people: readonly RegisterEntry[],
  { a, b, on }: DistinctPair,
  distinct: readonly DistinctPair[],
): Outcome {
  if (!isDay(on)) return refused('people.badDay')
  if (a === b) return refused('people.badDistinct')
  for (const id of [a, b]) {
    const entry = found(people, id)
    if ('refused' in entry) return entry
    if (entry.state === 'forgotten') return refused('people.forgotten')
  }
  return { distinct: [...distinct, { a, b, on }] }
}

function edited(
  people: readonly RegisterEntry[],
  id: string,
  edit: (entry: RegisterEntry) => RegisterEntry | Refused,
): Outcome {
  const entry = found(people, id)
  if ('refused' in entry) return entry
  const next = edit(entry)
  if ('refused' in next) return next
  return { people: people.map((each) => (each === entry ? next : each)), changed: [id] }
}

function found(people: readonly RegisterEntry[], id: string): RegisterEntry | Refused {
  const entry = people.find((each) => each.id === id)
  if (!entry) return refused('people.unknown')
  return isRedirect(entry) ? refused('people.merged') : entry
}

function refused(key: string): Refused {
  return { refused: key }
}
