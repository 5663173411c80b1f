import { rectsIntersect, unionRects } from '#renderer/geometry/rectangles.ts'

import type { StoredDiagram } from '../../kinds/diagram.ts'
import { isPaperSize } from '../paperSizes.ts'
import type { LaidOutSheet } from '../readSheet.ts'
import {
  type FirstLayout,
  POSTER_COLUMN_ID,
  POSTER_GAP,
  POSTER_WIDTH,
  type PosterBlock,
  posterFirstLayout,
  posterPaperLayout,
} from './firstLayout.ts'
import { freePlace } from './freePlace.ts'
import { contentHeightAt, sizeOf, tileOf } from './posterSizes.ts'

/** The least height in which a poster that is placed for a paper has room for new blocks. */
const PAPER_HEIGHT = 1315
const MIN_BLOCK = 40

/** So many blocks that cover less than this share of their page are scattered, not placed. */
const SPREAD_FROM = 6
const LEAST_FILL = 0.1

export interface PosterLayout extends FirstLayout {
  /** Blocks without room, below the poster. */
  readonly waiting: readonly PosterBlock[]
  /** Whether the places are those that somebody chose. */
  readonly placed: boolean
  /** Places were chosen, but make no poster. */
  readonly ignored?: true
}

type Sheet = Pick<StoredDiagram, 'areaSpans' | 'geometry' | 'paper' | 'poster'>

/**
 * Where the blocks of a poster stand: as they were placed by hand, and what is new since in the room that is left.
 * Until somebody places one, a poster for a paper has the proportions of the paper.
 */
export function posterPlaces(laidOut: LaidOutSheet, sheet: Sheet): PosterLayout {
  const first = posterFirstLayout(laidOut, sheet)
  const saved = savedPlaces(sheet)
  const blocks = first.blocks.flatMap((block): readonly PosterBlock[] => {
    const place = saved.get(block.id)
    if (!place) return []
    const { x, y, width = block.width, height = block.height } = place
    const least = areaHeight(laidOut, sheet, block.id, width) ?? 0
    return [{ id: block.id, x, y, width, height: Math.max(height, least) }]
  })
  if (blocks.length === 0 || !readsAsPoster(blocks)) {
    const layout = isPaperSize(sheet.paper) ? posterPaperLayout(laidOut, sheet) : first
    return { ...layout, waiting: [], placed: false, ...(blocks.length > 0 && { ignored: true }) }
  }

  const placed = sizeAround(blocks)
  const room = {
    width: Math.max(POSTER_WIDTH, placed.width),
    height: isPaperSize(sheet.paper) ? Math.max(PAPER_HEIGHT, placed.height) : placed.height,
  }
  const homeless: PosterBlock[] = []
  for (const block of first.blocks.filter(({ id }) => !saved.has(id))) {
    const place = freePlace(blocks, block, room)
    if (place) blocks.push({ ...block, ...place })
    else homeless.push(block)
  }
  const size = sizeAround(blocks)
  let bottom = size.height
  const waiting = homeless.map((block) => {
    const y = bottom + POSTER_GAP
    bottom = y + block.height
    return { ...block, x: block.id === POSTER_COLUMN_ID ? 0 : block.x, y }
  })
  return { ...size, blocks, waiting, bandRows: first.bandRows, placed: true }
}

/** A page ends where its blocks do, so that they are as large as the paper lets them be. */
const sizeAround = (blocks: readonly PosterBlock[]) => ({
  width: Math.max(...blocks.map(({ x, width }) => x + width)),
  height: Math.max(...blocks.map(({ y, height }) => y + height)),
})

const savedPlaces = ({ geometry }: Sheet) =>
  new Map([...(geometry?.nodes ?? []), ...(geometry?.groups ?? [])].map((place) => [place.id, place]))

function areaHeight({ areas }: LaidOutSheet, sheet: Sheet, id: string, width: number): number | undefined {
  const area = areas.find(({ element }) => element.id === id)
  return area && contentHeightAt(sizeOf(area, sheet.areaSpans), width, tileOf(sheet))
}

/** The least height of a block at a width. */
export function posterBlockFloor(laidOut: LaidOutSheet, sheet: Sheet, id: string, width: number): number {
  return areaHeight(laidOut, sheet, id, width) ?? MIN_BLOCK
}

function readsAsPoster(blocks: readonly PosterBlock[]): boolean {
  if (blocks.some(({ x, y }) => x < 0 || y < 0)) return false
  if (blocks.length < SPREAD_FROM) return true
  const hull = unionRects(blocks)!
  const covered = blocks.reduce((sum, { width, height }) => sum + width * height, 0)
  return covered >= LEAST_FILL * hull.width * hull.height
}

/** Each pair of blocks that lie over one another; those that only touch do not. */
export function overlapsOf(
  blocks: readonly PosterBlock[],
): readonly { readonly a: string; readonly b: string }[] {
  return blocks.flatMap((one, at) =>
    blocks
      .slice(at + 1)
      .filter((other) => rectsIntersect(one, other))
      .map((other) => ({ a: one.id, b: other.id })),
  )
}

/** From the top down, and each row from the left. */
export function readingOrder<Block extends Pick<PosterBlock, 'x' | 'y'>>(
  blocks: readonly Block[],
): readonly Block[] {
  return blocks.toSorted((one, other) => one.y - other.y || one.x - other.x)
}
