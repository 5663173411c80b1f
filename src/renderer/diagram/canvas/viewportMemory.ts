import type { BoardViewport } from '#renderer/kit/zoom/frameInRoom.ts'

/** Where the person left each board, for as long as its editor lives. */
export interface ViewportMemory {
  keep(diagramId: string, viewport: BoardViewport): void
  recall(diagramId: string): BoardViewport | undefined
  /** The board is framed afresh when it is next opened. */
  forget(diagramId: string): void
}

export function viewportMemory(): ViewportMemory {
  const kept = new Map<string, BoardViewport>()
  return {
    keep: (diagramId, { x, y, zoom }) => void kept.set(diagramId, { x, y, zoom }),
    recall: (diagramId) => kept.get(diagramId),
    forget: (diagramId) => void kept.delete(diagramId),
  }
}
