import {
  expandRect,
  type Point,
  type Rect,
  rectsIntersect,
  type Size,
} from '#renderer/geometry/rectangles.ts'

import { POSTER_COLUMN_ID, POSTER_GAP, type PosterBlock } from './firstLayout.ts'

const GRID = 8

/** The first place on a page where a block of this size keeps clear of all others; nothing where there is none. */
export function freePlace(blocks: readonly Rect[], size: Size, page: Size): Point | undefined {
  const behind = (edges: readonly number[]) =>
    [...new Set([0, ...edges.map((edge) => Math.ceil((edge + POSTER_GAP) / GRID) * GRID)])].toSorted(
      (one, other) => one - other,
    )
  const columns = behind(blocks.map(({ x, width }) => x + width)).filter((x) => x + size.width <= page.width)
  const rows = behind(blocks.map(({ y, height }) => y + height)).filter((y) => y + size.height <= page.height)
  for (const y of rows) {
    const x = columns.find((left) => {
      const wanted = expandRect({ ...size, x: left, y }, POSTER_GAP)
      return !blocks.some((block) => rectsIntersect(wanted, block))
    })
    if (x !== undefined) return { x, y }
  }
  return undefined
}

/** How far up and left a block may be moved: the journey and the stakeholders keep the edges to themselves. */
export function freeCorner(blocks: readonly PosterBlock[], id: string, bandId?: string): Point {
  if (id === POSTER_COLUMN_ID || id === bandId) return { x: 0, y: 0 }
  const column = blocks.find((block) => block.id === POSTER_COLUMN_ID)
  const band = blocks.find((block) => block.id === bandId)
  return {
    x: column ? column.x + column.width + POSTER_GAP : 0,
    y: band ? band.y + band.height + POSTER_GAP : 0,
  }
}
