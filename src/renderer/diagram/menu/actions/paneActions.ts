/*
 * Maps the ids of the empty board's menu to handlers that act through the host. The points at
 * which something is pasted or added come from `state.flowPosition`, the place of the menu on the
 * board, not on the screen. Methods called with `?.` are optional, and where the host lacks one
 * the action does nothing.
 */
import { selectAllContent } from '../../edits/selectAllContent.ts'
import { pasteCardsAt } from '../../shortcuts/copying.ts'
import { copyingOn } from './cardActions.ts'
import type { MenuActions } from './menuAction.ts'

export const PANE_ACTIONS: MenuActions = {
  'paste-here': ({ host, state }) => pasteCardsAt(copyingOn(host), state.flowPosition),
  'add-here': ({ host, state, args: { kind } }) => {
    // `kind` is optional among the arguments, so an item without one adds nothing.
    if (kind) host.addElementAt?.(kind, state.flowPosition)
  },
  'add-domain-group-here': ({ host, state }) => host.addDomainGroupAt?.(state.flowPosition),
  'add-existing-here': ({ host, state }) => host.addExistingAt?.(state.flowPosition),
  'select-all': ({ host }) => host.setSelection(selectAllContent(host.model, host.diagram)),
  tidy: ({ host }) => host.tidy?.(),
  'route-connections': ({ host }) => host.routeConnections?.(),
  'route-connections-all': ({ host }) => host.routeConnectionsAll?.(),
  'fit-view': ({ host }) => host.fitView(),
  'toggle-grid': ({ host }) => host.toggleGrid(),
  'toggle-snap': ({ host }) => host.toggleSnap(),
}
