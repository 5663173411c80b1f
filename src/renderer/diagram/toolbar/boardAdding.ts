import type { Point } from '#renderer/geometry/rectangles.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

import { allowedKindsOn } from '../palette/allowedKindsOn.ts'
import type { PaletteKey } from '../palette/paletteLabel.ts'

/** What can be added to a board, in the order in which it is offered. */
export function addableKinds(board: Pick<StoredDiagram, 'kind'>): readonly PaletteKey[] {
  return board.kind === 'layer7' ? [...allowedKindsOn(board), 'domainGroup'] : allowedKindsOn(board)
}

/** How wide the question what to add is, at the normal text size. */
const PICKER_WIDTH = 320

/** Where that question stands when nobody pressed a place: above the middle of the board on the screen. */
export function boardMiddle(): Point {
  const board = document.querySelector('.bk-board')?.getBoundingClientRect()
  const { x, y, width, height } = board ?? { x: 0, y: 0, width: innerWidth, height: innerHeight }
  return { x: x + (width - PICKER_WIDTH) / 2, y: y + height / 4 }
}
