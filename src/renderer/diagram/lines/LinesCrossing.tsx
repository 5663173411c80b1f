/*
 * Looks for lines that run through boxes and for boxes that overlap, and shows a notice with a
 * button for both kinds of fault. The hook measures the drawn edges and the node rectangles after
 * a pause and holds the outcome in state, from which the notices are rendered. The buttons change
 * nothing on the board themselves: one hands the found line ids to its callback, the other works
 * out new places at the press and hands those over.
 */
import './linesCrossing.css'
import { useEdges, useNodes, useOptionsStore, useReactFlow } from '@xyflow/react'
import { useEffect, useState } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { BoardEdge, BoardNode } from '../items/boardItems.ts'
import { rectOfNode } from '../items/rectOfNode.ts'
import { type Box, linesThroughBoxes, movesClear, overlappingBoxes } from './crossings.ts'
import { pointsAlong } from './LabelSpread.tsx'

/**
 * Lines are tested at their sampled points alone, so a brief cut through a corner between two
 * points goes unnoticed.
 */
const STEP = 10
const REDRAWN_MS = 150

interface LinesCrossingProps {
  readonly onRoute: (lineIds: readonly string[]) => void
  /**
   * Takes the new top left corners, in whole units. A box for which no clear place is found is
   * left out, so the list may be shorter than the count in the notice, or empty.
   */
  readonly onMoveClear: (moves: readonly (Point & { readonly id: string })[]) => void
  /** The card that frames others and is no obstacle. */
  readonly boundary?: string | undefined
}

/** Says that lines run through boxes, or boxes cover each other, and offers to put that right. */
export function LinesCrossing({ onRoute, onMoveClear, boundary }: LinesCrossingProps) {
  const { t } = useStrings()
  const { getNodes } = useReactFlow<BoardNode>()
  const { crossing, covered } = useFaults(boundary)
  // Reads the nodes afresh, since the held faults carry only a count and may be older than the
  // last move.
  const moveClear = () => {
    const nodes = getNodes()
    const frame = nodes.find(({ id }) => id === boundary)
    const moves = movesClear(boxesOf(nodes, boundary), frame && rectOfNode(frame))
    onMoveClear(moves.map(({ id, x, y }) => ({ id, x, y })))
  }
  if (crossing.length === 0 && covered === 0) return null

  return (
    <div className="bk-crossings" data-canvas-float="">
      {crossing.length > 0 && (
        <p className="bk-crossing" role="status" data-testid="lines-crossing">
          {crossing.length === 1 ? t('c4.crossingOne') : t('c4.crossingMany', { count: crossing.length })}
          <Button size="small" onClick={() => onRoute(crossing)}>
            {t('c4.routeAgain')}
          </Button>
        </p>
      )}
      {covered > 0 && (
        <p className="bk-crossing" role="status" data-testid="boxes-overlapping">
          {covered === 1 ? t('c4.overlapOne') : t('c4.overlapMany', { count: covered })}
          <Button size="small" data-testid="boxes-move-clear" onClick={moveClear}>
            {t('c4.moveClear')}
          </Button>
        </p>
      )}
    </div>
  )
}

/**
 * Keeps the order of the nodes, which decides who may stay: of two boxes that overlap, the later
 * one counts as covering and is moved. The frame is left out, or the cards within it would count
 * as overlapping it.
 */
const boxesOf = (nodes: readonly BoardNode[], boundary: string | undefined): Box[] =>
  nodes.filter(({ id }) => id !== boundary).map((node) => ({ id: node.id, ...rectOfNode(node) }))

const NO_FAULTS = { crossing: [] as readonly string[], covered: 0 }

/** The lines that run through boxes, and how many boxes cover others; looked up once the board is at rest. */
function useFaults(boundary: string | undefined) {
  const board = useOptionsStore(({ domNode }) => domNode)
  const nodes = useNodes<BoardNode>()
  const edges = useEdges<BoardEdge>()
  const { screenToFlowPosition } = useReactFlow()
  const [faults, setFaults] = useState(NO_FAULTS)

  // A change of nodes or edges cancels the waiting look and starts the pause again, so a drag is
  // not measured at each step.
  useEffect(() => {
    // Brings the sampled points into the units of the node rectangles. An edge that is not drawn
    // gives no points and so counts as crossing nothing.
    const pointsOf = (id: string) => {
      const edge = board?.querySelector(`.react-flow__edge[data-id="${CSS.escape(id)}"]`)
      return edge ? pointsAlong(edge, () => STEP).map((point) => screenToFlowPosition(point)) : []
    }
    const look = () => {
      // Soon they run around what they seem to run through.
      if (board?.closest('[data-leading]')) {
        // Stored in the same variable, so that the cleanup also cancels this repeated look.
        timer = setTimeout(look, REDRAWN_MS)
        return
      }
      const boxes = boxesOf(nodes, boundary)
      // No line to the application as a whole can be led around anything.
      const lines = edges
        .filter(({ source, target }) => source !== boundary && target !== boundary)
        .map(({ id, source, target }) => ({ id, source, target, points: pointsOf(id) }))
      const crossing = linesThroughBoxes(lines, boxes)
      const covered = overlappingBoxes(boxes).length
      // Returning the held object lets React skip a render when a new look finds the same faults.
      setFaults((held) =>
        held.covered === covered && held.crossing.join() === crossing.join() ? held : { crossing, covered },
      )
    }
    let timer = setTimeout(look, REDRAWN_MS)
    return () => clearTimeout(timer)
  }, [board, edges, nodes, boundary, screenToFlowPosition])
  return faults
}
