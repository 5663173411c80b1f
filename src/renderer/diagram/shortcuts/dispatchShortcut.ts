import { GRID_SIZE } from '#renderer/geometry/boardLimits.ts'
import type { Point } from '#renderer/geometry/rectangles.ts'
import { travelMs } from '#renderer/kit/zoom/travelMs.ts'
import { stepZoom, ZOOM_HOME } from '#renderer/kit/zoom/zoomSteps.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { EditorParts } from '../editorShell/editorParts.ts'
import { EMPTY_SELECTION } from '../edits/boardSelection.ts'
import { selectAllContent } from '../edits/selectAllContent.ts'
import { levelUpOf } from '../toolbar/levels.ts'
import { copyCards, cutCards, duplicateCards, pasteCards } from './copying.ts'
import { nudgeMoves } from './nudgeMoves.ts'
import type { ShortcutId } from './shortcutTable.ts'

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
  readonly editor: EditorParts
  readonly session: Pick<ModelSession, 'redo' | 'undo'>
  readonly view: BoardViewHandle
  readonly t: Translate
}

const FINE_STEP = 1

const ARROW_DELTAS: Readonly<Record<string, Point>> = {
  ArrowUp: { x: 0, y: -1 },
  ArrowDown: { x: 0, y: 1 },
  ArrowLeft: { x: -1, y: 0 },
  ArrowRight: { x: 1, y: 0 },
}

const openMenu = ({ editor }: ShortcutCall) => editor.requests.requestMenu('open')
const redo = ({ session }: ShortcutCall) => session.redo()
const isOthers = () => {}

const ACTS: Readonly<Record<ShortcutId, (call: ShortcutCall) => void>> = {
  'select-all': ({ editor: { panel, state, kept } }) => panel.choose(selectAllContent(state.model, kept)),
  deselect: ({ editor }) => editor.panel.choose(EMPTY_SELECTION),
  copy: ({ editor }) => void copyCards(editor, editor.state.selection.elementIds),
  paste: ({ editor, view, t }) => pasteCards(editor, view.pointerOnCanvas(), t),
  cut: ({ editor }) => cutCards(editor, editor.state.selection),
  duplicate: ({ editor, t }) => duplicateCards(editor, editor.state.selection.elementIds, t),
  delete: ({ editor }) => editor.deletes.requestDeleteSelected(),
  'open-documentation': ({ editor: { props, state } }) => {
    if (state.selectedElement) props.onOpenDocumentation?.(state.selectedElement.id)
  },
  rename: ({ editor }) => editor.requests.requestMenu('rename'),
  nudge: (call) => nudge(call, GRID_SIZE),
  'nudge-fine': (call) => nudge(call, FINE_STEP),
  undo: ({ session }) => session.undo(),
  redo,
  'redo-alt': redo,
  'level-in': ({ editor: { clicks, state } }) => {
    if (state.selectedElement) clicks.handleDoubleClick(state.selectedElement.id)
  },
  'level-out': ({ editor: { state, kept, cameFrom, showView } }) => {
    const up = levelUpOf(state.model, kept, cameFrom)
    if (up) showView(up.id)
  },
  'zoom-in': ({ view }) => view.zoomTo(stepZoom(view.getZoom(), 'in')),
  'zoom-out': ({ view }) => view.zoomTo(stepZoom(view.getZoom(), 'out')),
  'fit-view': ({ view }) => view.fitView(),
  'zoom-100': ({ view }) => view.zoomTo(ZOOM_HOME, { duration: travelMs() }),
  'zoom-in-mod': isOthers,
  'zoom-out-mod': isOthers,
  'zoom-100-mod': isOthers,
  'force-save': ({ editor }) => editor.props.onForceSave?.(),
  'context-menu': openMenu,
  'context-menu-key': openMenu,
  help: ({ editor }) => editor.dialogs.openHelp(),
  find: ({ editor }) => editor.dialogs.setSearchOpen(true),
}

export function dispatchShortcut(id: ShortcutId, call: ShortcutCall): void {
  ACTS[id](call)
}

function nudge({ key, hold, editor: { state, kept } }: ShortcutCall, step: number): void {
  const { model, selection, actions } = state
  const way = ARROW_DELTAS[key]
  const moves = way ? nudgeMoves(model.elements, kept, selection, way.x * step, way.y * step) : []
  if (moves.length > 0) actions.movePlacements(moves, hold)
}
