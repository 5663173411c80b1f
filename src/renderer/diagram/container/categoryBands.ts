import { type Rect, unionRects } from '#renderer/geometry/rectangles.ts'

export interface CategoryBox extends Rect {
  readonly id: string
  readonly category?: string | undefined
}

export interface CategoryBand {
  readonly category: string
  readonly rect: Rect
}

const PADDING = 12

/** A band for each category, where all boxes have one and stand in rows that keep apart. */
export function categoryBands(boxes: readonly CategoryBox[]): CategoryBand[] {
  const rows = new Map<string, CategoryBox[]>()
  for (const box of boxes) {
    const category = box.category?.trim() ?? ''
    rows.set(category, [...(rows.get(category) ?? []), box])
  }
  const all = unionRects(boxes)
  if (!all || rows.size < 2 || rows.has('')) return []

  const bands = [...rows].map(([category, row]) => {
    const { y, height } = unionRects(row)!
    const rect = {
      x: all.x - PADDING,
      y: y - PADDING,
      width: all.width + 2 * PADDING,
      height: height + 2 * PADDING,
    }
    return { category, rect }
  })
  const inOrder = bands.toSorted((one, other) => one.rect.y - other.rect.y)
  const overlap = inOrder.some(({ rect }, at) => {
    const before = inOrder[at - 1]?.rect
    return before !== undefined && rect.y + PADDING < before.y + before.height - PADDING
  })
  return overlap ? [] : inOrder
}
