import { type FocusEvent, type RefObject, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'

import { cellAt, placeAround } from './matrixCells.ts'
import { type MatrixPlace, type MatrixSize, placeWithin } from './matrixKeys.ts'

interface FocusedGrid extends MatrixSize {
  answers: number
  /** Where the selected cell shows, under a key that changes with the selection. */
  selected: (MatrixPlace & { readonly key: string }) | undefined
}

/** The tab stop of the grid. Keys and presses take the focus along; a selection made elsewhere moves the stop alone. */
export function useMatrixFocus(grid: RefObject<HTMLElement | null>, matrix: FocusedGrid) {
  const { answers, selected } = matrix
  const [held, setHeld] = useState<{ place: MatrixPlace; followed?: string | undefined }>({
    place: { row: 0, column: 0 },
  })
  const [isInside, setInside] = useState(false)
  if (held.followed !== selected?.key) setHeld({ place: selected ?? held.place, followed: selected?.key })

  const place = placeWithin(held.place, matrix)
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
      if (moves) setHeld({ place: entered, followed: held.followed })
    },
    onBlur({ relatedTarget, currentTarget }: FocusEvent) {
      setInside(relatedTarget instanceof Node && currentTarget.contains(relatedTarget))
    },
  }
}
