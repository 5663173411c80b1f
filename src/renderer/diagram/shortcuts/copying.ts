import type { RefObject } from 'react'

import { GRID_SIZE } from '#renderer/geometry/boardLimits.ts'
import { NODE_SIZES } from '#renderer/geometry/cardFigures.ts'
import type { Point } from '#renderer/geometry/rectangles.ts'
import { deletionRefusal } from '#renderer/model/elements/deletionRefusal.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import type { BoardSelection } from '../editor/boardSelection.ts'
import type { ClipboardPayload, EditorActions } from '../editor/editorActions.ts'
import { namedAsCopies, pasteOffsetFor, serializeSelection } from '../edits/boardClipboard.ts'

/** A board with its clipboard, for keys and menus alike. */
export interface CopyingBoard {
  readonly model: StoredModel
  readonly diagram: StoredDiagram
  readonly actions: Pick<EditorActions, 'deleteSelection' | 'pasteClipboard'>
  readonly clipboardRef?: RefObject<ClipboardPayload | undefined> | undefined
  /** How often the clipboard was pasted since it was filled. */
  readonly pasteCountRef?: RefObject<number> | undefined
  /** Names an element whose name is taken. */
  readonly copyName?: ((name: string) => string) | undefined
  /** Asks before it deletes. */
  readonly requestDeleteSelection?: ((selection: BoardSelection) => void) | undefined
}

/** Beside a card of the usual width. */
const BESIDE = NODE_SIZES.application.width + GRID_SIZE

/** Answers whether there was something to copy. */
export function copyCards(board: CopyingBoard, elementIds: readonly string[]): boolean {
  const payload = serializeSelection(board.model, board.diagram, elementIds)
  if (!payload || !board.clipboardRef) return false
  board.clipboardRef.current = payload
  if (board.pasteCountRef) board.pasteCountRef.current = 0
  return true
}

export function cutCards(board: CopyingBoard, selection: BoardSelection): void {
  if (!copyCards(board, selection.elementIds)) return
  const isRefused = deletionRefusal(board.model, selection.elementIds) !== undefined
  // The question says why it cannot be done.
  if (isRefused) board.requestDeleteSelection?.(selection)
  else board.actions.deleteSelection(selection)
}

/** Copies cards to beside themselves and leaves the clipboard alone. What another scope defines is not copied. */
export function duplicateCards(board: CopyingBoard, elementIds: readonly string[]): void {
  const standIns = new Set(board.model.elements.filter(isStandIn).map(({ id }) => id))
  const own = elementIds.filter((id) => !standIns.has(id))
  pasteCopies(board, serializeSelection(board.model, board.diagram, own), { x: BESIDE, y: 0 })
}

/** Pastes under the pointer, or else beside what was copied; each further time a step on. */
export function pasteCards(board: CopyingBoard, pointer: Point | undefined): void {
  const payload = board.clipboardRef?.current
  if (!payload) return
  const time = (board.pasteCountRef?.current ?? 0) + 1
  const aside = GRID_SIZE * (time - 1)
  const offset = pointer
    ? pasteOffsetFor(payload, { x: pointer.x + aside, y: pointer.y + aside })
    : { x: BESIDE * time, y: 0 }
  pasteCopies(board, payload, offset)
  if (board.pasteCountRef) board.pasteCountRef.current = time
}

/** The top left corner of what was copied comes to the point, every time. */
export function pasteCardsAt(board: CopyingBoard, point: Point): void {
  const payload = board.clipboardRef?.current
  if (payload) pasteCopies(board, payload, pasteOffsetFor(payload, point))
}

function pasteCopies(
  { model, actions, copyName }: CopyingBoard,
  payload: ClipboardPayload | undefined,
  offset: Point,
): void {
  if (payload) actions.pasteClipboard(copyName ? namedAsCopies(payload, model, copyName) : payload, offset)
}
