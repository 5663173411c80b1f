import { answeredKeys, type DistinctPair, pairKey } from './distinctPairs.ts'
import { DUPLICATE_SIGNS, duplicateFinder, type DuplicateSign, isComparable } from './duplicateFinder.ts'
import type { RegisterEntry } from './registerEntry.ts'

export interface DuplicatePair {
  /** The entry that says more, into which the other would be merged. */
  readonly keep: RegisterEntry
  readonly drop: RegisterEntry
  readonly sign: DuplicateSign
}

/** All pairs of the register that may be one person, without those that somebody said are not; the surest first. */
export function duplicatePairs(
  people: readonly RegisterEntry[],
  distinct: readonly DistinctPair[] = [],
): readonly DuplicatePair[] {
  const answered = answeredKeys(distinct)
  const finder = duplicateFinder()
  // From the end, so that each is compared with those after it and the pairs come in the order of the register.
  const found = people
    .filter(isComparable)
    .toReversed()
    .map((person) => {
      const alike = finder.of(person)
      finder.add(person)
      return alike
        .filter((each) => !answered.has(pairKey(person.id, each.person.id)))
        .toReversed()
        .map(({ person: other, sign }) => ({ ...kept(person, other), sign }))
    })
  return found
    .toReversed()
    .flat()
    .toSorted((one, other) => DUPLICATE_SIGNS.indexOf(one.sign) - DUPLICATE_SIGNS.indexOf(other.sign))
}

/** Of two that say as much, the first. */
function kept(one: RegisterEntry, other: RegisterEntry): Pick<DuplicatePair, 'drop' | 'keep'> {
  return weightOf(other) > weightOf(one) ? { keep: other, drop: one } : { keep: one, drop: other }
}

const weightOf = ({ state, email }: RegisterEntry) => (state === 'active' ? 2 : 0) + (email ? 1 : 0)
