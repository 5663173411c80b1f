/*
 * Draws a box from the pressed point to the pointer and, on finishing, picks the tiles it touches.
 * The box is drawn in poster units inside the stage, but compared with tiles in screen
 * coordinates, so zoom needs no conversion.
 */
import { type Point, type Rect, rectsIntersect } from '#renderer/geometry/rectangles.ts'

import { allMarked } from '../posterMarks.ts'
import { drawAt } from './blockDrag.ts'
import type { PosterGesture, ReadGround } from './posterGround.ts'

/** Picks every tile that a box touches. */
export function rubberBand(ground: ReadGround, start: Point): PosterGesture {
  const band = document.createElement('i')
  band.className = 'poster-rubber'
  return {
    move({ x, y }) {
      if (!band.isConnected) ground().stage.append(band)
      drawAt(band, spanned(start, { x: start.x + x, y: start.y + y }))
    },
    finish() {
      const { design, stage } = ground()
      // Measured before removal, because a detached element has an empty box.
      const box = band.getBoundingClientRect()
      band.remove()
      const tiles = allMarked(stage, 'data-element-id', { has: () => true }).filter((press) =>
        press.matches('.poster-tile'),
      )
      const touched = tiles.filter((tile) => rectsIntersect(tile.getBoundingClientRect(), box))
      design.pickTiles(touched.map((tile) => tile.dataset['elementId'] ?? ''))
    },
    cancel: () => band.remove(),
  }
}

/**
 * Keeps sizes positive whichever way the drag goes: from x = 100 by -30 gives x = 70, width 30.
 */
function spanned(one: Point, other: Point): Rect {
  return {
    x: Math.min(one.x, other.x),
    y: Math.min(one.y, other.y),
    width: Math.abs(one.x - other.x),
    height: Math.abs(one.y - other.y),
  }
}
