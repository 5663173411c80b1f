const CELLS = '[role="gridcell"]:not(.kit-matrix__answer, [data-folded])'

/** Brings the focus to where a record stands on the page, or to the first cell of its row. */
export function focusItem(page: HTMLElement, id: string, how: { readonly inCells?: true } = {}): void {
  // An id may hold anything, so it is compared and never made a selector.
  const mark = [...page.querySelectorAll<HTMLElement>('[data-item]')].find(
    (each) => each.dataset['item'] === id,
  )
  const name = mark?.closest<HTMLElement>('button, [role="rowheader"]')
  const cell = how.inCells && name?.parentElement?.querySelector<HTMLElement>(CELLS)
  ;(cell || name)?.focus()
}
