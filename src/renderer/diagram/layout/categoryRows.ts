import { type Point, type Rect, unionRects } from '#renderer/geometry/rectangles.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import { byId, byName } from '#shared/order.ts'

export interface CategoryBox extends Rect {
  readonly id: string
  readonly category?: string | undefined
}

export interface CategoryBand {
  readonly category: string
  readonly rect: Rect
}

/** Left of the rows, for the name of each band. */
const LAYER_NAME_ROOM = 120
const COLUMN_GAP = 28
const ROW_GAP = 96
const PADDING = 12

/** A row for each category, from the highest on the board to the lowest, and last what has none. */
function rowsOf<Box extends CategoryBox>(boxes: readonly Box[]): readonly (readonly Box[])[] {
  const rows = grouped(boxes, (box) => [categoryOf(box)])
  const height = (row: readonly Box[]) => row.reduce((sum, { y }) => sum + y, 0) / row.length
  return [...rows]
    .toSorted(
      ([one, row], [other, otherRow]) =>
        Number(one === '') - Number(other === '') || height(row) - height(otherRow) || byName(one, other),
    )
    .map(([, row]) => row.toSorted((a, b) => a.x - b.x || byId(a.id, b.id)))
}

/** Where each box comes to stand when the categories lie below each other. */
export function categoryLayerMoves(
  boxes: readonly CategoryBox[],
): readonly (Point & { readonly id: string })[] {
  const around = unionRects(boxes)
  if (!around) return []
  let { y } = around
  return rowsOf(boxes).flatMap((row) => {
    const top = y
    let x = around.x + LAYER_NAME_ROOM
    y += Math.max(...row.map(({ height }) => height)) + ROW_GAP
    return row.map(({ id, width }) => {
      const move = { id, x, y: top }
      x += width + COLUMN_GAP
      return move
    })
  })
}

/** A band behind each row, as long as every box has a category and the rows keep apart. */
export function categoryBands(boxes: readonly CategoryBox[]): readonly CategoryBand[] {
  const rows = rowsOf(boxes)
  const all = unionRects(boxes)
  if (!all || rows.length < 2 || boxes.some((box) => categoryOf(box) === '')) return []

  const spans = rows.map((row) => ({ category: categoryOf(row[0]!), ...unionRects(row)! }))
  const fromTop = spans.toSorted((a, b) => a.y - b.y)
  if (fromTop.some(({ y }, i) => i > 0 && y < fromTop[i - 1]!.y + fromTop[i - 1]!.height)) return []

  const x = all.x - LAYER_NAME_ROOM + PADDING / 2
  const width = all.x + all.width + PADDING - x
  return spans.map(({ category, y, height }) => ({
    category,
    rect: { x, y: y - PADDING, width, height: height + 2 * PADDING },
  }))
}

function categoryOf({ category = '' }: CategoryBox): string {
  return category.trim()
}
