/*
 * Follows a drag from its start until the cards are let go. Position changes are snapped, shown on
 * the live nodes and told to the listener; the records are written when the drag stops, as one
 * move or one paste. The start notes what Alt copies and from where, and the stop takes that note
 * and clears it. Refs carry this between the handlers without a render, and Escape flags the drag
 * as given up so that the handlers still to come ignore it.
 */
import type { NodeChangeset } from '@xyflow/react'
import { useEffect, useRef, useState } from 'react'

import { type Point, rectCenter } from '#renderer/geometry/rectangles.ts'
import { withContainers } from '#renderer/model/boards/withContainers.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import { type ClipboardPayload, serializeSelection } from '../edits/boardClipboard.ts'
import { copiesPutDown } from '../edits/copyPlaces.ts'
import type { CardMove } from '../edits/placementEdits.ts'
import type { BoardNode } from '../items/boardItems.ts'
import { rectOfNode } from '../items/rectOfNode.ts'
import { landingAt } from '../landscape/landingAt.ts'
import { type HelperLines, NO_HELPER_LINES } from './alignmentGuides.ts'
import { draggingAfter, NO_DRAG, snapToOthers } from './cardDragging.ts'
import { hearEscape } from './hearEscape.ts'
import type { LiveCards } from './liveCardsContext.ts'

/** Hears where cards are dragged to, as it goes on and when it ends. */
export interface DragListener {
  onDragPositions(moving: readonly CardMove[]): void
  /** Without handing over, the lines go back to how they are stored. */
  endDrag(settled?: readonly CardMove[], handsOver?: boolean): void
}

interface LiveNodes extends LiveCards {
  readonly nodes: readonly BoardNode[]
  onNodesChange(changes: NodeChangeset<BoardNode>): void
}

/** Dragging cards: one move of them all when they are let go, or with Alt held a copy of them. Escape takes it back. */
export function useCardDragging(
  live: LiveNodes,
  {
    dragging,
    setDragging,
    listener,
  }: {
    readonly dragging: ReadonlySet<string>
    readonly setDragging: (ids: ReadonlySet<string>) => void
    readonly listener?: DragListener | undefined
  },
) {
  const editor = useEditor()
  const { board, diagram, readOnly } = editor
  const { model, actions } = editor.state
  const drawn = { model, diagram, showsDeployment: board.showDeployment }
  const [guides, setGuides] = useState(NO_HELPER_LINES)
  const copied = useRef<{ readonly payload: ClipboardPayload; readonly from: Point }>(undefined)
  /** The canvas itself goes on with a drag until the pointer is let go. */
  const isGivenUp = useRef(false)
  const giveUp = useLatest(() => {
    isGivenUp.current = true
    setGuides(NO_HELPER_LINES)
    setDragging(NO_DRAG)
    listener?.endDrag([], false)
    live.backToStored()
  })

  const isDragging = dragging.size > 0
  // Depends on whether a drag is on, not on which cards it holds, so the listener stays in place
  // for the whole drag. The ref is read when Escape comes and so runs the latest giveUp.
  useEffect(() => (isDragging ? hearEscape(() => giveUp.current()) : undefined), [isDragging, giveUp])

  return {
    guides,
    onNodesChange(changes: NodeChangeset<BoardNode>) {
      const moves = changes.getByType('position')
      // Changes without positions, such as a selection, still pass after Escape. Without this line
      // the next pointer step would move the cards away from their stored places again.
      if (isGivenUp.current && moves.length > 0) return
      const next = snapToOthers(moves, live.nodes)
      if (!sameGuides(guides, next)) setGuides(next)
      const places = (isWanted: (isDragging: boolean) => boolean) =>
        moves.flatMap(({ id, position, dragging: isDragging = false }) =>
          position && isWanted(isDragging) ? [{ id, ...position }] : [],
        )
      const dragged = places((isDragging) => isDragging)
      // The dragged cards must come first in the result: the slice below takes everything after
      // them as cards that the canvas does not move itself. With 1 dragged and 3 moving, the last
      // 2 are placed by hand.
      const moving = withContainers(drawn, dragged)
      if (moves.length > 0) {
        const after = draggingAfter(dragging, moves)
        if (after !== dragging) setDragging(after)
        if (moving.length > 0) listener?.onDragPositions(moving)
        else if (after.size === 0) listener?.endDrag(places(() => true))
      }
      // Goes before place, whose update then works on nodes that already hold these changes.
      live.onNodesChange(changes)
      if (moving.length > dragged.length) live.place(moving.slice(dragged.length))
    },
    onNodeDragStart({ altKey }: MouseEvent | TouchEvent, grabbed: BoardNode, nodes: BoardNode[]) {
      isGivenUp.current = false
      const payload =
        altKey && !readOnly
          ? serializeSelection(
              model,
              diagram,
              nodes.map(({ id }) => id),
            )
          : undefined
      // The start position is copied into a record of its own, as the offset is measured from it
      // at the end. Without Alt, or on a read-only board, this also clears an older note.
      copied.current = payload && { payload, from: { ...grabbed.position } }
    },
    onNodeDragStop(_: unknown, grabbed: BoardNode, nodes: BoardNode[]) {
      const copy = copied.current
      copied.current = undefined
      if (isGivenUp.current) {
        isGivenUp.current = false
        return undefined
      }
      // Where a card lands is decided by its centre, not its corner.
      const dropped = nodes.map((node): CardMove => {
        const { x, y, ...size } = rectOfNode(node)
        return { id: node.id, x, y, ...landingAt(diagram, rectCenter({ x, y, ...size })) }
      })
      const moves = withContainers(drawn, dropped)
      // A copy leaves the originals where they were, so their lines are not handed over and go
      // back to how they are stored.
      listener?.endDrag(moves, !copy)
      live.backToStored()
      if (!copy) return actions.movePlacements(moves)
      const { x, y } = grabbed.position
      // Grabbed at 100, 40 and let go at 160, 30, the offset is 60, -10, and it holds for the
      // whole payload.
      const offset = { x: x - copy.from.x, y: y - copy.from.y }
      return actions.pasteClipboard(copiesPutDown(diagram, copy.payload, offset))
    },
  }
}

/**
 * Compares the values, so that a new record with the same lines causes no render at each pointer
 * step.
 */
function sameGuides(one: HelperLines, other: HelperLines): boolean {
  return one.vertical === other.vertical && one.horizontal === other.horizontal
}
