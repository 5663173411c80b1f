/*
 * Maps the action ids of a card's menu to what they do on the host. Entries wrapped in onElement
 * act on one element and do nothing without it, while the others read the call themselves, often
 * to act on a whole list of ids. The copying actions first turn the host into the board that the
 * shortcuts work on, so menu and keys share one way of copying.
 */
import { EMPTY_SELECTION } from '../../editor/boardSelection.ts'
import { type CopyingBoard, copyCards, cutCards, duplicateCards } from '../../shortcuts/copying.ts'
import type { CanvasMenuHost } from '../canvasMenu.ts'
import { type MenuActions, onElement } from './menuAction.ts'
import { moveToZone, setDomainGroup } from './moveCard.ts'

export const NODE_ACTIONS: MenuActions = {
  'open-container': onElement(({ host }, id) => host.openApplication?.(id)),
  'create-container': onElement(({ host }, id) => host.createContainer?.(id)),
  'create-drawing': onElement(({ host }, id) => host.createDrawing?.(id)),
  'open-documentation': onElement(({ host }, id) => host.openDocumentation?.(id)),
  // The kind is checked as well as the id, because for a line elementId may come from the
  // selection: with a card selected, renaming a line must still edit the label of the line.
  rename({ host, state, elementId, connectionId }) {
    if (state.target.kind === 'node' && elementId !== undefined) host.requestRename?.(elementId)
    else if (connectionId !== undefined) host.editLabel(connectionId)
  },
  'start-connection': onElement(({ host }, id) => host.startConnection(id)),
  'pick-icon': onElement(({ host, state }, id) => host.pickIcon(id, state.screen)),
  'set-lifecycle': ({ host, elementIds, args: { lifecycle } }) => {
    if (lifecycle) host.actions.updateElements(elementIds, { lifecycle })
  },
  'move-to-zone': onElement(({ host, args }, id) => {
    // Without a zone nothing happens. A missing group, further down, is passed on instead, and
    // takes the card out of its group.
    if (args.zone) moveToZone(host, id, args.zone)
  }),
  'change-kind': onElement(({ host, args }, id) => {
    if (args.newKind) host.actions.changeElementKind(id, args.newKind)
  }),
  'set-domain-group': onElement(({ host, args }, id) => setDomainGroup(host, id, args.group)),
  duplicate: ({ host, elementIds }) => duplicateCards(copyingOn(host), elementIds),
  copy: ({ host, elementIds }) => void copyCards(copyingOn(host), elementIds),
  // Cutting takes a whole selection, so the ids are laid over an empty one and nothing else that
  // is selected goes along.
  cut: ({ host, elementIds }) => cutCards(copyingOn(host), { ...EMPTY_SELECTION, elementIds }),
  'remove-from-diagram': onElement(({ host }, id) => host.actions.removeFromDiagram(id)),
  'delete-from-model': onElement(({ host }, id) => host.requestDelete?.(id)),
}

export function copyingOn({ translate, ...host }: CanvasMenuHost): CopyingBoard {
  return { ...host, copyName: (name) => translate('menu.copyName', { name }) }
}
