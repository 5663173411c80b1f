import { useReactFlow } from '@xyflow/react'
import { type MouseEvent, type RefObject, useEffect, useRef } from 'react'

import { type Point, type Rect, rectCenter, unionRects } from '#renderer/geometry/rectangles.ts'
import { detectPlatform } from '#renderer/kit/keys/chords.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { BoardSelection } from '../editor/boardSelection.ts'
import type { BoardNode } from '../items/boardItems.ts'
import { dispatchMenuAction } from '../menu/actions/dispatchMenuAction.ts'
import type { CanvasMenuFacts, CanvasMenuHost } from '../menu/canvasMenu.ts'
import type { CanvasMenuTarget } from '../menu/canvasMenuContext.ts'
import { ContextMenu } from '../menu/ContextMenu.tsx'
import { menuItemsFor } from '../menu/items/menuItemsFor.ts'
import { useContextMenu } from '../menu/useContextMenu.ts'
import { allowedKindsOn } from '../palette/allowedKindsOn.ts'
import { rectOfNode } from './alignmentGuides.ts'
import type { BoardCanvasInputs } from './boardCanvasInputs.ts'
import { targetFacts } from './menuFacts.ts'

const LABELS = {
  node: 'menu.nodeLabel',
  edge: 'menu.edgeLabel',
  edgeHandle: 'menu.edgeLabel',
  pane: 'menu.paneLabel',
  selection: 'menu.selectionLabel',
  group: 'menu.groupLabel',
  tab: 'menu.tabLabel',
} as const satisfies Record<CanvasMenuTarget['kind'], string>

/** The context menu of a board: where it opens, what it is about, and what its items are handed. */
export function useBoardMenu(
  board: BoardCanvasInputs,
  container: RefObject<HTMLElement | null>,
  host: CanvasMenuHost,
) {
  const { t, language } = useStrings()
  const { getNodes, flowToScreenPosition } = useReactFlow<BoardNode>()
  const menu = useContextMenu()
  const { model, diagram } = board

  const factsOf = (target: CanvasMenuTarget): CanvasMenuFacts => ({
    readOnly: board.readOnly ?? false,
    platform: detectPlatform(),
    language,
    t,
    diagramKind: diagram.kind,
    groups: diagram.groups ?? [],
    clipboardHasContent: board.clipboardRef?.current !== undefined,
    allowedKinds: allowedKindsOn(diagram),
    showGrid: board.showGrid ?? false,
    snapToGrid: board.snapToGrid ?? false,
    canTidy: board.onTidy !== undefined,
    canRouteConnections: board.onRouteConnections !== undefined,
    canRouteConnectionsAll: board.onRouteConnectionsAll !== undefined,
    canTidyGroup: board.canTidyGroup ?? false,
    canAddExisting: board.onAddExistingAt !== undefined,
    layoutBusy: board.layoutBusy ?? false,
    ...targetFacts(model, diagram, target),
  })
  const itemsFor = (target: CanvasMenuTarget) =>
    menuItemsFor(target, factsOf(target)).filter(({ action }) => isAnswered(action, host))
  const hasItems = (target: CanvasMenuTarget) => itemsFor(target).length > 0

  useMenuRequest(board, (kind) => {
    const target = targetOf(board.selection)
    const screen = anchorOf(target)
    if (kind === 'open') {
      if (hasItems(target)) menu.openAt(target, screen)
      return
    }
    const action = RENAMES[target.kind]
    if (!action) return
    dispatchMenuAction({ id: 'rename', label: t('menu.rename'), action }, menu.stateAt(target, screen), host)
  })

  /** The middle of what the menu is about, or of the board. */
  function anchorOf(target: CanvasMenuTarget): Point {
    const cards = cardsOf(target, model)
    const boxes: Rect[] =
      target.kind === 'group'
        ? (diagram.geometry?.groups ?? []).filter(({ id }) => id === target.groupId)
        : getNodes().flatMap((node) => (cards.has(node.id) ? [rectOfNode(node, node.position)] : []))
    const around = unionRects(boxes)
    const pane = container.current?.getBoundingClientRect()
    return around ? flowToScreenPosition(rectCenter(around)) : pane ? rectCenter(pane) : { x: 0, y: 0 }
  }

  const { state } = menu
  return {
    open(target: CanvasMenuTarget, screen: Point) {
      if (hasItems(target)) menu.openAt(target, screen)
    },
    openAtPointer(target: CanvasMenuTarget, event: MouseEvent | globalThis.MouseEvent): boolean {
      event.preventDefault()
      const opens = hasItems(target)
      if (opens) menu.open(target, event)
      return opens
    },
    element: state && (
      <ContextMenu
        open
        position={state.screen}
        items={itemsFor(state.target)}
        onSelect={(item) => dispatchMenuAction(item, state, host)}
        onClose={menu.close}
        ariaLabel={t(LABELS[state.target.kind])}
        pointer={state.byPointer ?? false}
      />
    ),
  }
}

/** What only the screen around a board can do; where that does not, the item is not offered. */
const ASKED_OF_SCREEN: { readonly [action: string]: keyof CanvasMenuHost } = {
  'create-container': 'createContainer',
  'create-drawing': 'createDrawing',
  'delete-from-model': 'requestDelete',
  'open-container': 'openApplication',
  'open-documentation': 'openDocumentation',
  rename: 'requestRename',
}

function isAnswered(action: string | undefined, host: CanvasMenuHost): boolean {
  const asked = ASKED_OF_SCREEN[action ?? '']
  return asked === undefined || host[asked] !== undefined
}

const RENAMES: { readonly [kind in CanvasMenuTarget['kind']]?: string } = {
  node: 'rename',
  edge: 'edit-label',
  group: 'rename-group',
}

/** Answers each request from outside once. */
function useMenuRequest({ menuRequest }: BoardCanvasInputs, answer: (kind: 'open' | 'rename') => unknown) {
  const answered = useRef(menuRequest?.nonce)
  useEffect(() => {
    if (!menuRequest || menuRequest.nonce === answered.current) return
    answered.current = menuRequest.nonce
    answer(menuRequest.kind)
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

function cardsOf(target: CanvasMenuTarget, { relations }: BoardCanvasInputs['model']): ReadonlySet<string> {
  if (target.kind === 'node') return new Set([target.elementId])
  if (target.kind === 'selection') return new Set(target.elementIds)
  if (target.kind !== 'edge') return new Set()
  const line = relations.find(({ id }) => id === target.connectionId)
  return new Set(line ? [line.sourceId, line.targetId] : [])
}
