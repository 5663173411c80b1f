import type { DiagramDefinition, Poster } from '../../kinds/diagram.ts'
import { chosenSpan } from '../areaColumns.ts'
import type { CapabilityRow, SheetArea } from '../readSheet.ts'

/*
 * How large the areas of a poster are, in poster units: pixels of a page at 96 to the inch. The layout reckons with
 * these sizes and the page draws by them, so that what is laid out fits.
 */

export type TileSize = NonNullable<Poster['tile']>

/** A tile is at least `minWidth` wide; a block that is laid out afresh leaves `width` for each. */
export const POSTER_TILES = {
  s: { width: 92, minWidth: 80, height: 40 },
  m: { width: 110, minWidth: 98, height: 46 },
  l: { width: 128, minWidth: 116, height: 54 },
} as const satisfies Record<TileSize, object>

/** What a sheet says may come from a newer version. */
export function tileOf({ poster }: Pick<DiagramDefinition, 'poster'>): TileSize {
  const tile = poster?.tile ?? 'm'
  return Object.hasOwn(POSTER_TILES, tile) ? tile : 'm'
}

/** Between tiles, and between the boxes in an area. */
export const TILE_GAP = 6

const AREA_FRAME = 46
/** The line under the name, which says the domain or the scope that defines the area. */
const AREA_LINE = 16
const AREA_PADDING = 16
const AREA_BORDER = 2
const GROUPING_HEAD = 18
const GROUPING_FRAME = 7
const GROUPING_PADDING = 12

export interface PosterTile {
  readonly capability: CapabilityRow
  /** How many capabilities below it are folded into it. */
  readonly inside: number
}

export function posterTiles(capabilities: readonly CapabilityRow[]): readonly PosterTile[] {
  const tiles: PosterTile[] = []
  for (const capability of capabilities) {
    const last = tiles.at(-1)
    if (last && capability.depth > 1) tiles.splice(-1, 1, { ...last, inside: last.inside + 1 })
    else tiles.push({ capability, inside: 0 })
  }
  return tiles
}

/** The functions that have a tile of their own on a poster. */
export function tilesOn(areas: readonly SheetArea[]): readonly string[] {
  const lists = areas.flatMap(({ groupings, capabilities }) => [
    ...groupings.map((grouping) => grouping.capabilities),
    capabilities,
  ])
  return lists.flatMap(posterTiles).map(({ capability }) => capability.element.id)
}

/** An area by how many tiles it shows. */
export interface AreaSize {
  readonly id: string
  readonly groupings: readonly number[]
  readonly loose: number
  /** The columns that a person gave to the loose tiles. */
  readonly span?: number | undefined
  readonly line: boolean
}

export function sizeOf(
  { element, domain, groupings, capabilities }: SheetArea,
  spans: DiagramDefinition['areaSpans'],
): AreaSize {
  return {
    id: element.id,
    groupings: groupings.map((grouping) => posterTiles(grouping.capabilities).length),
    loose: capabilities.length,
    span: chosenSpan(spans, element.id),
    line: domain !== undefined || element.ref !== undefined,
  }
}

/** The columns in which a box of tiles stands when nobody chose them. */
function tileColumns(tiles: number): number {
  return Math.max(1, Math.ceil(Math.sqrt(tiles * 1.6)))
}

/** The width at which a box begins, before it takes its share of what its row has left. */
export function boxWidth(columns: number, tile: TileSize): number {
  return columns * (POSTER_TILES[tile].minWidth + TILE_GAP) + TILE_GAP
}

/** How many columns of tiles flow into a width. */
function flowColumns(width: number, tile: TileSize): number {
  return Math.max(1, Math.floor((width + TILE_GAP) / (POSTER_TILES[tile].minWidth + TILE_GAP)))
}

function tilesHeight(tiles: number, columns: number, tile: TileSize): number {
  return Math.ceil(tiles / columns) * (POSTER_TILES[tile].height + TILE_GAP) - TILE_GAP
}

interface Box {
  readonly tiles: number
  readonly columns: number
  readonly isGrouping: boolean
}

/** An area without any capability has room for a first one. */
function boxesOf({ groupings, loose, span }: AreaSize): readonly Box[] {
  const boxes = groupings.map((count) => {
    const tiles = Math.max(1, count)
    return { tiles, columns: tileColumns(tiles), isGrouping: true }
  })
  if (loose === 0 && boxes.length > 0) return boxes
  const tiles = Math.max(1, loose)
  return [...boxes, { tiles, columns: span ?? tileColumns(tiles), isGrouping: false }]
}

const frameHeight = ({ line }: AreaSize) => AREA_FRAME + (line ? AREA_LINE : 0)

const boxFrame = ({ isGrouping }: Box) => (isGrouping ? GROUPING_HEAD + GROUPING_FRAME : 0)

function boxHeight(box: Box, columns: number, tile: TileSize): number {
  return tilesHeight(box.tiles, columns, tile) + boxFrame(box)
}

/** The height of an area whose boxes stand side by side, each in its own columns. */
export function contentHeight(area: AreaSize, tile: TileSize): number {
  return frameHeight(area) + Math.max(...boxesOf(area).map((box) => boxHeight(box, box.columns, tile)))
}

/** The width that such an area takes. */
export function minWidth(area: AreaSize, tile: TileSize): number {
  const step = POSTER_TILES[tile].width + TILE_GAP
  const widths = boxesOf(area).map(
    ({ columns, isGrouping }) => columns * step + (isGrouping ? GROUPING_PADDING : 0),
  )
  const content = widths.reduce((sum, width) => sum + width + TILE_GAP, -TILE_GAP)
  return AREA_PADDING + content - (area.groupings.length === 0 ? TILE_GAP : 0)
}

/** The height that an area needs at a width, where its boxes flow into rows and its tiles into columns. */
export function contentHeightAt(area: AreaSize, width: number, tile: TileSize): number {
  const rows = boxRows(area, width, tile)
  return frameHeight(area) + rows.reduce((sum, { height }) => sum + height + TILE_GAP, -TILE_GAP)
}

/** A box of tiles in an area that was given its place. */
export interface TileBox {
  /** By these it begins, and takes its share of what its row has left. */
  readonly columns: number
  /** How many tiles have room beside and under one another. */
  readonly across: number
  readonly down: number
}

/** The boxes of an area: each grouping, then what lies loose. Where the area is higher than it needs, all rows grow alike. */
export function tileBoxes(
  area: AreaSize,
  { width, height }: { readonly width: number; readonly height: number },
  tile: TileSize,
): readonly TileBox[] {
  const rows = boxRows(area, width, tile)
  const spare = Math.max(0, height - contentHeightAt(area, width, tile)) / rows.length
  return rows.flatMap((row) =>
    row.boxes.map(({ box, across }) => {
      const room = row.height + spare - boxFrame(box) + TILE_GAP
      const down = Math.floor(room / (POSTER_TILES[tile].height + TILE_GAP))
      return { columns: box.columns, across, down }
    }),
  )
}

interface BoxRow {
  readonly boxes: readonly { readonly box: Box; readonly across: number }[]
  readonly height: number
}

function boxRows(area: AreaSize, width: number, tile: TileSize): readonly BoxRow[] {
  const inner = width - AREA_BORDER - AREA_PADDING
  const boxes = boxesOf(area)
  const rowOf = (sized: BoxRow['boxes']): BoxRow => ({
    boxes: sized,
    height: Math.max(...sized.map(({ box, across }) => boxHeight(box, across, tile))),
  })
  if (area.groupings.length === 0) return [rowOf([{ box: boxes[0]!, across: flowColumns(inner, tile) }])]

  const rows = inRows(boxes, inner, TILE_GAP, ({ columns }) => boxWidth(columns, tile))
  return rows.map(({ items, used }) => {
    const spare = Math.max(0, inner - used)
    const weight = items.reduce((sum, { columns }) => sum + columns, 0)
    return rowOf(
      items.map((box) => {
        const share = Math.min(inner, boxWidth(box.columns, tile) + (spare * box.columns) / weight)
        return { box, across: flowColumns(box.isGrouping ? share - GROUPING_PADDING : share, tile) }
      }),
    )
  })
}

export interface FilledRow<Item> {
  readonly items: readonly Item[]
  /** The width that they take, with the gaps between them. */
  readonly used: number
}

/** Fills rows from left to right. What is wider than a row has one to itself. */
export function inRows<Item>(
  items: readonly Item[],
  width: number,
  gap: number,
  widthOf: (item: Item) => number,
): readonly FilledRow<Item>[] {
  const rows: FilledRow<Item>[] = []
  for (const item of items) {
    const row = rows.at(-1)
    const used = row && row.used + gap + widthOf(item)
    if (used !== undefined && used <= width) rows.splice(-1, 1, { items: [...row!.items, item], used })
    else rows.push({ items: [item], used: widthOf(item) })
  }
  return rows
}
