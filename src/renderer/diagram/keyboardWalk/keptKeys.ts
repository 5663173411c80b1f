import { OWN_MENU_ATTR, OWN_WALK_ATTR } from '#renderer/kit/keys/keyTargets.ts'

import { focusedItem } from './keyboardIntent.ts'

const OWN_WALK = `[${OWN_WALK_ATTR}]`

const ARROW_WIDGETS = [
  '[role="tablist"], [role="menu"], [role="menubar"], [role="radiogroup"]',
  '[role="slider"], [role="toolbar"], [role="tree"], [role="grid"]',
].join()

const OWN_ENTER = [
  'button, a[href], summary',
  '[role="button"], [role="tab"], [role="link"], [role="menuitem"], [role="checkbox"], [role="switch"]',
  // A row or a cell there is picked by it.
  '[role="grid"], [role="treegrid"]',
].join()

/** Whether the focused control has its own use for the keys of a board's shortcut. */
export function keepsItsChord(shortcutId: string, target: EventTarget | null): boolean {
  const isIn = (selector: string) => target instanceof Element && target.closest(selector) !== null
  switch (shortcutId) {
    case 'context-menu':
    case 'context-menu-key':
      return isIn(`[${OWN_MENU_ATTR}]`)
    case 'find':
      return document.querySelector(OWN_WALK) !== null
    case 'nudge':
    case 'nudge-fine':
      return isIn(OWN_WALK) || isIn(ARROW_WIDGETS)
    case 'open-documentation':
      return isIn(OWN_WALK) || (!focusedItem(target) && isIn(OWN_ENTER))
    default:
      return false
  }
}

/** Whether Enter picks the focused item of a board, or leads a line to it, rather than opening what is selected. */
export function enterIsTheItems(target: EventTarget | null, selectedElementId: string | undefined): boolean {
  const item = focusedItem(target)
  if (!item) return false
  const isLineStarted = target instanceof Element && target.closest('[data-started]') !== null
  return isLineStarted || item.kind !== 'node' || item.id !== selectedElementId
}
