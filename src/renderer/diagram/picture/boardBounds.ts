import { canvasRect } from '#renderer/geometry/boardLimits.ts'
import { type Rect, rectAt, unionRects } from '#renderer/geometry/rectangles.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

import { drawnLines } from '../lines/drawnLines.ts'
import { cardPlaces, labelPlaces } from './labelsAtFullSize.ts'

/** What the picture of a board without cards shows. */
export const EMPTY_BOARD: Rect = { x: 0, y: 0, width: 1200, height: 800 }

/** All that a board draws, with the lines that bend around its outermost cards. */
export function boardBounds(board: Element, { kind, geometry }: StoredDiagram): Rect {
  const points = drawnLines().flat()
  const drawn = unionRects([
    ...cardPlaces(board),
    ...labelPlaces(board),
    ...points.map(rectAt),
    ...(kind === 'layer7' ? [canvasRect(geometry ?? {})] : []),
  ])
  return drawn ?? EMPTY_BOARD
}
