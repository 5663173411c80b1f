import type { Point } from '#renderer/geometry/rectangles.ts'

import type { GridBoard } from './gridBoard.ts'
import { gridLayout } from './gridSearch.ts'

export async function layoutGrid(board: GridBoard): Promise<ReadonlyMap<string, Point> | undefined> {
  const s = performance.now(); const r = gridLayout(board); (globalThis as any).gridMs = performance.now() - s; return r
}
