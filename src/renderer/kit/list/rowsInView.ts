/** How many rows of this height a page of the list holds, less the one that stays in sight. */
export function rowsInView(row: HTMLElement): number {
  const room = scrollerAround(row)?.clientHeight ?? window.innerHeight
  return Math.max(1, Math.floor(room / Math.max(1, row.offsetHeight)) - 1)
}

function scrollerAround(row: HTMLElement): HTMLElement | undefined {
  for (let around = row.parentElement; around; around = around.parentElement) {
    const scrolls = /auto|scroll/.test(getComputedStyle(around).overflowY)
    if (scrolls && around.scrollHeight > around.clientHeight) return around
  }
  return undefined
}
