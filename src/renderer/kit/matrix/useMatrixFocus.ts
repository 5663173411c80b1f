import { type FocusEvent, type RefObject, useEffectEvent, useLayoutEffect, useState } from 'react'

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
  const [held, setHeld] = useState<{
    place: MatrixPlace
    takesFocus?: boolean
    followed?: string | undefined
  }>({
    place: { row: 0, column: 0 },
  })
  const [isInside, setInside] = useState(false)
  if (held.followed !== selected?.key) setHeld({ place: selected ?? held.place, followed: selected?.key })

  const place = placeWithin(held.place, matrix)
  const takeFocus = useEffectEvent(() => {
    if (held.takesFocus) cellAt(grid.current, place, answers)?.focus({ preventScroll: true })
  })
  useLayoutEffect(() => takeFocus(), [held])

  return {
    place,
    isInside,
    moveTo: (to: MatrixPlace) => setHeld({ ...held, place: to, takesFocus: true }),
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
