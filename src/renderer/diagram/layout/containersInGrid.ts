import { expandRect, type Rect, unionRects } from '#renderer/geometry/rectangles.ts'
import type { Side } from '#renderer/geometry/sides.ts'
import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'

import { besideBoundary } from './besideBoundary.ts'
import type { GridLine } from './grid/gridBoard.ts'
import { layoutGrid } from './grid/layoutGrid.ts'
import { cardInMiddle, flowOf, gridCard, gridLines } from './gridInputs.ts'
import { DENSITY_SPACING } from './layoutSettings.ts'
import { cardRect, type TidyCard } from './tidyCards.ts'

/** Between the boundary and its containers, as it is drawn. */
const BOUNDARY_PADDING = 56
const EMPTY_BOUNDARY: Rect = { x: 0, y: 0, width: 620, height: 400 }

/** The board of an application, as it is to be tidied. */
export interface ContainerBoard {
  readonly subject: string | undefined
  /** The containers of the application; without one all cards. */
  readonly inside: readonly TidyCard[]
  readonly around: readonly TidyCard[]
  readonly boundary: Rect
  readonly lines: readonly Relation[]
  readonly options: TidyOptions
}

export interface LaidOutContainers {
  readonly cards: readonly TidyCard[]
  readonly boundary: Rect
}

/** The containers in a grid; what sends to them stands before it, what receives from them behind it. */
export async function containersInGrid(board: ContainerBoard): Promise<LaidOutContainers> {
  const { inside, around, subject, options } = board
  const isUpright = options.direction === 'vertical'
  const [before, behind]: [Side, Side] = isUpright ? ['top', 'bottom'] : ['left', 'right']
  // A line of the application as a whole ends at its boundary.
  const whole = subject === undefined ? [] : [{ placement: { id: subject } }]
  const lines = gridLines(board.lines, [...inside, ...around, ...whole], true)
  const beside = around.map(({ placement: { id }, size }) => ({
    id,
    ...size,
    side: sends(id, lines) ? before : behind,
  }))
  const spacing = DENSITY_SPACING[options.density]
  const grid = (await layoutGrid({
    cards: inside.map(gridCard),
    beside,
    lines: lines.filter(({ source, target }) => source !== subject && target !== subject),
    spacing,
    flow: flowOf(options),
    around: isUpright ? { width: 0, height: 500 } : { width: 700, height: 0 },
    room: { width: Infinity, height: Infinity },
  }))!
  const held = unionRects(inside.map((card) => cardRect(cardInMiddle(card, grid.get(card.placement.id)!))))
  const needed = held && expandRect(held, BOUNDARY_PADDING)
  const boundary = options.pinGroups ? keptBoundary(board.boundary, needed) : (needed ?? EMPTY_BOUNDARY)
  const ground = { boundary, inside: grid, beside, lines, spacing }
  const places = new Map([...grid, ...besideBoundary(ground, before), ...besideBoundary(ground, behind)])
  // The boundary stays where it is, so that the board doesn't jump.
  const [dx, dy] = [board.boundary.x - boundary.x, board.boundary.y - boundary.y]
  return {
    boundary: { ...boundary, x: board.boundary.x, y: board.boundary.y },
    cards: [...inside, ...around].map((card) => {
      const { x, y } = places.get(card.placement.id)!
      return cardInMiddle(card, { x: x + dx, y: y + dy })
    }),
  }
}

/** It only grows, where the containers need more room. */
function keptBoundary(stands: Rect, needed: Rect = stands): Rect {
  const [width, height] = [Math.max(stands.width, needed.width), Math.max(stands.height, needed.height)]
  return { ...needed, width, height }
}

function sends(id: string, lines: readonly GridLine[]): boolean {
  const sent = lines.filter(({ source }) => source === id).length
  const received = lines.filter(({ target }) => target === id).length
  return sent >= received
}
