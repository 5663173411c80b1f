/*
 * Joins the filters a person set with the records of the scopes and works out what remains. It
 * runs in memoised steps, from who the person is, to the records, to the filtered result, so each
 * step repeats only when its own inputs change.
 */
import { useMemo } from 'react'

import { isMine, mineCaption, mineOf } from '#renderer/model/people/isMine.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import type { PictureLink } from '../analysis/pictureLinks.ts'
import { signedIn } from '../readers/observation/recorderName.ts'
import { applyFilters, type FilterResult } from './applyFilters.ts'
import { filterRecords } from './filterRecords.ts'
import type { FilterChoice } from './useFilterChoice.ts'

export interface RecordFilters extends FilterChoice {
  readonly result: FilterResult
  /** The elements that observations are about, in the order in which they were seen. */
  readonly aboutSeen: readonly string[]
  /** Why the filter for one's own observations finds none. */
  readonly mineSays: ReturnType<typeof mineCaption>
}

/** What the person's filters leave of the scopes that are looked at. */
export function useRecordFilters(
  { filters, setFilters }: FilterChoice,
  scopes: readonly IndexedAnalysis[],
  links: readonly PictureLink[],
  here: string,
): RecordFilters {
  const names = usePersonNames()
  const mine = useMemo(() => {
    const { access, register } = names
    return mineOf({ account: signedIn(access), me: access?.me }, register)
  }, [names])
  // The filters are no dependency here, so typing in a search reruns `applyFilters` without
  // rebuilding the records. This needs `scopes` to keep its identity between renders.
  const records = useMemo(
    () => filterRecords(scopes, here, { named: names.text, isMine: (each) => isMine(each, mine) }),
    [scopes, here, names, mine],
  )
  const result = useMemo(() => applyFilters(records, links, filters), [records, links, filters])
  // Taken from the records before filtering, so the elements on offer do not disappear once one is
  // chosen. A `Set` drops repeats and keeps the first order.
  const aboutSeen = useMemo(() => [...new Set(records.flatMap(({ about = [] }) => about))], [records])
  // One's own observations that are archived or absorbed do not count, so with only those the
  // caption is asked for as if there were none.
  const isAnyMine = records.some((record) => record.counted && record.mine)
  return {
    filters,
    setFilters,
    result,
    aboutSeen,
    mineSays: filters.mine ? mineCaption(mine, isAnyMine) : undefined,
  }
}
