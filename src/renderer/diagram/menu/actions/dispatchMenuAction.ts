/*
 * Routes a picked menu item to the function that carries it out. The tables of the different menus
 * are merged into one, the action id is looked up there, and the target and the selection are
 * resolved into the ids that the function receives.
 */
import type { BoardSelection } from '../../editor/boardSelection.ts'
import type { CanvasMenuHost, CanvasMenuItem, CanvasMenuState } from '../canvasMenu.ts'
import type { CanvasMenuTarget } from '../canvasMenuContext.ts'
import { NODE_ACTIONS } from './cardActions.ts'
import { GROUP_ACTIONS } from './groupActions.ts'
import { LINE_ACTIONS } from './lineActions.ts'
import type { MenuActions } from './menuAction.ts'
import { PANE_ACTIONS } from './paneActions.ts'
import { SELECTION_ACTIONS } from './selectionActions.ts'
import { TAB_ACTIONS } from './tabActions.ts'

/**
 * The tables share one set of ids: if two use the same id, the later spread wins.
 */
export const MENU_ACTIONS: MenuActions = {
  ...NODE_ACTIONS,
  ...LINE_ACTIONS,
  ...PANE_ACTIONS,
  ...SELECTION_ACTIONS,
  ...GROUP_ACTIONS,
  ...TAB_ACTIONS,
}

/** Does what a picked item says, unless the screen that shows the menu does it itself. */
export function dispatchMenuAction(item: CanvasMenuItem, state: CanvasMenuState, host: CanvasMenuHost): void {
  // The order matters: intercept is asked only about an item that has an action and is enabled,
  // and a truthy answer ends the matter here.
  if (item.action === undefined || item.disabled || host.intercept?.(item, state)) return
  const action = MENU_ACTIONS[item.action]
  // Covers unknown ids as well as entries that merely name who answers them.
  if (typeof action !== 'function') return
  const elementIds = targetElementIds(state.target, host.selection)
  action({
    host,
    state,
    args: item.args ?? {},
    elementIds,
    elementId: elementIds[0],
    connectionId: connectionIdOf(state.target),
  })
}

function targetElementIds(target: CanvasMenuTarget, selection: BoardSelection): readonly string[] {
  if (target.kind === 'node') return [target.elementId]
  return target.kind === 'selection' ? target.elementIds : selection.elementIds
}

function connectionIdOf(target: CanvasMenuTarget): string | undefined {
  return target.kind === 'edge' || target.kind === 'edgeHandle' ? target.connectionId : undefined
}
