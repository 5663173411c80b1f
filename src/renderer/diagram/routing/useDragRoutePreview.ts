import { useCallback, useEffect, useRef, useState } from 'react'

import type { EdgeRoute } from '#renderer/geometry/lineRoutes.ts'
import { edgeRoutesOf, manualRouteIds } from '#renderer/model/kinds/boardRoutes.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { diagramWithLivePlacements, placedNodes } from '#renderer/model/kinds/placements.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { hoistedLines, routeDiagramEdges } from './boardRouting.ts'
import {
  createRoutePreviewChannel,
  drawsTheSame,
  type LiveMove,
  type RoutePreviewChannel,
} from './routePreview.ts'
import { terminateLibavoidWorker } from './routingClient.ts'

/** With more lines an answer takes longer than a person waits with a card in the hand. */
const PREVIEW_LIMIT = 150
const WATCHDOG_MS = 5000
/** As long as it may take until the routing that follows a drop is stored. */
const HAND_OVER_MS = 3000

interface DraggedBoard {
  readonly model: StoredModel
  readonly diagram: StoredDiagram
  readonly enabled: boolean
}

/** A drag without a channel is one that shows no preview. */
interface Drag {
  readonly channel: RoutePreviewChannel | undefined
  /** Set once the card was dropped. */
  readonly handOver?: ReturnType<typeof setTimeout>
}

type Routes = ReadonlyMap<string, EdgeRoute>

interface Preview {
  readonly routes: Routes
  /** It stands until the stored routes draw the same. */
  readonly isHandedOver: boolean
}

/** The lines of a board as they would run around the cards where a drag has them now. */
export function useDragRoutePreview(board: DraggedBoard) {
  const latest = useLatest(board)
  const drag = useRef<Drag>(undefined)
  const [preview, setPreview] = useState<Preview>()

  const letGo = useCallback(() => {
    clearTimeout(drag.current?.handOver)
    drag.current?.channel?.stop()
    drag.current = undefined
  }, [])
  const clear = useCallback(() => {
    letGo()
    setPreview(undefined)
  }, [letGo])

  const openChannel = () =>
    createRoutePreviewChannel({
      route: (moves) => previewOf(latest.current, moves),
      onResult: (routes) => setPreview({ routes, isHandedOver: drag.current?.handOver !== undefined }),
      watchdogMs: WATCHDOG_MS,
      onStuck() {
        terminateLibavoidWorker('The routing worker stopped responding.')
        const isHeld = drag.current?.handOver === undefined
        clear()
        if (isHeld) drag.current = { channel: undefined }
      },
    })

  const onDragPositions = (moves: readonly LiveMove[]) => {
    if (moves.length === 0) return
    if (!drag.current || drag.current.handOver) {
      const isPreviewed = latest.current.enabled && placedLines(latest.current) <= PREVIEW_LIMIT
      if (isPreviewed) letGo()
      else clear()
      drag.current = { channel: isPreviewed ? openChannel() : undefined }
    }
    drag.current.channel?.send(moves)
  }

  const endDrag = (finalMoves: readonly LiveMove[] = [], handsOver = true) => {
    if (!drag.current || (drag.current.handOver && handsOver)) return
    const { channel } = drag.current
    if (!channel || !handsOver) return clear()
    drag.current = { channel, handOver: setTimeout(clear, HAND_OVER_MS) }
    setPreview((held) => held && { ...held, isHandedOver: true })
    if (finalMoves.length > 0) channel.send(finalMoves)
  }

  const hasCaughtUp = preview?.isHandedOver && drawSame(edgeRoutesOf(board.diagram), preview.routes)
  if (hasCaughtUp) setPreview(undefined)
  useEffect(() => {
    if (!preview && drag.current?.handOver) letGo()
  }, [preview, letGo])

  useEffect(() => clear, [board.diagram.id, clear])

  return { previewRoutes: hasCaughtUp ? undefined : preview?.routes, onDragPositions, endDrag }
}

function drawSame(stored: readonly EdgeRoute[], previewed: Routes): boolean {
  const routes = new Map(stored.map((route) => [route.relationId, route]))
  return [...previewed].every(([id, preview]) => drawsTheSame(routes.get(id), preview))
}

function placedLines({ model, diagram }: DraggedBoard): number {
  const placed = new Set(placedNodes(diagram).map(({ id }) => id))
  return hoistedLines(model, diagram).filter(
    ({ sourceId, targetId }) => placed.has(sourceId) && placed.has(targetId),
  ).length
}

/** Routes that stay are not in it: their bends follow the card only when it is dropped, and must then show at once. */
async function previewOf({ model, diagram }: DraggedBoard, moves: readonly LiveMove[]) {
  const kept = manualRouteIds(diagram)
  const moved = diagramWithLivePlacements(diagram, moves)
  const { edgeRoutes } = await routeDiagramEdges({ model, diagram: moved, preserveRoutesFor: kept })
  return new Map(
    edgeRoutes.filter(({ relationId }) => !kept.has(relationId)).map((route) => [route.relationId, route]),
  )
}
