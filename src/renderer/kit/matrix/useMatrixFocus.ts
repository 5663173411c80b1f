import { type FocusEvent, type RefObject, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'

import { cellAt, placeAround } from './matrixCells.ts'
import { type MatrixPlace, placeWithin } from './matrixKeys.ts'
import type { DrawnColumn, ShownRow } from './matrixShape.ts'

interface FocusedGrid {
  rows: readonly ShownRow[]
  columns: readonly DrawnColumn[]
  answers: number
  /** Where the selected cell shows, under a key that changes with the selection. */
  selected: (MatrixPlace & { readonly key: string }) | undefined
}

/** The tab stop of the grid. Keys and presses take the focus along; a selection made elsewhere moves the stop alone. */
export function useMatrixFocus(grid: RefObject<HTMLElement | null>, matrix: FocusedGrid) {
  const { rows, columns, answers, selected } = matrix
  const [held, setHeld] = useState<Held>({ place: { row: 0, column: 0 }, rows, columns })
  const [isInside, setInside] = useState(false)
  if (held.followed !== selected?.key) {
    setHeld({ rows, columns, place: selected ?? held.place, followed: selected?.key })
  } else if (held.rows !== rows || held.columns !== columns) {
    // A cell that is no longer the tab stop loses the focus, and with it the next key.
    setHeld({ ...held, rows, columns, place: placeNow(held, { rows, columns }) })
  }

  const place = placeWithin(held.place, { rows: rows.length, columns: columns.length })
  const takesFocus = useRef(false)
  const takeFocus = useEffectEvent(() => {
    if (takesFocus.current) cellAt(grid.current, place, answers)?.focus({ preventScroll: true })
    takesFocus.current = false
  })
  useLayoutEffect(() => takeFocus(), [held])

  return {
    place,
    isInside,
    moveTo(to: MatrixPlace) {
      takesFocus.current = true
      setHeld({ ...held, place: to })
    },
    onFocus({ target }: FocusEvent) {
      setInside(true)
      const entered = placeAround(target, answers)
      if (!entered) return
      target.scrollIntoView({ block: 'nearest', inline: 'nearest' })
      const moves = entered.row !== place.row || entered.column !== place.column
      if (moves) setHeld({ ...held, place: entered })
    },
    onBlur({ relatedTarget, currentTarget }: FocusEvent) {
      setInside(relatedTarget instanceof Node && currentTarget.contains(relatedTarget))
    },
  }
}

interface Held extends Pick<FocusedGrid, 'columns' | 'rows'> {
  place: MatrixPlace
  followed?: string | undefined
}

/** Where the same cell stands after rows or columns came, went or changed places. */
function placeNow({ place, ...before }: Held, now: Pick<FocusedGrid, 'columns' | 'rows'>): MatrixPlace {
  const row = now.rows.findIndex(({ id }) => id === before.rows[place.row]?.id)
  const old = before.columns[place.column]
  const column = now.columns.findIndex(({ id, kind }) => id === old?.id && kind === old.kind)
  return { row: row < 0 ? place.row : row, column: column < 0 ? place.column : column }
}
