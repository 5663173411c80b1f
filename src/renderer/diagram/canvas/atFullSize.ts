const FULL_SIZE = {
  'data-capturing': 'true',
  'data-distance': 'middle',
  'data-labels': 'words',
} as const

/** Draws the board around an element as it is read at its own size, for a picture; the answer undoes that. */
export function atFullSize(element: Element): () => void {
  const board = element.closest<HTMLElement>('[data-distance]')
  if (!board) return () => {}
  const before = Object.keys(FULL_SIZE).map((name) => [name, board.getAttribute(name)] as const)
  const zoom = board.style.getPropertyValue('--canvas-zoom')
  for (const [name, value] of Object.entries(FULL_SIZE)) board.setAttribute(name, value)
  board.style.setProperty('--canvas-zoom', '1')
  return () => {
    for (const [name, value] of before) {
      if (value === null) board.removeAttribute(name)
      else board.setAttribute(name, value)
    }
    board.style.setProperty('--canvas-zoom', zoom)
  }
}
