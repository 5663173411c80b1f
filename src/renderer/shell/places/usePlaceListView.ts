import { useCallback, useMemo } from 'react'

import { type ListView, readListView, writeListView } from '#renderer/kit/list/listView.ts'

import { usePlaceList } from './placeHooks.ts'

/** How the list of a page is looked at, kept in its place. */
export function usePlaceListView(of: string): readonly [view: ListView, set: (view: ListView) => void] {
  const [list, pick, choose] = usePlaceList(of)
  const view = useMemo(() => ({ ...readListView(list), select: pick ?? null }), [list, pick])
  const set = useCallback((next: ListView) => choose(writeListView(next), next.select ?? undefined), [choose])
  return [view, set]
}
