/**
 * While somebody composes a letter, its keys belong to that alone: Enter and Escape end the letter, not the name that it
 * stands in, and the arrows choose among its forms. Said once for the page, so that no field needs to think of it.
 */
export function leaveKeysToComposing(page: GlobalEventHandlers): void {
  const leave = (press: KeyboardEvent) => press.isComposing && press.stopImmediatePropagation()
  page.addEventListener('keydown', leave, { capture: true })
}
