/** Marks what keeps every key to itself. */
export const SHORTCUTS_IGNORE_ATTR = 'data-shortcuts-ignore'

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
