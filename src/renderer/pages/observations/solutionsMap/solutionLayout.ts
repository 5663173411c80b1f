/*
 * Turns a solution graph into pixels: a box for each node, a heading place for each lane and the
 * size of the whole picture. The lane and row steps that go to `placeGraph` also serve the
 * headings and the edges, so both stay aligned with the cards. `wayBetween` draws an edge later
 * from the finished boxes.
 */
import type { Point, Rect, Size } from '#renderer/geometry/rectangles.ts'

import { placeGraph } from '../analysis/analysisGraph.ts'
import { PICTURE_SIZE } from '../analysis/pictureLayout.ts'
import type { SolutionEdge, SolutionGraph, SolutionLane, SolutionNode } from './solutionGraph.ts'

const { width: WIDEST, height: HEIGHT } = PICTURE_SIZE.large
/** From one lane to the next, and from one row to the next. */
const LANE = WIDEST + 96
const ROW = HEIGHT + 12
const TOP = 44
const BOTTOM = 16

/** The wider a card, the more a solution brings. */
const WIDTH = { small: 196, medium: 212, large: WIDEST } as const

export interface SolutionLayout extends Size {
  readonly cards: readonly { readonly node: SolutionNode; readonly box: Rect }[]
  readonly lanes: readonly (Point & {
    readonly kind: SolutionLane
    readonly lane: number
    /** What its name may take. */
    readonly width: number
  })[]
}

export function solutionLayout(graph: SolutionGraph): SolutionLayout {
  const places = placeGraph(graph, { laneWidth: LANE, rowHeight: ROW, top: TOP, left: 0 })
  const cards = graph.nodes.map((node, at) => {
    // A place is the middle of a card, at the same index as its node, so narrow cards stay centred
    // in their lane.
    const { x, y } = places[at]!
    const width = widthOf(node)
    return { node, box: { x: x - width / 2, y: y - HEIGHT / 2, width, height: HEIGHT } }
  })
  // An edge may pass through a row below the last card, so its row counts towards the height too.
  // Without rows the picture still keeps room for one.
  const rows = [...graph.nodes.map(({ row }) => row), ...graph.edges.map(({ past }) => past?.row ?? 0)]
  return {
    cards,
    lanes: graph.lanes.map((kind, lane) => ({
      kind,
      lane,
      x: lane * LANE + (LANE - WIDEST) / 2,
      y: TOP - 12,
      width: LANE - 16,
    })),
    width: graph.lanes.length * LANE,
    height: TOP + (1 + Math.max(0, ...rows)) * ROW + BOTTOM,
  }
}

function widthOf(node: SolutionNode): number {
  if (node.kind !== 'solution' && node.kind !== 'trail') return WIDEST
  return WIDTH[node.solution.benefit ?? 'small']
}

/** From the right edge of one card to the left edge of the next, bent in the middle between them. */
export function wayBetween(from: Rect, to: Rect, past?: SolutionEdge['past']): string {
  const start = { x: from.x + from.width, y: from.y + from.height / 2 }
  const end = { x: to.x, y: to.y + to.height / 2 }
  if (!past) return `M${start.x} ${start.y}${bend(start, end)}`

  // A long edge crosses the lane at `past` level, in the middle of its row and over the full width
  // of the widest card.
  const left = { x: past.lane * LANE + (LANE - WIDEST) / 2, y: TOP + (past.row + 0.5) * ROW }
  const right = { ...left, x: left.x + WIDEST }
  return `M${start.x} ${start.y}${bend(start, left)}H${right.x}${bend(right, end)}`
}

/**
 * Both handles sit at the middle x, so the curve leaves and arrives level: (0,0) to (100,40) gives
 * `C50 0 50 40 100 40`. The pen must already stand at `from`.
 */
function bend(from: Point, to: Point): string {
  const middle = (from.x + to.x) / 2
  return `C${middle} ${from.y} ${middle} ${to.y} ${to.x} ${to.y}`
}
