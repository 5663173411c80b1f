/*
 * Gives the ids of the tab menu one shared marker, `answeredBy: 'tabMenu'`, in place of a handler
 * of their own.
 */
import type { MenuActions } from './menuAction.ts'

const TAB_MENU = { answeredBy: 'tabMenu' } as const

export const TAB_ACTIONS: MenuActions = {
  'rename-diagram': TAB_MENU,
  'diagram-settings': TAB_MENU,
  'duplicate-diagram': TAB_MENU,
  'duplicate-diagram-as-of': TAB_MENU,
  'delete-diagram': TAB_MENU,
  'diagram-history': TAB_MENU,
  'open-view': TAB_MENU,
}
