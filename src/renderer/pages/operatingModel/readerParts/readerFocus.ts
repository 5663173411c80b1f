/** Brings the focus to where a record stands on the page. */
export function focusItem(page: HTMLElement, id: string): void {
  // An id may hold anything, so it is compared and never made a selector.
  const mark = [...page.querySelectorAll<HTMLElement>('[data-item]')].find(
    (each) => each.dataset['item'] === id,
  )
  mark?.closest<HTMLElement>('button, [role="rowheader"]')?.focus()
}
