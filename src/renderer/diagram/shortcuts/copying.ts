import { GRID_SIZE } from '#renderer/geometry/boardLimits.ts'
import { NODE_SIZES } from '#renderer/geometry/cardFigures.ts'
import type { Point } from '#renderer/geometry/rectangles.ts'
import { deletionRefusal } from '#renderer/model/elements/deletionRefusal.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { EditorParts } from '../editorShell/editorParts.ts'
import { type ClipboardPayload, namedAsCopies, serializeSelection } from '../edits/boardClipboard.ts'
import type { BoardSelection } from '../edits/boardSelection.ts'
import { copiesAside, copiesPutDown, pasteOffsetFor } from '../edits/copyPlaces.ts'

/** Beside a card of the usual width. */
const BESIDE = NODE_SIZES.application.width + GRID_SIZE

/** Answers whether there was something to copy. */
export function copyCards(editor: EditorParts, elementIds: readonly string[]): boolean {
  const payload = serializeSelection(editor.state.model, editor.kept, elementIds)
  if (!payload) return false
  editor.clipboardRef.current = payload
  editor.pasteCountRef.current = 0
  return true
}

export function cutCards(editor: EditorParts, selection: BoardSelection): void {
  if (!copyCards(editor, selection.elementIds)) return
  const { model, actions } = editor.state
  const { elementIds } = selection
  const isAsked =
    deletionRefusal(model, elementIds) !== undefined ||
    editor.props.ownership?.unitDeletion?.(elementIds) !== undefined
  // The question says why it cannot be done, or what becomes of the people in a unit.
  if (isAsked) editor.deletes.requestDeleteSelection(selection)
  else actions.deleteSelection(selection)
}

/** Copies cards to beside themselves and leaves the clipboard alone. What another scope defines is not copied. */
export function duplicateCards(editor: EditorParts, elementIds: readonly string[], t: Translate): void {
  const { model } = editor.state
  const standIns = new Set(model.elements.filter(isStandIn).map(({ id }) => id))
  const own = elementIds.filter((id) => !standIns.has(id))
  const payload = serializeSelection(model, editor.kept, own)
  if (payload) pasteBeside(editor, payload, BESIDE, t)
}

/** Pastes under the pointer, or else beside what was copied; each further time a step on. */
export function pasteCards(editor: EditorParts, pointer: Point | undefined, t: Translate): void {
  const payload = editor.clipboardRef.current
  if (!payload) return
  const time = editor.pasteCountRef.current + 1
  const aside = GRID_SIZE * (time - 1)
  if (pointer) pasteCardsAt(editor, { x: pointer.x + aside, y: pointer.y + aside }, t)
  else pasteBeside(editor, payload, BESIDE * time, t)
  editor.pasteCountRef.current = time
}

function pasteBeside(editor: EditorParts, payload: ClipboardPayload, x: number, t: Translate): void {
  const board = { model: editor.state.model, diagram: editor.kept }
  pasteCopies(editor, copiesAside(board, payload, { x, y: 0 }), t)
}

/** The top left corner of what was copied comes to the point, every time. */
export function pasteCardsAt(editor: EditorParts, point: Point, t: Translate): void {
  const payload = editor.clipboardRef.current
  if (payload) pasteCopies(editor, copiesPutDown(editor.kept, payload, pasteOffsetFor(payload, point)), t)
}

function pasteCopies(
  { state: { model, actions } }: EditorParts,
  payload: ClipboardPayload,
  t: Translate,
): void {
  actions.pasteClipboard(namedAsCopies(payload, model, (name) => t('menu.copyName', { name })))
}
