import { createContext, type MouseEvent, useContext } from 'react'

/** What a context menu of a board is about. */
export type CanvasMenuTarget =
  | { readonly kind: 'node'; readonly elementId: string }
  | { readonly kind: 'edge'; readonly connectionId: string }
  /** One bend of a line. */
  | { readonly kind: 'edgeHandle'; readonly connectionId: string; readonly index: number }
  | { readonly kind: 'pane' }
  | { readonly kind: 'selection'; readonly elementIds: readonly string[] }
  | { readonly kind: 'group'; readonly groupId: string }

/** By this what is drawn on a board asks for its menu. */
export interface CanvasMenu {
  open(target: CanvasMenuTarget, event: MouseEvent): void
}

export const CanvasMenuContext = createContext<CanvasMenu>({ open: () => {} })

export function useCanvasMenu(): CanvasMenu {
  return useContext(CanvasMenuContext)
}
