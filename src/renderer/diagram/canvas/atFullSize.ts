const FULL_SIZE = {
  'data-capturing': 'true',
  'data-distance': 'middle',
  'data-labels': 'words',
} as const

/** Has a copy of the element that tells the styles of a board its zoom draw it as it is read at its own size. */
export function showAtFullSize(board: HTMLElement): void {
  for (const [name, value] of Object.entries(FULL_SIZE)) board.setAttribute(name, value)
  board.style.setProperty('--canvas-zoom', '1')
}
