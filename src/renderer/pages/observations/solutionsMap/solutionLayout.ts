import type { Point, Rect, Size } from '#renderer/geometry/rectangles.ts'

import { placeGraph } from '../analysis/analysisGraph.ts'
import { PICTURE_SIZE } from '../analysis/pictureLayout.ts'
import type { SolutionGraph, SolutionLane, SolutionNode } from './solutionGraph.ts'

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
  readonly lanes: readonly (Point & { readonly kind: SolutionLane; readonly lane: number })[]
}

export function solutionLayout(graph: SolutionGraph): SolutionLayout {
  const places = placeGraph(graph, { laneWidth: LANE, rowHeight: ROW, top: TOP, left: 0 })
  const cards = graph.nodes.map((node, at) => {
    const { x, y } = places[at]!
    const width = widthOf(node)
    return { node, box: { x: x - width / 2, y: y - HEIGHT / 2, width, height: HEIGHT } }
  })
  const lowest = Math.max(TOP + ROW, ...cards.map(({ box }) => box.y + HEIGHT))
  return {
    cards,
    lanes: graph.lanes.map((kind, lane) => ({
      kind,
      lane,
      x: lane * LANE + (LANE - WIDEST) / 2,
      y: TOP - 12,
    })),
    width: graph.lanes.length * LANE,
    height: lowest + BOTTOM,
  }
}

function widthOf(node: SolutionNode): number {
  if (node.kind !== 'solution' && node.kind !== 'trail') return WIDEST
  return WIDTH[node.solution.benefit ?? 'small']
}

/** From the right edge of one card to the left edge of the next, bent in the middle between them. */
export function wayBetween(from: Rect, to: Rect): string {
  const [x1, y1] = [from.x + from.width, from.y + from.height / 2]
  const [x2, y2] = [to.x, to.y + to.height / 2]
  const middle = (x1 + x2) / 2
  return `M${x1} ${y1}C${middle} ${y1} ${middle} ${y2} ${x2} ${y2}`
}
