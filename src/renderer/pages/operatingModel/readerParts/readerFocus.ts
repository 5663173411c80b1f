/** Brings the focus to where a record stands on the page. */
export function focusItem(page: HTMLElement, id: string): void {
  markOf(page, id)?.closest<HTMLElement>('button, [role="rowheader"]')?.focus()
}

/** Brings the focus to the first letter in the row of a record, where the page has such rows. */
export function focusFirstCell(page: HTMLElement, id: string): void {
  const row = markOf(page, id)?.closest('[role="row"]')
  const cell = row?.querySelector<HTMLElement>('[role="gridcell"][aria-label]:not([data-folded])')
  // Only the cell at which the matrix is entered can have the focus by itself.
  cell?.setAttribute('tabindex', '-1')
  cell?.focus()
}

/** An id may hold anything, so it is compared and never made a selector. */
function markOf(page: HTMLElement, id: string): HTMLElement | undefined {
  return [...page.querySelectorAll<HTMLElement>('[data-item]')].find((each) => each.dataset['item'] === id)
}

/** Goes on at the way back from a role of a unit type, or else at that role in the type. */
export function focusSlot(reader: HTMLElement, at = 0): void {
  const back = reader.querySelector<HTMLElement>('.operating-back button')
  const slot = [...reader.querySelectorAll<HTMLElement>('.operating-slot')][at]
  ;(back ?? slot)?.focus()
}
