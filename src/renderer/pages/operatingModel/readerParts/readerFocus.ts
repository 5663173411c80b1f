/** Brings the focus to where a record stands on the page. */
export function focusItem(page: HTMLElement, id: string): void {
  // An id may hold anything, so it is compared and never made a selector.
  const mark = [...page.querySelectorAll<HTMLElement>('[data-item]')].find(
    (each) => each.dataset['item'] === id,
  )
  mark?.closest<HTMLElement>('button, [role="rowheader"]')?.focus()
}

/** Goes on at the way back from a role of a unit type, or else at that role in the type. */
export function focusSlot(reader: HTMLElement, at = 0): void {
  const back = reader.querySelector<HTMLElement>('.operating-back button')
  const slot = [...reader.querySelectorAll<HTMLElement>('.operating-slot')][at]
  ;(back ?? slot)?.focus()
}
