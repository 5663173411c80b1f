import { clamp, type Point, type Size, unionRects } from '#renderer/geometry/rectangles.ts'

import { type Arrangement, arrangementOf, FREE } from './arrangement.ts'
import type { GridBoard } from './gridBoard.ts'
import { gridPlaces } from './gridPlaces.ts'
import { bestShapes, roomsToRead, type Shape } from './gridShapes.ts'
import { shelvedSeats } from './shelvedSeats.ts'
import { standingSeats } from './standingSeats.ts'

/** Fixed, so that the same board is always laid out the same. */
const SEEDS = [7, 1009, 20_011] as const
const MOST_STEPS = 12_000
const LEAST_STEPS = 1600
/** With more lines each step takes longer. */
const WORK = 1_500_000
const HOTTEST = 1000
const COLDEST = 15
/** The share of the steps that move whole groups. */
const GROUP_STEPS = 0.1
/** Sums of fractions differ a little by their order. */
const BETTER = 0.01
/** What stands on the board moves only for much more than a few bends; else two layouts as good could take turns. */
const WORTH_A_MOVE = 2000

/** So much worse than a new layout may a board stand, also with a card more, and still stay nearly as it is. */
const STOOD_WITHIN = 1.3
/** So much more may a layout cost that can be read whole. */
const READ_WITHIN = 1.1
const MOST_ROUNDS = 6

type Places = ReadonlyMap<string, Point>

/** The middle of each card; nothing where no canvas can hold the board. */
export function gridLayout(board: GridBoard): Places | undefined {
  if (board.cards.length === 0) return new Map()
  const shapes = bestShapes(board)
  if (shapes.length === 0) return undefined
  return settled(board, foundPlaces(board, shapes))
}

function foundPlaces(board: GridBoard, shapes: readonly Shape[]): Places {
  const found = shapes.flatMap((shape) =>
    SEEDS.map((seed) => ({ shape, arrangement: shuffled(board, shape, seed) })),
  )
  const fresh = cheapestToRead(board, found).arrangement
  const stood = asStanding(board)
  if (stood && stood.cost() <= fresh.cost() * STOOD_WITHIN) {
    descend(stood, WORTH_A_MOVE)
    return gridPlaces(board, stood)
  }
  descend(fresh)
  return gridPlaces(board, fresh)
}

/** The next layout begins where this one ends, and should then find nothing to move. */
function settled(board: GridBoard, found: Places): Places {
  let places = found
  for (let round = 0; round < MOST_ROUNDS; round++) {
    const cards = board.cards.map((card) => ({ ...card, at: places.get(card.id)! }))
    const arrangement = asStanding({ ...board, cards })
    if (!arrangement) break
    descend(arrangement, WORTH_A_MOVE)
    const next = gridPlaces({ ...board, cards }, arrangement)
    if (isSame(places, next)) break
    places = next
  }
  return places
}

/** The cards where they stand, and what was added where it stands best beside them. */
function asStanding(board: GridBoard): Arrangement | undefined {
  const standing = standingSeats(board)
  if (!standing) return undefined
  const arrangement = arrangementOf(board, standing)
  for (const card of standing.newcomers) seatBest(arrangement, card)
  return arrangement
}

/** Moves a card to the best free cell of its block. */
function seatBest({ cells, swap, undo }: Arrangement, card: number): void {
  const block = cells.findIndex((held) => held.includes(card))
  const held = cells[block]!
  for (let cell = 0; cell < held.length; cell++) {
    if (held[cell] === FREE && swap(block, held.indexOf(card), cell) > -BETTER) undo()
  }
}

/** Much may get worse at first and nothing at the end. */
function shuffled(board: GridBoard, shape: Shape, seed: number): Arrangement {
  const arrangement = arrangementOf(board, shelvedSeats(shape))
  const random = randomFrom(seed)
  const below = (most: number) => Math.floor(random() * most)
  const { order, cells } = arrangement
  const steps = clamp(Math.round(WORK / board.lines.length), LEAST_STEPS, MOST_STEPS)
  const choices = cells.flatMap((held, block) =>
    held.length > 1 ? held.map((_, cell) => ({ block, cell })) : [],
  )
  for (let step = 0; step < steps; step++) {
    const heat = HOTTEST * (COLDEST / HOTTEST) ** (step / steps)
    const isAllowed = (added: number) => added <= 0 || random() < Math.exp(-added / heat)
    if (order.length > 1 && random() < GROUP_STEPS) {
      const [one, other] = [below(order.length), below(order.length)]
      if (one !== other && !isAllowed(arrangement.swapBlocks(one, other))) arrangement.undo()
      continue
    }
    const choice = choices[below(choices.length)]
    if (!choice) continue
    const { block, cell } = choice
    const other = below(cells[block]!.length)
    if (cells[block]![cell] === cells[block]![other]) continue
    if (!isAllowed(arrangement.swap(block, cell, other))) arrangement.undo()
  }
  return arrangement
}

/** Exchanges cards and groups until nothing gets better. */
function descend(arrangement: Arrangement, least = BETTER): void {
  const { order, cells } = arrangement
  let isBetter = true
  while (isBetter) {
    isBetter = false
    cells.forEach((held, block) => {
      for (let one = 0; one < held.length; one++) {
        for (let other = one + 1; other < held.length; other++) {
          if (held[one] === held[other]) continue
          if (arrangement.swap(block, one, other) < -least) isBetter = true
          else arrangement.undo()
        }
      }
    })
    for (let one = 0; one < order.length; one++) {
      for (let other = one + 1; other < order.length; other++) {
        if (arrangement.swapBlocks(one, other) < -least) isBetter = true
        else arrangement.undo()
      }
    }
  }
}

interface Found {
  readonly shape: Shape
  readonly arrangement: Arrangement
}

/** What a window can show whole is worth a few more bends, best a small one. */
function cheapestToRead(board: GridBoard, found: readonly Found[]): Found {
  const costOf = ({ arrangement }: Found) => arrangement.cost()
  const inOrder = found.toSorted((a, b) => costOf(a) - costOf(b))
  const sizes = new Map(found.map((each) => [each, sizeOfPlaces(board, gridPlaces(board, each.arrangement))]))
  const { laptop, screen } = roomsToRead(board)
  const readable = [laptop, screen].map((room) =>
    inOrder.find((each) => sizes.get(each)!.width <= room.width && sizes.get(each)!.height <= room.height),
  )
  const most = costOf(inOrder[0]!) * READ_WITHIN
  return readable.find((each) => each && costOf(each) <= most) ?? inOrder[0]!
}

function sizeOfPlaces({ cards }: GridBoard, places: Places): Size {
  const rects = cards.map(({ id, width, height }) => {
    const { x, y } = places.get(id)!
    return { x: x - width / 2, y: y - height / 2, width, height }
  })
  return unionRects(rects)!
}

function isSame(one: Places, other: Places): boolean {
  return [...one].every(
    ([id, { x, y }]) => Math.abs(other.get(id)!.x - x) + Math.abs(other.get(id)!.y - y) < 1,
  )
}

function randomFrom(seed: number): () => number {
  let state = seed
  return () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296
  }
}
