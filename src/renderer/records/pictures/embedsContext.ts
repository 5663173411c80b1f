import { createContext, type ReactNode, use } from 'react'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { PictureBytes } from '#renderer/model/repositories/repositories.ts'

/** The views that the texts of a place can show, and what they lead to. */
export interface ViewEmbeds {
  view(id: string): StoredDiagram | undefined
  /** The bytes that are kept under a content address. */
  bytesAt(contentAddress: string): Promise<PictureBytes | undefined>
  openElement(id: string): void
  /** The id itself where the element has no name or is unknown. */
  nameOf(elementId: string): string
  /** Draws a view that is no drawing, as it stands now. */
  live?(view: StoredDiagram): ReactNode
  openView?(id: string): void
}

const ViewEmbedsContext = createContext<ViewEmbeds | undefined>(undefined)

export const ViewEmbedsProvider = ViewEmbedsContext.Provider

/** Nothing where texts show no views. */
export function useViewEmbeds(): ViewEmbeds | undefined {
  return use(ViewEmbedsContext)
}
