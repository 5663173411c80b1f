import { GRID_SIZE } from '#renderer/geometry/boardLimits.ts'
import type { Point } from '#renderer/geometry/rectangles.ts'
import { travelMs } from '#renderer/kit/zoom/travelMs.ts'
import { stepZoom, ZOOM_HOME } from '#renderer/kit/zoom/zoomSteps.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'

import { type BoardSelection, EMPTY_SELECTION } from '../editor/boardSelection.ts'
import type { EditorActions } from '../editor/editorActions.ts'
import { selectAllContent } from '../edits/selectAllContent.ts'
import { type CopyingBoard, copyCards, cutCards, duplicateCards, pasteCards } from './copying.ts'
import { nudgeMoves } from './nudgeMoves.ts'
import type { ShortcutId } from './shortcutTable.ts'

/** What the keys of a board act on. What nobody answers is absent, and its shortcut does nothing. */
export interface CanvasShortcutHandlers extends Pick<
  CopyingBoard,
  'clipboardRef' | 'copyName' | 'model' | 'pasteCountRef'
> {
  readonly readOnly: boolean
  /** The open board; without one no shortcut acts. */
  readonly diagram: StoredDiagram | undefined
  readonly selection: BoardSelection
  /** Each of these two only while nothing else is selected. */
  readonly selectedElement: Element | undefined
  readonly selectedConnection: Relation | undefined
  readonly actions: EditorActions
  setSelection(selection: BoardSelection): void
  undo(): void
  redo(): void
  /** The screen around the editor answers the keys for undo and redo. */
  readonly hostOwnsUndo?: boolean | undefined
  onForceSave?: (() => void) | undefined
  onShowHelp(): void
  onRequestDeleteElement(elementId: string): void
  onRequestDeleteConnection?: ((relationId: string) => void) | undefined
  onRequestDeleteSelection?: ((selection: BoardSelection) => void) | undefined
  onOpenContextMenu(): void
  onRequestRename(): void
  onLevelIn?: (() => void) | undefined
  onLevelOut?: (() => void) | undefined
  onOpenSearch?: (() => void) | undefined
  onOpenDocumentation?: ((elementId: string) => void) | undefined
}

/** How the board lies on the screen. */
export interface BoardViewHandle {
  fitView(): void
  getZoom(): number
  zoomTo(zoom: number, options?: { readonly duration: number }): void
  /** In the board's own measures; nothing while the pointer is elsewhere. */
  pointerOnCanvas(): Point | undefined
}

export interface ShortcutCall {
  readonly key: string
  /** Names the holding down of a key, which repeats the shortcut; the same for all its repeats. */
  readonly hold: string
  readonly board: CanvasShortcutHandlers
  readonly diagram: StoredDiagram
  readonly view: BoardViewHandle
}

const FINE_STEP = 1

const ARROW_DELTAS: Readonly<Record<string, Point>> = {
  ArrowUp: { x: 0, y: -1 },
  ArrowDown: { x: 0, y: 1 },
  ArrowLeft: { x: -1, y: 0 },
  ArrowRight: { x: 1, y: 0 },
}

const openMenu = ({ board }: ShortcutCall) => board.onOpenContextMenu()
const redo = ({ board }: ShortcutCall) => board.redo()
const isOthers = () => {}

const ACTS: Readonly<Record<ShortcutId, (call: ShortcutCall) => void>> = {
  'select-all': ({ board, diagram }) => board.setSelection(selectAllContent(board.model, diagram)),
  deselect: ({ board }) => board.setSelection(EMPTY_SELECTION),
  copy: (call) => void copyCards(copyingOn(call), call.board.selection.elementIds),
  paste: (call) => pasteCards(copyingOn(call), call.view.pointerOnCanvas()),
  cut: (call) => cutCards(copyingOn(call), call.board.selection),
  duplicate: (call) => duplicateCards(copyingOn(call), call.board.selection.elementIds),
  delete: ({ board }) => deleteSelected(board),
  'open-documentation': ({ board }) => {
    if (board.selectedElement) board.onOpenDocumentation?.(board.selectedElement.id)
  },
  rename: ({ board }) => board.onRequestRename(),
  nudge: (call) => nudge(call, GRID_SIZE),
  'nudge-fine': (call) => nudge(call, FINE_STEP),
  undo: ({ board }) => board.undo(),
  redo,
  'redo-alt': redo,
  'level-in': ({ board }) => board.onLevelIn?.(),
  'level-out': ({ board }) => board.onLevelOut?.(),
  'zoom-in': ({ view }) => view.zoomTo(stepZoom(view.getZoom(), 'in')),
  'zoom-out': ({ view }) => view.zoomTo(stepZoom(view.getZoom(), 'out')),
  'fit-view': ({ view }) => view.fitView(),
  'zoom-100': ({ view }) => view.zoomTo(ZOOM_HOME, { duration: travelMs() }),
  'zoom-in-mod': isOthers,
  'zoom-out-mod': isOthers,
  'zoom-100-mod': isOthers,
  'force-save': ({ board }) => board.onForceSave?.(),
  'context-menu': openMenu,
  'context-menu-key': openMenu,
  help: ({ board }) => board.onShowHelp(),
  find: ({ board }) => board.onOpenSearch?.(),
}

export function dispatchShortcut(id: ShortcutId, call: ShortcutCall): void {
  ACTS[id](call)
}

function copyingOn({ board, diagram }: ShortcutCall): CopyingBoard {
  return { ...board, diagram, requestDeleteSelection: board.onRequestDeleteSelection }
}

/** The requests let the person be asked first. */
function deleteSelected({
  selection,
  selectedElement,
  selectedConnection,
  actions,
  ...ask
}: CanvasShortcutHandlers) {
  if (selectedElement) ask.onRequestDeleteElement(selectedElement.id)
  else if (selectedConnection) {
    const deleteLine = ask.onRequestDeleteConnection ?? actions.deleteConnection
    deleteLine(selectedConnection.id)
  } else {
    const deleteAll = ask.onRequestDeleteSelection ?? actions.deleteSelection
    deleteAll(selection)
  }
}

function nudge({ key, hold, board, diagram }: ShortcutCall, step: number): void {
  const way = ARROW_DELTAS[key]
  const moves = way
    ? nudgeMoves(board.model.elements, diagram, board.selection, way.x * step, way.y * step)
    : []
  if (moves.length > 0) board.actions.movePlacements(moves, hold)
}
