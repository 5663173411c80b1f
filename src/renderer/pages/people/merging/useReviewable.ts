import { useDeferredValue, useMemo } from 'react'

import type { DistinctPair } from '#renderer/model/people/distinctPairs.ts'
import { type DuplicatePair, duplicatePairs } from '#renderer/model/people/duplicatePairs.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { mayAnswer, mayMerge } from '#renderer/records/people/personRights.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

export interface Reviewable {
  /** Pairs that may be one person. */
  readonly offered: readonly DuplicatePair[]
  /** Pairs that somebody said are two people. */
  readonly answered: readonly DistinctPair[]
}

const NOBODY: readonly RegisterEntry[] = []

/** What the person using the app can settle about possible duplicates. */
export function useReviewable(): Reviewable {
  const { people, distinct, readOnly, may, managesBoth } = useParts().people
  // The list of people comes first: comparing a thousand of them takes a moment.
  const compared = useDeferredValue(people ?? NOBODY, NOBODY)
  const pairs = useMemo(() => duplicatePairs(compared, distinct), [compared, distinct])
  return useMemo(() => {
    const register = { readOnly, may, managesBoth }
    return {
      offered: pairs.filter(
        ({ keep, drop }) => mayMerge(register, keep.id, drop.id) || mayAnswer(register, keep.id, drop.id),
      ),
      answered: distinct.filter(({ a, b }) => mayAnswer(register, a, b)),
    }
  }, [pairs, distinct, readOnly, may, managesBoth])
}
