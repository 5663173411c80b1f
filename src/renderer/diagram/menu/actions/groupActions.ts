/*
 * Holds the actions of a group's menu. Two of them act on the host here, through onGroup, which
 * ignores a call whose target is no group; the rest are marked as answered by the canvas.
 */
import { placedNodes } from '#renderer/model/kinds/placements.ts'

import { EMPTY_SELECTION } from '../../editor/boardSelection.ts'
import type { MenuActions, MenuCall } from './menuAction.ts'

const CANVAS = { answeredBy: 'canvas' } as const

export const GROUP_ACTIONS: MenuActions = {
  'select-members': onGroup(({ host }, groupId) => {
    // A group without cards gives an empty list, which clears the selection.
    const members = placedNodes(host.diagram).filter(({ group }) => group === groupId)
    host.setSelection({ ...EMPTY_SELECTION, elementIds: members.map(({ id }) => id) })
  }),
  'remove-group': onGroup(({ host }, groupId) => host.actions.removeDomainGroup(groupId)),
  'rename-group': CANVAS,
  'tidy-group': CANVAS,
  'group-color': CANVAS,
}

function onGroup(act: (call: MenuCall, groupId: string) => void) {
  return (call: MenuCall): void => {
    const { target } = call.state
    if (target.kind === 'group') act(call, target.groupId)
  }
}
