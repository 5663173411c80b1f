import { fold } from '#renderer/model/lists/searchStems.ts'
import { answeredWith, type DistinctPair } from '#renderer/model/people/distinctPairs.ts'
import { isRedirect, normalEmail, type RegisterEntry } from '#renderer/model/people/registerEntry.ts'

/** Why two entries may be the same person, the strongest first. */
const DUPLICATE_SIGNS = ['sameEmail', 'sameName', 'nearName', 'familyAndInitial'] as const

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
  distinct: readonly DistinctPair[] = [],
): readonly PossibleDuplicate[] {
  const passedOver = new Set(except === undefined ? [] : [except, ...answeredWith(distinct, except)])
  const sought = folded(candidate)
  return people
    .filter((person) => !passedOver.has(person.id) && isComparable(person))
    .flatMap((person) => {
      const sign = signOf(sought, folded(person))
      return sign ? [{ person, sign }] : []
    })
    .toSorted((one, other) => DUPLICATE_SIGNS.indexOf(one.sign) - DUPLICATE_SIGNS.indexOf(other.sign))
}

function isComparable(person: RegisterEntry): boolean {
  const isKnown = person.name !== undefined || person.email !== undefined
  return isKnown && person.state !== 'forgotten' && !isRedirect(person)
}

interface Folded {
  readonly mail: string
  readonly name: string
  readonly parts: readonly string[]
}

function folded({ name = '', email = '' }: Candidate): Folded {
  const words = comparableName(name)
  return { mail: normalEmail(email), name: words, parts: words === '' ? [] : words.split(' ') }
}

/** Accents, capitals and punctuation tell nobody apart. */
function comparableName(name: string): string {
  return fold(name)
    .replaceAll(/[^\p{L}\p{N}]+/gu, ' ')
    .trim()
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
