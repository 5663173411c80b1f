import { useReactFlow } from '@xyflow/react'
import { useEffect, useRef, useState } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { detectPlatform, matchEvent } from '#renderer/kit/keys/chords.ts'
import { claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { isEditableTarget, isShortcutIgnoredTarget } from '#renderer/kit/keys/keyTargets.ts'
import { modalUp, placePageUp } from '#renderer/kit/keys/modalUp.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { usePlaceHost } from '#renderer/kit/pages/placeHostContext.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { useFitBoard } from '../canvas/zoom/useFitBoard.ts'
import type { EditorParts } from '../editorShell/editorParts.ts'
import { mayFind, viewBody } from '../editorShell/viewKinds.ts'
import { isSelectionEmpty } from '../edits/boardSelection.ts'
import { enterIsTheItems, keepsItsChord } from '../keyboardWalk/keptKeys.ts'
import { type BoardViewHandle, dispatchShortcut, type ShortcutCall } from './dispatchShortcut.ts'
import { CANVAS_SHORTCUTS, type CanvasShortcut, type ShortcutId } from './shortcutTable.ts'

/** What a browser does by these would only confuse on a board, also while the shortcut may not act. */
const ALWAYS_PREVENT: readonly ShortcutId[] = [
  'select-all',
  'duplicate',
  'force-save',
  'undo',
  'redo',
  'redo-alt',
  'find',
]

/** They are about cards on a canvas. A view without one may have its own use for the keys. */
const OF_BOARDS: readonly ShortcutId[] = [
  'context-menu',
  'context-menu-key',
  'copy',
  'cut',
  'duplicate',
  'fit-view',
  'nudge',
  'nudge-fine',
  'paste',
  'rename',
  'zoom-100',
  'zoom-in',
  'zoom-out',
]

/** Whoever has marked words beside a board means those. */
const OF_WORDS: readonly ShortcutId[] = ['copy', 'cut']

/** Where the host has a menu, that answers them. */
const HOST_MAY_OWN: readonly ShortcutId[] = ['undo', 'redo', 'redo-alt']

/** The keys of an open board editor. Answers the setter for the element in which they hold. */
export function useCanvasShortcuts(editor: EditorParts): (container: HTMLElement | null) => void {
  const { t } = useStrings()
  const session = useScopeSession()
  const { hostCommands } = useShell()
  const { getZoom, zoomTo, screenToFlowPosition } = useReactFlow()
  const fitView = useFitBoard()
  const pointer = useRef<Point>(undefined)
  const hold = useRef('')
  const view: BoardViewHandle = {
    fitView: () => void fitView(),
    getZoom,
    zoomTo: (zoom, options) => void zoomTo(zoom, options),
    pointerOnCanvas: () => pointer.current && screenToFlowPosition(pointer.current, { snapToGrid: false }),
  }
  const { views } = usePlaceHost() ?? {}
  const latest = useLatest({ editor, session, view, t })
  const [container, setContainer] = useState<HTMLElement | null>(null)

  useEffect(() => {
    if (!container) return undefined
    const platform = detectPlatform()
    const callOf = ({ key, repeat }: KeyboardEvent): ShortcutCall => {
      if (!repeat) hold.current = `hold:${crypto.randomUUID()}`
      return { ...latest.current, key, hold: hold.current }
    }

    const onDocumentKeyDown = (press: KeyboardEvent) => {
      const call = isShown(container) && !keyClaimed(press) ? callOf(press) : undefined
      const shortcut = call && CANVAS_SHORTCUTS.find((each) => matchEvent(press, each, platform))
      if (hostCommands && shortcut && HOST_MAY_OWN.includes(shortcut.id)) return
      const where = { container, views }
      if (!shortcut || shortcut.id === 'deselect' || !isBoards(press, shortcut, where, call.editor)) return
      // Where no search of ours opens, that of the browser still finds a name.
      if (shortcut.id === 'find' && !mayFind(call.editor.kept.kind)) return
      if (OF_WORDS.includes(shortcut.id) && areWordsMarked()) return
      if (ALWAYS_PREVENT.includes(shortcut.id)) press.preventDefault()
      if (!mayAct(shortcut, call.editor)) return
      press.preventDefault()
      dispatchShortcut(shortcut.id, call)
    }
    const onEscape = (press: KeyboardEvent) => {
      if (press.key !== 'Escape' || keyClaimed(press)) return
      const call = callOf(press)
      if (!escapeIsBoards(press, container) || leavesWritingFirst(press)) return
      const deselect = CANVAS_SHORTCUTS.find(({ id }) => id === 'deselect')!
      if (!matchEvent(press, deselect, platform) || !mayAct(deselect, call.editor)) return
      claimKey(press)
      dispatchShortcut('deselect', call)
    }
    const onPointerMove = ({ target, clientX: x, clientY: y }: PointerEvent) => {
      const isOnBoard = target instanceof Element && target.closest('.react-flow__renderer') !== null
      pointer.current = isOnBoard ? { x, y } : undefined
    }
    const onPointerLeave = () => {
      pointer.current = undefined
    }

    document.addEventListener('keydown', onDocumentKeyDown, true)
    window.addEventListener('keydown', onEscape)
    container.addEventListener('pointermove', onPointerMove)
    container.addEventListener('pointerleave', onPointerLeave)
    return () => {
      document.removeEventListener('keydown', onDocumentKeyDown, true)
      window.removeEventListener('keydown', onEscape)
      container.removeEventListener('pointermove', onPointerMove)
      container.removeEventListener('pointerleave', onPointerLeave)
    }
  }, [container, hostCommands, latest, views])

  return setContainer
}

interface BoardPlace {
  readonly container: HTMLElement
  /** Where the tabs of the views are drawn, outside of the editor. */
  readonly views: HTMLElement | undefined
}

function mayAct({ id, when }: CanvasShortcut, { kept, readOnly, state }: EditorParts): boolean {
  if (OF_BOARDS.includes(id) && viewBody(kept.kind) !== 'board') return false
  return when?.({ readOnly, hasSelection: !isSelectionEmpty(state.selection) }) ?? true
}

/** Whether a press that matches a shortcut is meant for the board, and not for a control or the screen around it. */
function isBoards(
  { target }: KeyboardEvent,
  { id }: CanvasShortcut,
  where: BoardPlace,
  { state }: EditorParts,
): boolean {
  // Saving is asked for from wherever one writes.
  const isHere = id === 'force-save' || (isInEditor(target, where) && !isEditableTarget(target))
  if (!isHere || (id !== 'force-save' && isShortcutIgnoredTarget(target))) return false
  if (id === 'open-documentation' && enterIsTheItems(target, state.selectedElement?.id)) return false
  return !keepsItsChord(id, target)
}

/**
 * A press that is nowhere else is the board's, unless something stands over it. So is one on the tabs of the views:
 * whoever goes to another view pastes there next.
 */
function isInEditor(target: EventTarget | null, { container, views }: BoardPlace): boolean {
  const isIn = (part?: HTMLElement) => target instanceof Node && part?.contains(target) === true
  if (isIn(container)) return true
  const isNowhere = !target || target === document || target === document.body
  return (isNowhere || isIn(views)) && !modalUp() && !placePageUp()
}

function areWordsMarked(): boolean {
  const marked = getSelection()
  return marked?.isCollapsed === false && !marked.anchorNode?.parentElement?.closest('.bk-board')
}

function isShown(container: HTMLElement): boolean {
  return container.isConnected && (container.offsetParent !== null || container.getClientRects().length > 0)
}

function escapeIsBoards({ target }: KeyboardEvent, container: HTMLElement): boolean {
  if (!container.isConnected || isShortcutIgnoredTarget(target)) return false
  if (target instanceof Node && container.contains(target)) return true
  const isInSurface =
    target instanceof Element &&
    target.closest('[role="dialog"], [role="alertdialog"], [role="menu"]') !== null
  return isShown(container) && !isEditableTarget(target) && !isInSurface && !placePageUp()
}

/** The first Escape in a longer text leaves only the text. */
function leavesWritingFirst(press: KeyboardEvent): boolean {
  const { target } = press
  if (!(target instanceof HTMLElement)) return false
  const isText = target.matches('textarea, [contenteditable="true"], [contenteditable=""]')
  if (!isText) return false
  claimKey(press)
  const around = target.parentElement?.closest<HTMLElement>('[role="region"][tabindex]')
  if (around) around.focus({ preventScroll: true })
  else target.blur()
  return true
}
