import { clamp, type Point, type Rect, rectCenter } from '#renderer/geometry/rectangles.ts'
import { NORMALS, type Side, sidesWithoutDetour } from '#renderer/geometry/sides.ts'

import { type Arrangement, arrangementOf } from './arrangement.ts'
import type { GridBoard } from './gridBoard.ts'
import { gridPlaces } from './gridPlaces.ts'
import { bestShapes, type Shape } from './gridShapes.ts'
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

/** A board that stands well stays nearly as it is, though another layout would be a little better. */
const STAYS_WITHIN = 1.15
const STOOD_WITHIN = 1.3
const MOST_ROUNDS = 6
const FAR = 100_000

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

  const places = settled(board, shapes, foundPlaces(board, shapes))
  // Without a side that is let go there may be a far better layout, which the next tidy would find.
  const next = standingAt(board, places)
  return fixedSides(next) < fixedSides(board) ? gridLayout(next) : places
}

function foundPlaces(board: GridBoard, shapes: readonly Shape[]): Places {
  const first = cheapest(shapes.map((shape) => shuffled(board, shape, SEEDS[0])))
  const fresh = cheapest([first, shuffled(board, first.shape, SEEDS[1])])
  const most = fresh.arrangement.cost() * STAYS_WITHIN
  const stood = startFromStanding(board, shapes)
  const began = stood.arrangement.cost()
  if (began <= most * STOOD_WITHIN) {
    descend(stood.arrangement)
    const cost = stood.arrangement.cost()
    if (cost <= most && began <= cost * STOOD_WITHIN) return placesOf(board, stood)
  }
  descend(fresh.arrangement)
  return placesOf(board, fresh)
}

function fixedSides({ lines }: GridBoard): number {
  return lines.reduce(
    (sum, { sourceSide, targetSide }) => sum + Number(!!sourceSide) + Number(!!targetSide),
    0,
  )
}

/** The next layout begins where this one ends, and should then find nothing to move. */
function settled(board: GridBoard, shapes: readonly Shape[], found: Places): Places {
  let places = found
  for (let round = 0; round < MOST_ROUNDS; round++) {
    const stands = standingAt(board, places)
    const found = startFromStanding(stands, shapes)
    descend(found.arrangement)
    const next = placesOf(stands, found)
    if (isSame(places, next)) break
    places = next
  }
  return places
}

/** The board as the next layout will find it, without the sides that this one lets go. */
function standingAt(board: GridBoard, places: Places): GridBoard {
  const cards = board.cards.map((card) => ({ ...card, at: places.get(card.id)! }))
  const rects = new Map(
    cards.map(({ id, at, width, height }) => [
      id,
      { x: at.x - width / 2, y: at.y - height / 2, width, height },
    ]),
  )
  const sideOf = new Map(board.beside.map(({ id, side }) => [id, side]))
  const lines = board.lines.map(({ sourceSide, targetSide, ...line }) => {
    const rectOf = (id: string, otherId: string) =>
      rects.get(id) ?? outside(sideOf.get(id)!, rects.get(otherId))
    const [source, target] = [rectOf(line.source, line.target), rectOf(line.target, line.source)]
    const sides = { ...(sourceSide && { sourceSide }), ...(targetSide && { targetSide }) }
    return { ...line, ...sidesWithoutDetour(sides, source, target) }
  })
  return { ...board, cards, lines }
}

/** Beyond the grid on that side, level with the other card. */
function outside(side: Side, level: Rect = { x: 0, y: 0, width: 0, height: 0 }): Rect {
  const { x, y } = rectCenter(level)
  return { x: x + NORMALS[side].x * FAR, y: y + NORMALS[side].y * FAR, width: 0, height: 0 }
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
  return gridPlaces(board, arrangement, shape.rows)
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
function descend(arrangement: Arrangement): void {
  const { order, cells } = arrangement
  let isBetter = true
  while (isBetter) {
    isBetter = false
    cells.forEach((held, block) => {
      for (let one = 0; one < held.length; one++) {
        for (let other = one + 1; other < held.length; other++) {
          if (held[one] === held[other]) continue
          if (arrangement.swap(block, one, other) < -BETTER) isBetter = true
          else arrangement.undo()
        }
      }
    })
    for (let one = 0; one < order.length; one++) {
      for (let other = one + 1; other < order.length; other++) {
        if (arrangement.swapBlocks(one, other) < -BETTER) isBetter = true
        else arrangement.undo()
      }
    }
  }
}

function cheapest(found: readonly Found[]): Found {
  return found.reduce((best, each) => (each.arrangement.cost() < best.arrangement.cost() ? each : best))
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
