import { createContext, use } from 'react'

import type { PosterDrawing } from './posterTypes.ts'

export const PosterDrawingContext = createContext<PosterDrawing | undefined>(undefined)

/** Stays the same while somebody moves about on the poster, picks something or looks for it. */
export function usePosterDrawing(): PosterDrawing {
  const drawing = use(PosterDrawingContext)
  if (!drawing) throw new Error('no poster is drawn around this')
  return drawing
}
