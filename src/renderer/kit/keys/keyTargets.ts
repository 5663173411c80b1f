/** Marks what keeps every key to itself. */
export const SHORTCUTS_IGNORE_ATTR = 'data-shortcuts-ignore'
/** Marks a widget in or over a board that walks its own items by keys. */
export const OWN_WALK_ATTR = 'data-own-walk'
/** Marks what opens a menu of its own by the menu key. */
export const OWN_MENU_ATTR = 'data-own-menu'

/** A separator is sized by keys. */
const IGNORED_SELECTOR = `[role="separator"], [${SHORTCUTS_IGNORE_ATTR}]`

const EDITABLE = [
  'input, textarea, select',
  '[role="combobox"], [role="listbox"], [role="option"]',
  '[aria-haspopup="listbox"]',
].join()

/** Whether a key there changes a value, also where no text is typed. */
export function isEditableTarget(target: EventTarget | null): boolean {
  return target instanceof HTMLElement && (target.isContentEditable || target.closest(EDITABLE) !== null)
}

export function isShortcutIgnoredTarget(target: EventTarget | null): boolean {
  return target instanceof Element && target.closest(IGNORED_SELECTOR) !== null
}
