import { createContext, useContext } from 'react'

import type { Rect } from '#renderer/geometry/rectangles.ts'

/** By this a card hands over the size that a person dragged it to. */
export interface NodeResize {
  commitResize(elementId: string, rect: Rect): void
  /** Exactly one card or line is selected; only then a card shows its handles. */
  readonly singleSelection: boolean
}

export const NodeResizeContext = createContext<NodeResize>({ commitResize: () => {}, singleSelection: true })

export function useNodeResize(): NodeResize {
  return useContext(NodeResizeContext)
}
