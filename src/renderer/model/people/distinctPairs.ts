import { byId } from '#shared/order.ts'

import { isPlainRecord, isText } from '../lists/plainData.ts'
import { registerOf, resolvePerson, type RegisterEntry } from './registerEntry.ts'

/** Two entries that are not the same person, as somebody said on a day. */
export interface DistinctPair {
  readonly a: string
  readonly b: string
  readonly on: string
}

export function distinctFrom(value: unknown): DistinctPair | undefined {
  if (!isPlainRecord(value)) return undefined
  const { a, b, on } = value
  const isPair = [a, b, on].every((text) => isText(text) && text !== '') && a !== b
  return isPair ? ({ a, b, on } as DistinctPair) : undefined
}

/** The same for either order of the two. */
export function pairKey(one: string, other: string): string {
  return [one, other].toSorted(byId).join('\0')
}

export function answeredKeys(distinct: readonly DistinctPair[]): ReadonlySet<string> {
  return new Set(distinct.map(({ a, b }) => pairKey(a, b)))
}

/** Those who were said not to be this person. */
export function answeredWith(distinct: readonly DistinctPair[], id: string): readonly string[] {
  return distinct.flatMap(({ a, b }) => (a === id ? [b] : b === id ? [a] : []))
}

/** The pairs as the register now has their people, each once, with the first day on which it was said. */
export function tidyDistinct(
  distinct: readonly DistinctPair[],
  people: readonly RegisterEntry[],
): readonly DistinctPair[] {
  const register = registerOf(people)
  const kept = new Map<string, DistinctPair>()
  for (const pair of distinct) {
    const { a, b, on } = pair
    const [one, other] = [resolvePerson(a, register), resolvePerson(b, register)]
    if (!one || !other || one === other) continue
    if (one.state === 'forgotten' || other.state === 'forgotten') continue

    const key = pairKey(one.id, other.id)
    const held = kept.get(key)
    if (held && on >= held.on) continue
    kept.set(key, one.id === a && other.id === b ? pair : { a: one.id, b: other.id, on })
  }
  return [...kept].toSorted(([one], [other]) => byId(one, other)).map(([, pair]) => pair)
}
