/*
 * Builds the menu of a domain group. Renaming, tidying and colouring are handed to `groups`, the
 * doors the canvas provides, while selecting the cards and removing the group go through the
 * editor.
 */
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { placedNodes } from '#renderer/model/kinds/placements.ts'

import { EMPTY_SELECTION } from '../../edits/boardSelection.ts'
import type { BoardMenu, MenuPlace } from '../boardMenu.ts'
import { whileBusy } from './menuRows.ts'

export function groupItems(menu: BoardMenu, id: string, { screen }: MenuPlace): readonly MenuEntry[] {
  const { editor, groups, t } = menu
  // Without the doors there is no menu at all, not even the rows that could do without them.
  if (editor.readOnly || !groups) return []
  return [
    { label: t('menu.rename'), onSelect: () => groups.rename(id) },
    { label: t('menu.tidyGroup'), refused: whileBusy(menu), onSelect: () => groups.tidy(id, screen) },
    { label: t('menu.groupColor'), onSelect: () => groups.colour(id, screen) },
    {
      label: t('menu.selectMembers'),
      onSelect() {
        // Membership is read from the placements when the row is picked. Starting from the empty
        // selection replaces whatever was selected before, and a group without cards leaves
        // nothing selected.
        const members = placedNodes(editor.diagram).filter(({ group }) => group === id)
        editor.panel.choose({ ...EMPTY_SELECTION, elementIds: members.map((member) => member.id) })
      },
    },
    {
      label: t('menu.removeGroup'),
      final: true,
      onSelect: () => editor.state.actions.removeDomainGroup(id),
    },
  ]
}
