import { useMemo, useState } from 'react'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { toggled } from '#renderer/model/lists/toggled.ts'
import { unitsAbove } from '#renderer/model/organisation/units.ts'
import { type MapRow, readMap } from '#renderer/model/sheets/readMap.ts'
import type { ScopeOnDay } from '#renderer/model/sheets/scopeOnDay.ts'

import { filtered, type FunctionFilter } from './functionFilters.ts'
import { type ColumnRanks, inStableOrder, ranked } from './stableColumns.ts'

export type MapLevel = 1 | 2 | 3

const NO_RANKS: ColumnRanks = new Map()
const NONE: ReadonlySet<string> = new Set()

/** The functions of a map as the person reads them: which, how deep, and against which applications. */
export function useMapRows({ areas }: StoredDiagram, on: ScopeOnDay, elements: readonly Element[]) {
  const [filter, setFilter] = useState<FunctionFilter>('all')
  const [query, seek] = useState<string>()
  const [level, setLevel] = useState<MapLevel>(2)
  const [allApplications, setAllApplications] = useState(false)
  const [ranks, setRanks] = useState(NO_RANKS)
  const [opened, setOpened] = useState({ rows: NONE, reveals: 0 })

  const read = useMemo(
    () => readMap(areas ? { areas } : {}, on, { allApplications }),
    [areas, on, allApplications],
  )
  const nowRanked = ranked(ranks, read)
  if (nowRanked !== ranks) setRanks(nowRanked)
  const reading = useMemo(() => inStableOrder(read, nowRanked), [read, nowRanked])
  const { rows } = reading
  const counts = useMemo(
    () => ({
      all: filtered(rows, 'all').length,
      gaps: filtered(rows, 'gaps').length,
      overlaps: filtered(rows, 'overlaps').length,
    }),
    [rows],
  )
  const isListed = filter !== 'all' || Boolean(query?.trim())
  const listed = useMemo(
    () => (isListed ? filtered(rows, filter, query) : undefined),
    [isListed, rows, filter, query],
  )
  return {
    reading,
    counts,
    filter,
    setFilter,
    /** Absent while nobody seeks. */
    query,
    seek,
    /** Absent where the whole map is shown. */
    listed,
    level,
    chooseLevel(next: MapLevel) {
      setLevel(next)
      setOpened({ rows: NONE, reveals: opened.reveals })
    },
    allApplications,
    setAllApplications,
    folded: () => foldedAt(rows, level).filter((id) => !opened.rows.has(id)),
    /** Another word each time that the rows are to be folded afresh. */
    foldedAfresh: `${level} ${opened.reveals}`,
    fold: (id: string, isFolded: boolean) =>
      setOpened({ ...opened, rows: toggled(opened.rows, id, !isFolded) }),
    /** Opens all that a function lies in. */
    reveal(id: string) {
      const next = new Set([...opened.rows, ...unitsAbove(elements, id)])
      setOpened({ rows: next, reveals: opened.reveals + 1 })
    },
  }
}

function foldedAt(rows: readonly MapRow[], level: MapLevel): readonly string[] {
  return rows.filter((row) => !row.leaf && row.depth >= level - 1).map(({ element }) => element.id)
}
