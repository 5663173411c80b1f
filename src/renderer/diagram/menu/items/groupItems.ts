import type { CanvasMenuFacts, CanvasMenuItem } from '../canvasMenu.ts'
import { refusedBy, separator } from './menuRows.ts'

export function groupItems(facts: CanvasMenuFacts): readonly CanvasMenuItem[] {
  const { t, readOnly, canTidyGroup, layoutBusy } = facts
  if (readOnly) return []
  const tidy = {
    id: 'tidy-group',
    label: t('menu.tidyGroup'),
    action: 'tidy-group',
    ...refusedBy(layoutBusy && t('menu.layoutBusy')),
  }
  return [
    { id: 'rename-group', label: t('menu.rename'), action: 'rename-group' },
    ...(canTidyGroup ? [tidy] : []),
    { id: 'group-color', label: t('menu.groupColor'), action: 'group-color' },
    { id: 'select-members', label: t('menu.selectMembers'), action: 'select-members' },
    separator('sep-delete'),
    { id: 'remove-group', label: t('menu.removeGroup'), action: 'remove-group', danger: true },
  ]
}
