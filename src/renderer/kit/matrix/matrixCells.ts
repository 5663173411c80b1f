import type { MatrixPlace } from './matrixKeys.ts'

/** A grid of thousands of cells carries no address in each: its rows know their place, and a cell stands by order. */
const HEAD = 1

/** The place of the cell in which an element lies. The corner and the answers are no cells. */
export function placeAround(target: EventTarget, answers: number): MatrixPlace | undefined {
  const cell = target instanceof Element ? target.closest('[data-row] > *') : null
  const line = cell?.parentElement
  if (!cell || !line) return undefined

  const row = Number(line.dataset['row'])
  const at = [...line.children].indexOf(cell)
  if (at === 0) return row < 0 ? undefined : { row, column: -1 }
  return at < HEAD + answers ? undefined : { row, column: at - HEAD - answers }
}

export function cellAt(
  grid: Element | null,
  { row, column }: MatrixPlace,
  answers: number,
): HTMLElement | undefined {
  const cell = grid?.querySelector(`[data-row="${row}"]`)?.children[column < 0 ? 0 : HEAD + answers + column]
  return cell instanceof HTMLElement ? cell : undefined
}
