import type { Rect } from '#renderer/geometry/rectangles.ts'

import { FIT_GAP, type Insets, NO_INSETS } from './frameInRoom.ts'

type Edges = Pick<DOMRect, 'bottom' | 'left' | 'right' | 'top'>

interface Strip {
  readonly side: keyof Insets
  readonly size: number
}

/** More panels than this are not tried in every way. */
const TRIED_AT_MOST = 5

/** The free rooms of a pane beside the panels that float over it: each panel may give up a row or a column. */
export function canvasRooms(pane: Element, within: Element = pane): Insets[] {
  const floats = [...within.querySelectorAll('[data-canvas-float]')]
  return roomsFor(
    pane.getBoundingClientRect(),
    floats.map((float) => float.getBoundingClientRect()),
  )
}

export function roomsFor(pane: Edges, floats: readonly Edges[]): Insets[] {
  const strips = floats.map((float) => stripsOf(pane, float)).filter((pair) => pair !== undefined)
  if (strips.length > TRIED_AT_MOST) return [taking(strips.map(([cheaper]) => cheaper))]
  return Array.from({ length: 2 ** strips.length }, (_, choice) =>
    taking(strips.map((pair, at) => pair[(choice >> at) & 1]!)),
  )
}

/** The two strips of the pane that a panel could take up, the smaller share first. */
function stripsOf(pane: Edges, float: Edges): readonly [Strip, Strip] | undefined {
  const over = {
    left: Math.max(pane.left, float.left),
    right: Math.min(pane.right, float.right),
    top: Math.max(pane.top, float.top),
    bottom: Math.min(pane.bottom, float.bottom),
  }
  if (over.right <= over.left || over.bottom <= over.top) return undefined

  const isLow = over.top + over.bottom > pane.top + pane.bottom
  const isAtEnd = over.left + over.right > pane.left + pane.right
  const row: Strip = isLow
    ? { side: 'bottom', size: pane.bottom - over.top + FIT_GAP }
    : { side: 'top', size: over.bottom - pane.top + FIT_GAP }
  const column: Strip = isAtEnd
    ? { side: 'right', size: pane.right - over.left + FIT_GAP }
    : { side: 'left', size: over.right - pane.left + FIT_GAP }
  const isRowCheaper = row.size / (pane.bottom - pane.top) <= column.size / (pane.right - pane.left)
  return isRowCheaper ? [row, column] : [column, row]
}

function taking(strips: readonly Strip[]): Insets {
  return strips.reduce<Insets>(
    (insets, { side, size }) => ({ ...insets, [side]: Math.max(insets[side], size) }),
    NO_INSETS,
  )
}

/** The sheet that a landscape board is drawn on. */
export function sheetOf(board: Element): Rect | undefined {
  const marked = board.querySelector('[data-canvas-sheet]')?.getAttribute('data-canvas-sheet')
  const numbers = marked?.split(',').map(Number) ?? []
  if (numbers.length !== 4 || !numbers.every(Number.isFinite)) return undefined
  const [x, y, width, height] = numbers as [number, number, number, number]
  return { x, y, width, height }
}
