import type { Rect } from '#renderer/geometry/rectangles.ts'

import type { BoardNode } from './boardItems.ts'

/** Where the canvas has a card now, also while it is dragged or sized. */
export function rectOfNode({ position, width = 0, height = 0, measured }: BoardNode): Rect {
  const { x, y } = position
  return { x, y, width: measured?.width ?? width, height: measured?.height ?? height }
}
