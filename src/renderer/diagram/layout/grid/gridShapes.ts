import type { Size } from '#renderer/geometry/rectangles.ts'

import { MOST_SCALE } from '../../routing/labelSpots.ts'
import { type GridBoard, GROUP_PAD } from './gridBoard.ts'

/** The cells of a group, or of the cards in none. */
export interface Block {
  readonly group: string | undefined
  /** Indexes of its cards on the board. */
  readonly cards: readonly number[]
  readonly columns: number
}

/** Groups stand side by side on shelves, and all are as many rows high. */
export interface Shape {
  readonly rows: number
  readonly columns: number
  readonly shelves: number
  readonly blocks: readonly Block[]
  /** How many times the board is larger than a screen, or wider or higher than was asked. */
  readonly scale: number
}

/** What windows of two usual sizes leave for a board. */
const LAPTOP = { width: 1408, height: 708 }
const SCREEN = { width: 1888, height: 888 }
/** The largest boards that these show whole. */
export const READABLE_SIZES = [LAPTOP, SCREEN].map(({ width, height }) => ({
  width: Math.floor(width * MOST_SCALE),
  height: Math.floor(height * MOST_SCALE),
}))
const AROUND_LABEL = 40
const MOST_ROWS = 12
const MOST_SHAPES = 3
const WORST_SHARE = 1.25
/** Cards without a group have cells to choose from. */
const LOOSE_CELLS = 1.25
const FEWER_LOOSE_CELLS = [1.15, 1.05, 1]

/** From the middle of a card to that of its neighbour; two groups fit side by side between them. */
export function pitchOf({ cards, spacing }: GridBoard): Size {
  const mean = (length: keyof Size) =>
    cards.reduce((sum, card) => sum + card[length], 0) / Math.max(1, cards.length)
  return { width: mean('width') + columnGap(spacing), height: mean('height') + rowGap(spacing) }
}

export function columnGap(spacing: number): number {
  return spacing + 2 * GROUP_PAD.side
}

export function rowGap(spacing: number): number {
  return spacing + 16
}

/** How far apart a label holds the cards between which it stands: some of its line shows beside it, with the head. */
export function roomForLabel(length: number, scale = MOST_SCALE): number {
  return Math.ceil(length * scale) + AROUND_LABEL
}

/** More between two shelves than between two rows. */
export const SHELF_GAP = GROUP_PAD.top + GROUP_PAD.bottom

/**
 * The shapes in which the board can be read largest, and one in which a small window shows it whole; none where no canvas
 * can hold it. Lines that are to run down may need one that is higher than wide.
 */
export function bestShapes(board: GridBoard): readonly Shape[] {
  const shapes = allShapes(board, LOOSE_CELLS)
  const largest = shapes
    .filter(({ rows }, i) => shapes.findIndex((shape) => shape.rows === rows) === i)
    .slice(0, MOST_SHAPES)
    .filter(({ scale }) => scale <= shapes[0]!.scale * WORST_SHARE)
  const upright = board.flow.isAsked && board.flow.axis === 'y' ? shapes.find(isUpright) : undefined
  const best = [...largest]
  for (const shape of [upright, shapeInSmallWindow(board)]) {
    const isNew = best.every(({ rows, columns }) => rows !== shape?.rows || columns !== shape.columns)
    if (shape && isNew) best.push(shape)
  }
  return best
}

/** Cards in no group have fewer cells to choose from where the board is only then shown whole. */
function shapeInSmallWindow(board: GridBoard): Shape | undefined {
  const { laptop } = roomsToRead(board)
  const pitch = pitchOf(board)
  const isShown = ({ rows, columns, shelves }: Shape) =>
    columns * pitch.width - columnGap(board.spacing) <= laptop.width &&
    shelves * (rows * pitch.height + SHELF_GAP) - SHELF_GAP - rowGap(board.spacing) <= laptop.height
  for (const looseCells of [LOOSE_CELLS, ...FEWER_LOOSE_CELLS]) {
    const shape = allShapes(board, looseCells).find(isShown)
    if (shape) return shape
  }
  return undefined
}

function allShapes(board: GridBoard, looseCells: number): readonly Shape[] {
  return Array.from({ length: MOST_ROWS }, (_, i) => shapesWith(board, i + 1, looseCells))
    .flat()
    .toSorted((a, b) => a.scale - b.scale)
}

function isUpright({ rows, shelves, columns }: Shape): boolean {
  return rows * shelves > columns
}

function shapesWith(board: GridBoard, rows: number, looseCells: number): readonly Shape[] {
  const blocks = blocksOf(board, rows, looseCells)
  const widest = Math.max(...blocks.map(({ columns }) => columns))
  const all = blocks.reduce((sum, { columns }) => sum + columns, 0)
  if (rows > 1 && blocks.every(({ cards }) => cards.length < rows)) return []
  const pitch = pitchOf(board)
  return Array.from({ length: all - widest + 1 }, (_, i) => widest + i).flatMap((columns) => {
    const shelves = shelvesOf(blocks, columns).length
    const width = columns * pitch.width
    const height = shelves * (rows * pitch.height + SHELF_GAP)
    if (width > board.room.width || height > board.room.height) return []
    return [{ rows, columns, shelves, blocks, scale: scaleOf(board, { width, height }) }]
  })
}

export function scaleOf({ around, proportion }: GridBoard, { width, height }: Size): number {
  if (proportion !== undefined) {
    const share = (width + around.width) / (height + around.height) / proportion
    return Math.max(share, 1 / share)
  }
  return Math.max((width + around.width) / SCREEN.width, (height + around.height) / SCREEN.height)
}

/** The most that the cards can take where a window of either size is to show the whole board. */
export function roomsToRead(board: GridBoard): { readonly laptop: Size; readonly screen: Size } {
  const { cards, around, leastAround = around, proportion } = board
  const hasGroups = cards.some(({ group }) => group !== undefined)
  const roomIn = ({ width, height }: Size) =>
    proportion === undefined
      ? {
          width: width * MOST_SCALE - leastAround.width - (hasGroups ? 2 * GROUP_PAD.side : 0),
          height: height * MOST_SCALE - leastAround.height - (hasGroups ? SHELF_GAP : 0),
        }
      : { width: 0, height: 0 }
  return { laptop: roomIn(LAPTOP), screen: roomIn(SCREEN) }
}

function blocksOf({ cards }: GridBoard, rows: number, looseCells: number): Block[] {
  return [...new Set(cards.map(({ group }) => group))].map((group) => {
    const held = [...cards.keys()].filter((i) => cards[i]!.group === group)
    const cells = held.length * (group === undefined ? looseCells : 1)
    return { group, cards: held, columns: Math.ceil(cells / rows) }
  })
}

/** The blocks on as few shelves as they need, the widest first. */
export function shelvesOf(blocks: readonly Block[], columns: number): readonly (readonly Block[])[] {
  const shelves: Block[][] = []
  const widthOf = (shelf: readonly Block[]) => shelf.reduce((sum, block) => sum + block.columns, 0)
  for (const block of blocks.toSorted((a, b) => b.columns - a.columns)) {
    const open = shelves.find((shelf) => widthOf(shelf) + block.columns <= columns)
    if (open) open.push(block)
    else shelves.push([block])
  }
  return shelves
}
