import { useMemo, useState } from 'react'

import type { PosterItem } from '#renderer/model/kinds/diagram.ts'
import type { LaidOutSheet } from '#renderer/model/sheets/readSheet.ts'

import { sheetHits } from '../sheetHits.ts'

export type SheetFinder = ReturnType<typeof useFinder>

const NO_ITEMS: readonly PosterItem[] = []

/** Seeks names on a sheet, and walks through what was found. */
export function useFinder(
  laidOut: LaidOutSheet,
  items: readonly PosterItem[] = NO_ITEMS,
  bringOn: (id: string) => void,
) {
  const [query, setQuery] = useState<string>()
  const [at, setAt] = useState<number>()
  const hits = useMemo(() => sheetHits(laidOut, items, query ?? ''), [laidOut, items, query])
  const lit = useMemo(() => (query?.trim() ? new Set(hits.map(({ id }) => id)) : undefined), [query, hits])
  const seek = (text: string | undefined) => {
    setQuery(text)
    setAt(undefined)
  }
  return {
    /** Absent while nobody seeks. */
    query,
    hits,
    /** Absent until something is sought. */
    lit,
    /** The hit that was gone to; the sheet may have changed since. */
    at: at !== undefined && at < hits.length ? at : undefined,
    open: () => query === undefined && seek(''),
    close: () => seek(undefined),
    seek,
    walk(next: number) {
      setAt(next)
      const hit = hits[next]
      if (hit) bringOn(hit.id)
    },
  }
}
