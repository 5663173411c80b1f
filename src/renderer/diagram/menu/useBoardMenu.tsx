import { useReactFlow } from '@xyflow/react'
import { type MouseEvent, type RefObject, useEffect, useRef, useState } from 'react'

import { type Point, type Rect, rectCenter, unionRects } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Menu } from '#renderer/kit/surfaces/Menu.tsx'

import { useEditor } from '../editorShell/editorContext.ts'
import type { BoardSelection } from '../edits/boardSelection.ts'
import type { BoardNode } from '../items/boardItems.ts'
import { rectOfNode } from '../items/rectOfNode.ts'
import type { MenuRequest } from '../requests/useCanvasRequests.ts'
import type { BoardMenu, MenuPlace } from './boardMenu.ts'
import type { CanvasMenuTarget } from './canvasMenuContext.ts'
import { menuItemsFor } from './items/menuItemsFor.ts'

const LABELS = {
  node: 'menu.nodeLabel',
  edge: 'menu.edgeLabel',
  edgeHandle: 'menu.edgeLabel',
  pane: 'menu.paneLabel',
  selection: 'menu.selectionLabel',
  group: 'menu.groupLabel',
} as const satisfies Record<CanvasMenuTarget['kind'], string>

interface OpenMenu {
  readonly target: CanvasMenuTarget
  readonly at: MenuPlace
  readonly byPointer: boolean
}

/** The context menu of a board: where it opens, and what it is about. */
export function useBoardMenu(
  container: RefObject<HTMLElement | null>,
  canvas: Omit<BoardMenu, 'editor' | 'language' | 't'>,
) {
  const { t, language } = useStrings()
  const editor = useEditor()
  const { getEdge, getNode, flowToScreenPosition, screenToFlowPosition } = useReactFlow<BoardNode>()
  const [opened, setOpened] = useState<OpenMenu>()
  const acts: BoardMenu = { ...canvas, editor, t, language }

  const openAt = (target: CanvasMenuTarget, screen: Point, byPointer = false): boolean => {
    const at = { screen, position: screenToFlowPosition(screen, { snapToGrid: false }) }
    const isOffered = menuItemsFor(target, acts, at).length > 0
    if (isOffered) setOpened({ target, at, byPointer })
    return isOffered
  }

  useMenuRequest(editor.requests.menuRequest, (kind) => {
    const target = targetOf(editor.state.selection)
    if (kind === 'open') openAt(target, anchorOf(target))
    else if (target.kind === 'node') editor.requests.requestRename(target.elementId)
    else if (target.kind === 'edge') canvas.editLabel(target.connectionId)
    else if (target.kind === 'group') canvas.groups?.rename(target.groupId)
  })

  /** The middle of what the menu is about, or of the board. */
  function anchorOf(target: CanvasMenuTarget): Point {
    const boxes: readonly Rect[] =
      target.kind === 'group'
        ? (editor.diagram.geometry?.groups ?? []).filter(({ id }) => id === target.groupId)
        : cardsOf(target)
            .map(getNode)
            .flatMap((card) => (card ? rectOfNode(card) : []))
    const around = unionRects(boxes)
    const pane = container.current?.getBoundingClientRect()
    return around ? flowToScreenPosition(rectCenter(around)) : pane ? rectCenter(pane) : { x: 0, y: 0 }
  }

  function cardsOf(target: CanvasMenuTarget): readonly string[] {
    if (target.kind === 'node') return [target.elementId]
    if (target.kind === 'selection') return target.elementIds
    const line = target.kind === 'edge' && getEdge(target.connectionId)
    return line ? [line.source, line.target] : []
  }

  return {
    open: openAt,
    openAtPointer(target: CanvasMenuTarget, event: MouseEvent | globalThis.MouseEvent): boolean {
      event.preventDefault()
      return openAt(target, { x: event.clientX, y: event.clientY }, true)
    },
    element: opened && (
      <Menu
        open
        at={opened.at.screen}
        byPointer={opened.byPointer}
        label={t(LABELS[opened.target.kind])}
        items={menuItemsFor(opened.target, acts, opened.at)}
        onClose={() => setOpened(undefined)}
      />
    ),
  }
}

/** Answers each request from outside once. */
function useMenuRequest(request: MenuRequest | undefined, answer: (kind: MenuRequest['kind']) => void): void {
  const answered = useRef(request?.nonce)
  useEffect(() => {
    if (!request || request.nonce === answered.current) return
    answered.current = request.nonce
    answer(request.kind)
  })
}

/** What a menu of the selection is about. */
function targetOf({ elementIds, connectionIds, domainGroups }: BoardSelection): CanvasMenuTarget {
  const [elementId, connectionId, groupId] = [elementIds[0], connectionIds[0], domainGroups[0]]
  if (elementIds.length > 1) return { kind: 'selection', elementIds }
  if (elementId !== undefined && connectionIds.length === 0) return { kind: 'node', elementId }
  if (connectionId !== undefined && connectionIds.length === 1 && elementIds.length === 0) {
    return { kind: 'edge', connectionId }
  }
  return groupId !== undefined && domainGroups.length === 1 ? { kind: 'group', groupId } : { kind: 'pane' }
}
