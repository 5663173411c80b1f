import { useCallback, useMemo } from 'react'

import { type ListView, readListView, writeListView } from '#renderer/kit/list/listView.ts'

import { useChoose, usePlace } from '../frame/usePlace.ts'

/** How the list of the page up is looked at, kept in its place; the row picked is the record of the place. */
export function usePlaceListView(): readonly [view: ListView, set: (view: ListView) => void] {
  const { list = '', id } = usePlace()
  const choose = useChoose()
  const view = useMemo(() => ({ ...readListView(list), select: id ?? null }), [list, id])
  const set = useCallback(
    (next: ListView) => choose({ list: writeListView(next) || undefined, id: next.select ?? undefined }),
    [choose],
  )
  return [view, set]
}
