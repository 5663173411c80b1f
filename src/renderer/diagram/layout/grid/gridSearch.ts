import { clamp, type Point } from '#renderer/geometry/rectangles.ts'

import { MOST_SCALE } from '../../routing/labelSpots.ts'
import { type Arrangement, arrangementOf } from './arrangement.ts'
import type { GridBoard } from './gridBoard.ts'
import { gridPlaces } from './gridPlaces.ts'
import { bestShapes, roomierShapes, scaleOfPlaces, type Shape } from './gridShapes.ts'
import { seatsAsStanding, seatsInOrder } from './startingSeats.ts'

/** Fixed, so that the same board is always laid out the same. */
const SEEDS = [7, 1009] as const
const MOST_STEPS = 8000
const LEAST_STEPS = 800
/** With more lines each step takes longer. */
const WORK = 200_000
const HOTTEST = 500
const COLDEST = 5
/** The share of the steps that move whole groups. */
const GROUP_STEPS = 0.1
/** Sums of fractions differ a little by their order. */
const BETTER = 0.01
/** What stands on the board moves only for more than a few bends; else two layouts as good could take turns. */
const WORTH_A_MOVE = 250

/** A board that stands well stays nearly as it is, also with a card more, though another layout would be better. */
const STOOD_WITHIN = 1.3
/** So much more may a layout cost that can be read whole. */
const READ_WITHIN = 1.15
const MOST_ROUNDS = 6

type Places = ReadonlyMap<string, Point>

interface Found {
  readonly shape: Shape
  readonly arrangement: Arrangement
}

/** The middle of each card; nothing where no canvas can hold the board. */
export function gridLayout(board: GridBoard): Places | undefined {
  if (board.cards.length === 0) return new Map()
  const shapes = bestShapes(board)
  if (shapes.length === 0) return undefined

  const roomier = roomierShapes(board, shapes)
  return settled(board, roomier, foundPlaces(board, shapes, roomier))
}

function foundPlaces(board: GridBoard, shapes: readonly Shape[], roomier: readonly Shape[]): Places {
  const first = cheapestToRead(
    board,
    shapes.map((shape) => shuffled(board, shape, SEEDS[0])),
  )
  const fresh = cheapest([first, shuffled(board, first.shape, SEEDS[1])])
  const stood = startFromStanding(board, roomier)
  const standsWell = stood.arrangement.cost() <= fresh.arrangement.cost() * STOOD_WITHIN
  const found = standsWell ? stood : fresh
  descend(found.arrangement, standsWell ? WORTH_A_MOVE : BETTER)
  return placesOf(board, found)
}

/** The next layout begins where this one ends, and should then find nothing to move. */
function settled(board: GridBoard, shapes: readonly Shape[], found: Places): Places {
  let places = found
  for (let round = 0; round < MOST_ROUNDS; round++) {
    const cards = board.cards.map((card) => ({ ...card, at: places.get(card.id)! }))
    const stands = { ...board, cards }
    const found = startFromStanding(stands, shapes)
    descend(found.arrangement, WORTH_A_MOVE)
    const next = placesOf(stands, found)
    if (isSame(places, next)) break
    places = next
  }
  return places
}

/** The cards where they stand, in the shape that moves them least. */
function startFromStanding(board: GridBoard, shapes: readonly Shape[]): Found {
  const starts = shapes.map((shape) => {
    const arrangement = arrangementOf(board, shape, seatsAsStanding(board, shape))
    return { arrangement, shape, moved: distance(board, placesOf(board, { arrangement, shape })) }
  })
  return starts.reduce((best, each) => (each.moved < best.moved ? each : best))
}

function placesOf(board: GridBoard, { arrangement, shape }: Found): Places {
  return gridPlaces(board, arrangement, shape)
}

/** Much may get worse at first and nothing at the end. */
function shuffled(board: GridBoard, shape: Shape, seed: number): Found {
  const arrangement = arrangementOf(board, shape, seatsInOrder(shape))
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
  return { shape, arrangement }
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

function cheapest(found: readonly Found[]): Found {
  return found.reduce((best, each) => (each.arrangement.cost() < best.arrangement.cost() ? each : best))
}

/** What can be read whole is worth a few more bends; labels may have made the others larger than their shape. */
function cheapestToRead(board: GridBoard, found: readonly Found[]): Found {
  const best = cheapest(found)
  const read = found.filter((each) => scaleOfPlaces(board, [...placesOf(board, each).values()]) <= MOST_SCALE)
  if (board.proportion !== undefined || read.length === 0) return best
  const next = cheapest(read)
  return next.arrangement.cost() <= best.arrangement.cost() * READ_WITHIN ? next : best
}

/** How far the cards move, beside what all of them move. */
function distance({ cards }: GridBoard, places: Places): number {
  const moves = cards.map(({ id, at }) => ({ x: places.get(id)!.x - at.x, y: places.get(id)!.y - at.y }))
  const middle = (axis: 'x' | 'y') =>
    moves.map((move) => move[axis]).toSorted((a, b) => a - b)[moves.length >> 1]!
  const [x, y] = [middle('x'), middle('y')]
  return moves.reduce((sum, move) => sum + Math.abs(move.x - x) + Math.abs(move.y - y), 0)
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
