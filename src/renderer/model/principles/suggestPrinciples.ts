import type { Aspect, Principle, PrincipleGroup, PrincipleReference } from '../kinds/principle.ts'
import { fold } from '../lists/searchStems.ts'
import { isCitable } from './principleRefusal.ts'

/** A principle, with the scope that keeps it and the groups of that scope. */
export interface FoundPrinciple {
  readonly scope: string
  readonly principle: Principle
  readonly groups: readonly PrincipleGroup[]
}

/** A principle that may apply to a record. */
export interface Suggestion {
  readonly ref: PrincipleReference
  readonly principle: Principle
  /** The one that shares most words with the record. */
  readonly aspect?: Aspect
  /** The words of the record that the principle shares. */
  readonly matched: readonly string[]
  /** By its words, because other records about the same subject cite it, or both. */
  readonly why: 'both' | 'subject' | 'words'
  readonly score: number
}

interface Asked {
  /** What the record says. */
  readonly text: string
  readonly inForce: readonly FoundPrinciple[]
  /** By other records about the same subject. */
  readonly citedNearby?: readonly PrincipleReference[]
  readonly alreadyCited?: readonly PrincipleReference[]
  readonly limit?: number
}

const NEARBY_SCORE = 2
const SHARED_WORDS = 2
const LEAST_LETTERS = 4
/** A shorter word may end in an "s" of its own. */
const KEEPS_ITS_END = 5

const STOP_WORDS = new Set(
  [
    'with that this from into were have their what when where which will must',
    'voor wordt worden zijn niet naar door',
    'nicht eine',
  ].flatMap((words) => words.split(' ')),
)

function stem(word: string): string {
  return word.length > KEEPS_ITS_END && word.endsWith('s') ? word.slice(0, -1) : word
}

/** The stems of the words that say something, in the order in which they first come. */
export function wordsOf(text: string): ReadonlySet<string> {
  const words = fold(text).split(/[^a-z0-9]+/)
  return new Set(words.filter((word) => word.length >= LEAST_LETTERS && !STOP_WORDS.has(word)).map(stem))
}

/** What a record could cite, the closest first. */
export function suggestPrinciples({
  text,
  inForce,
  citedNearby = [],
  alreadyCited = [],
  limit = 5,
}: Asked): readonly Suggestion[] {
  const sought = [...wordsOf(text)]
  const cited = new Set(alreadyCited.map(keyOf))
  const nearby = new Set(citedNearby.map(keyOf))

  return inForce
    .filter(({ scope, principle }) => isCitable(principle) && !cited.has(keyOf({ scope, id: principle.id })))
    .flatMap((found) => {
      const ref = { scope: found.scope, id: found.principle.id }
      const isNearby = nearby.has(keyOf(ref))
      const { matched, aspect } = sharedWords(sought, found)
      const isByWords = matched.length >= SHARED_WORDS
      if (!isByWords && !isNearby) return []
      const why = isByWords ? (isNearby ? 'both' : 'words') : 'subject'
      const score = matched.length + (isNearby ? NEARBY_SCORE : 0)
      return [{ ref, principle: found.principle, ...(aspect && { aspect }), matched, why, score } as const]
    })
    .toSorted((one, other) => other.score - one.score || one.principle.number - other.principle.number)
    .slice(0, limit)
}

const keyOf = ({ scope, id }: PrincipleReference) => JSON.stringify([scope, id])

function sharedWords(sought: readonly string[], { principle, groups }: FoundPrinciple) {
  const filed = groups.filter(({ id }) => principle.groups.includes(id)).map(({ name }) => name)
  const { title, statement, keywords = [] } = principle
  const own = wordsOf([title, statement, ...keywords, ...filed].join(' '))
  const matched = new Set(sought.filter((word) => own.has(word)))

  let best: { readonly aspect: Aspect; readonly shared: number } | undefined
  for (const aspect of principle.aspects) {
    const said = wordsOf(aspect.text)
    const shared = sought.filter((word) => said.has(word))
    for (const word of shared) matched.add(word)
    if (shared.length > (best?.shared ?? 0)) best = { aspect, shared: shared.length }
  }
  return { matched: [...matched], aspect: best?.aspect }
}
