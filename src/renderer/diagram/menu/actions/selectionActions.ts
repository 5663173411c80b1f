/*
 * Maps the ids of the menu for several selected cards to handlers. Grouping works on the
 * `elementIds` it is handed, while deletion reads the host's whole selection.
 */
import { groupIntoNewDomainGroup } from '../../landscape/newDomainGroup.ts'
import type { MenuActions } from './menuAction.ts'

export const SELECTION_ACTIONS: MenuActions = {
  align: ({ host, args: { alignAxis } }) => {
    if (alignAxis) host.align(alignAxis)
  },
  distribute: ({ host, args: { distributeAxis } }) => {
    if (distributeAxis) host.distribute(distributeAxis)
  },
  'group-into-domain-group': ({ host, elementIds }) => groupIntoNewDomainGroup(host, elementIds),
  'delete-selection': ({ host }) => {
    // The host's own request takes precedence over deleting directly. Either function is called
    // detached from its object, so neither may rely on `this`.
    const deleteAll = host.requestDeleteSelection ?? host.actions.deleteSelection
    deleteAll(host.selection)
  },
}
