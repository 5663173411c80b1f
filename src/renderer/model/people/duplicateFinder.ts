import { fold } from '../lists/searchStems.ts'
import { answeredWith, type DistinctPair } from './distinctPairs.ts'
import { isRedirect, normalEmail, type RegisterEntry } from './registerEntry.ts'

/** Why two entries may be the same person, the strongest first. */
export const DUPLICATE_SIGNS = ['sameEmail', 'sameName', 'nearName', 'familyAndInitial'] as const

export type DuplicateSign = (typeof DUPLICATE_SIGNS)[number]

export interface PossibleDuplicate {
  readonly person: RegisterEntry
  readonly sign: DuplicateSign
}

type Candidate = Pick<RegisterEntry, 'email' | 'name'>

/** The shortest name that can be near another. */
const NEAR_FROM = 5
const NEAR_EDITS = 2

/** Who of the register may be this person already. `except` is the entry that is being corrected. */
export function possibleDuplicates(
  candidate: Candidate,
  people: readonly RegisterEntry[],
  except?: string,
  distinct?: readonly DistinctPair[],
): readonly PossibleDuplicate[] {
  return duplicateFinder(people).of(candidate, except, distinct)
}

/** Answers for one person after another without comparing each with everybody: only with those who share something. */
export function duplicateFinder(people: readonly RegisterEntry[] = []) {
  const known: { readonly person: RegisterEntry; readonly folded: Folded }[] = []
  const sharing = new Map<string, number[]>()
  /** By two letters that stand side by side, in whose names they do, and how often. */
  const pairs = new Map<string, [at: number, times: number][]>()

  function add(person: RegisterEntry): void {
    if (!isComparable(person)) return
    const at = known.length
    const folded = foldedOf(person)
    known.push({ person, folded })
    for (const key of keysOf(folded)) push(sharing, key, at)
    for (const [pair, times] of letterPairs(folded.name)) push(pairs, pair, [at, times])
  }

  /** Two names that a few edits part still share most of their pairs of letters. */
  function near({ name }: Folded): readonly number[] {
    const shared = new Uint32Array(known.length)
    for (const [pair, times] of letterPairs(name)) {
      for (const [at, theirs] of pairs.get(pair) ?? []) shared[at]! += Math.min(times, theirs)
    }
    const found: number[] = []
    shared.forEach((count, at) => {
      if (count === 0) return
      const longer = Math.max(name.length, known[at]!.folded.name.length)
      if (count >= longer - 1 - 2 * NEAR_EDITS) found.push(at)
    })
    return found
  }

  for (const person of people) add(person)
  return {
    add,
    /** The strongest sign first, else in the order in which they were added. */
    of(
      candidate: Candidate,
      except?: string,
      distinct: readonly DistinctPair[] = [],
    ): readonly PossibleDuplicate[] {
      const passedOver = new Set(except === undefined ? [] : [except, ...answeredWith(distinct, except)])
      const sought = foldedOf(candidate)
      const compared = new Set([...keysOf(sought).flatMap((key) => sharing.get(key) ?? []), ...near(sought)])
      return [...compared]
        .toSorted((one, other) => one - other)
        .flatMap((at) => {
          const { person, folded } = known[at]!
          const sign = passedOver.has(person.id) ? undefined : signOf(sought, folded)
          return sign ? [{ person, sign }] : []
        })
        .toSorted((one, other) => DUPLICATE_SIGNS.indexOf(one.sign) - DUPLICATE_SIGNS.indexOf(other.sign))
    },
  }
}

function push<Held>(lists: Map<string, Held[]>, key: string, held: Held): void {
  const list = lists.get(key)
  if (list) list.push(held)
  else lists.set(key, [held])
}

export function isComparable(person: RegisterEntry): boolean {
  const isKnown = person.name !== undefined || person.email !== undefined
  return isKnown && person.state !== 'forgotten' && !isRedirect(person)
}

interface Folded {
  readonly mail: string
  readonly name: string
  readonly parts: readonly string[]
}

function foldedOf({ name = '', email = '' }: Candidate): Folded {
  const words = comparableName(name)
  return { mail: normalEmail(email), name: words, parts: words === '' ? [] : words.split(' ') }
}

/** Accents, capitals and punctuation tell nobody apart. */
function comparableName(name: string): string {
  return fold(name)
    .replaceAll(/[^\p{L}\p{N}]+/gu, ' ')
    .trim()
}

/** Whoever has one of these in common is compared. */
function keysOf({ mail, name, parts }: Folded): readonly string[] {
  return [
    ...(mail === '' ? [] : [`mail ${mail}`]),
    ...(name === '' ? [] : [`name ${name}`]),
    ...(parts.length > 1 ? [`family ${name.at(0)} ${parts.at(-1)}`] : []),
    // Two of the shortest may be near each other without sharing any two letters.
    ...(name.length === NEAR_FROM ? ['short'] : []),
  ]
}

function letterPairs(name: string): ReadonlyMap<string, number> {
  const counts = new Map<string, number>()
  if (name.length < NEAR_FROM) return counts
  for (let at = 1; at < name.length; at += 1) {
    const pair = name.slice(at - 1, at + 1)
    counts.set(pair, (counts.get(pair) ?? 0) + 1)
  }
  return counts
}

function signOf(one: Folded, other: Folded): DuplicateSign | undefined {
  if (one.mail !== '' && one.mail === other.mail) return 'sameEmail'
  if (one.name === '' || other.name === '') return undefined
  if (one.name === other.name) return 'sameName'
  if (isNear(one.name, other.name)) return 'nearName'

  const haveFamilies = one.parts.length > 1 && other.parts.length > 1
  const isFamily = haveFamilies && one.parts.at(-1) === other.parts.at(-1)
  return isFamily && one.name.at(0) === other.name.at(0) ? 'familyAndInitial' : undefined
}

function isNear(one: string, other: string): boolean {
  const lengths = [one.length, other.length]
  return (
    Math.min(...lengths) >= NEAR_FROM &&
    Math.max(...lengths) - Math.min(...lengths) <= NEAR_EDITS &&
    editDistance(one, other) <= NEAR_EDITS
  )
}

/** How many letters are put in, taken out or replaced to come from the one to the other. */
function editDistance(one: string, other: string): number {
  let row = Array.from({ length: other.length + 1 }, (_, at) => at)
  for (let at = 0; at < one.length; at += 1) {
    const next = [at + 1]
    for (let to = 0; to < other.length; to += 1) {
      const replaced = row[to]! + (one[at] === other[to] ? 0 : 1)
      next.push(Math.min(replaced, row[to + 1]! + 1, next[to]! + 1))
    }
    row = next
  }
  return row.at(-1)!
}
