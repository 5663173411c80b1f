import type { Rect } from '#renderer/geometry/rectangles.ts'

import type { DiagramDefinition } from '../../kinds/diagram.ts'
import { SHEET_COLUMN_BOX } from '../../kinds/workingBoard.ts'
import type { LaidOutSheet } from '../readSheet.ts'
import {
  type AreaSize,
  contentHeight,
  contentHeightAt,
  inRows,
  minWidth,
  sizeOf,
  tileOf,
  type TileSize,
} from './posterSizes.ts'

export const POSTER_WIDTH = 1860
/** Between blocks, and around what is put in a free place. */
export const POSTER_GAP = 10

/** The block of the stakeholders. Those of areas and of the journey have the ids of their elements. */
export const POSTER_COLUMN_ID = SHEET_COLUMN_BOX

const COLUMN = { width: 176, gap: 12, frame: 10, group: 22, row: 32 } as const
const BAND_ROW = 112
const LANE = 40
/** The least width in which a step of the journey can be read. */
const ROOMY_STEP = 98

/** A little less than the papers have, all of which are as wide for their height. */
const PAPER_RATIO = 1.41
/** On the narrowest page that holds everything the names are largest. */
const PAPER_FROM = 360
const PAPER_STEP = 120

export interface PosterBlock extends Rect {
  readonly id: string
}

export interface FirstLayout {
  readonly width: number
  readonly height: number
  /** The journey, the areas shelf by shelf, and the stakeholders. */
  readonly blocks: readonly PosterBlock[]
  /** In how many rows the journey stands. */
  readonly bandRows: 1 | 2
}

/** What a poster shows, by its sizes alone. */
export interface PosterInput {
  readonly areas: readonly AreaSize[]
  readonly band?: {
    readonly id: string
    /** Those that nobody in particular takes. */
    readonly steps: number
    readonly lanes: number
    readonly rows?: 1 | 2 | undefined
  }
  readonly column?: { readonly groups: number; readonly rows: number }
  readonly tile: TileSize
  readonly pageWidth?: number
}

export type PosterSheet = Pick<DiagramDefinition, 'areaSpans' | 'poster'>

/** The layout of a poster that nobody has placed by hand. */
export function posterFirstLayout(laidOut: LaidOutSheet, sheet: PosterSheet): FirstLayout {
  return firstLayout(layoutInput(laidOut, sheet))
}

/** The same in the proportions of a paper. */
export function posterPaperLayout(laidOut: LaidOutSheet, sheet: PosterSheet): FirstLayout {
  return paperLayout(layoutInput(laidOut, sheet))
}

/** Areas that other scopes define come last. */
function layoutInput({ areas, journey, actors }: LaidOutSheet, sheet: PosterSheet): PosterInput {
  const { poster = {}, areaSpans } = sheet
  const parties = actors.filter(({ group }) => group === 'parties')
  const groups = parties.filter(({ depth }) => depth === 0).length
  const [common] = journey?.lanes ?? []
  const isTakenUp = ({ element }: LaidOutSheet['areas'][number]) => element.ref !== undefined
  return {
    areas: [...areas.filter((area) => !isTakenUp(area)), ...areas.filter(isTakenUp)].map((area) =>
      sizeOf(area, areaSpans),
    ),
    ...(journey && {
      band: {
        id: journey.element.id,
        steps: common?.cells.reduce((sum, { steps }) => sum + steps.length, 0) ?? 0,
        lanes: journey.lanes.length,
        rows: poster.bandRows,
      },
    }),
    ...(parties.length > 0 && { column: { groups, rows: parties.length - groups } }),
    tile: tileOf(sheet),
  }
}

export function firstLayout(input: PosterInput): FirstLayout {
  const { areas, band, column, tile, pageWidth = POSTER_WIDTH } = input
  const left = column ? COLUMN.width + COLUMN.gap : 0
  const width = pageWidth - left
  const bandRows = band?.rows ?? (band ? bandRowsFor(band.steps, width) : 1)
  const bandBlocks = band
    ? [{ id: band.id, x: left, y: 0, width, height: bandHeight(band.lanes, bandRows) }]
    : []
  const top = bandBlocks[0] ? bandBlocks[0].height + POSTER_GAP : 0
  const { blocks, bottom } = shelves(areas, { x: left, y: top, width }, tile)
  const columnHeight = column ? COLUMN.frame + column.groups * COLUMN.group + column.rows * COLUMN.row : 0
  const height = Math.max(bottom, top, columnHeight)
  const columnBlocks = column ? [{ id: POSTER_COLUMN_ID, x: 0, y: 0, width: COLUMN.width, height }] : []
  return { width: pageWidth, height, blocks: [...bandBlocks, ...blocks, ...columnBlocks], bandRows }
}

/** Whether the steps of the journey have the width that they are read best in. */
export function bandStepRoomy(steps: number, width: number, rows: number): boolean {
  return steps > 0 && (width * rows) / steps >= ROOMY_STEP
}

const bandRowsFor = (steps: number, width: number) => (steps > 0 && !bandStepRoomy(steps, width, 1) ? 2 : 1)

const bandHeight = (lanes: number, rows: number) => rows * (BAND_ROW + LANE * Math.max(0, lanes - 1))

interface Shelves {
  readonly blocks: readonly PosterBlock[]
  readonly bottom: number
}

type Room = Pick<Rect, 'x' | 'y' | 'width'>

/** By how much the areas of a shelf may pass its width before they are made to fit. */
const CROWDED = [1, 1.1, 1.25] as const

/** Areas stand a little narrower than they like where the poster is lower for it: a shelf for one stays half empty. */
function shelves(areas: readonly AreaSize[], room: Room, tile: TileSize): Shelves {
  return CROWDED.map((crowded) => shelvesOf(areas, room, { crowded, tile })).reduce((lowest, each) =>
    each.bottom < lowest.bottom ? each : lowest,
  )
}

/** Areas side by side as on shelves: those of one are equally high, and fill its width. */
function shelvesOf(
  areas: readonly AreaSize[],
  { x, y, width }: Room,
  { crowded, tile }: { readonly crowded: number; readonly tile: TileSize },
): Shelves {
  const blocks: PosterBlock[] = []
  let top = y
  for (const { items } of inRows(areas, width * crowded, POSTER_GAP, (area) => minWidth(area, tile))) {
    const widths = sharedWidths(items, width - POSTER_GAP * (items.length - 1), tile)
    const height = Math.max(
      ...items.map((area, at) =>
        Math.max(contentHeight(area, tile), contentHeightAt(area, widths[at]!, tile)),
      ),
    )
    let left = x
    items.forEach(({ id }, at) => {
      blocks.push({ id, x: left, y: top, width: widths[at]!, height })
      left += widths[at]! + POSTER_GAP
    })
    top += height + POSTER_GAP
  }
  return { blocks, bottom: top - POSTER_GAP }
}

/** Whole widths in the proportions of the least ones; the last takes what rounding leaves. */
function sharedWidths(areas: readonly AreaSize[], room: number, tile: TileSize): readonly number[] {
  const least = areas.map((area) => Math.min(minWidth(area, tile), room))
  const total = least.reduce((sum, width) => sum + width, 0)
  const widths = least.slice(0, -1).map((width) => Math.round((width / total) * room))
  return [...widths, room - widths.reduce((sum, width) => sum + width, 0)]
}

/** Widens the page until it is no higher than a paper, and shares out the height that is then left. */
function paperLayout(input: PosterInput): FirstLayout {
  let layout = firstLayout({ ...input, pageWidth: PAPER_FROM })
  while (layout.height * PAPER_RATIO > layout.width || hasCrowdedSteps(input, layout)) {
    layout = firstLayout({ ...input, pageWidth: layout.width + PAPER_STEP })
  }

  const { width, blocks } = layout
  const isArea = ({ id }: PosterBlock) => id !== POSTER_COLUMN_ID && id !== input.band?.id
  const rows = [...new Set(blocks.filter(isArea).map(({ y }) => y))].toSorted((one, other) => one - other)
  const height = Math.round(width / PAPER_RATIO)
  if (rows.length === 0 || height <= layout.height) return layout

  const more = Math.floor((height - layout.height) / rows.length)
  return {
    ...layout,
    height,
    blocks: blocks.map((block) => {
      if (block.id === POSTER_COLUMN_ID) return { ...block, height }
      if (!isArea(block)) return block
      return { ...block, y: block.y + rows.indexOf(block.y) * more, height: block.height + more }
    }),
  }
}

/** Whether the journey asks for a wider page, which it does up to the usual width. */
function hasCrowdedSteps({ band }: PosterInput, { width, blocks, bandRows }: FirstLayout): boolean {
  if (!band?.steps || width >= POSTER_WIDTH) return false
  return !bandStepRoomy(band.steps, blocks[0]!.width, bandRows)
}
