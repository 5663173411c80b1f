import { type ReactNode, createContext, use, useState } from 'react'

import type { DraftSurface } from './heldDrafts.ts'

export const DraftSurfaceContext = createContext<DraftSurface | undefined>(undefined)

/** Every draft held inside belongs to the surface. */
export function DraftArea({ surface, children }: { surface: DraftSurface; children: ReactNode }) {
  return <DraftSurfaceContext value={surface}>{children}</DraftSurfaceContext>
}

/** A surface for the life of the component, within the one around it. */
export function useDraftSurface(): DraftSurface {
  const parent = use(DraftSurfaceContext)
  const [surface] = useState<DraftSurface>(() => ({ parent }))
  return surface
}
