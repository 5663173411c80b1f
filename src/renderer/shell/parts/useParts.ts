import { createContext, use } from 'react'

import type { ShellParts } from './shellParts.ts'

export const PartsContext = createContext<ShellParts | undefined>(undefined)

/** Whoever reads them is drawn again with the root of the app: they are for screens and bars, never for cards or rows. */
export function useParts(): ShellParts {
  const parts = use(PartsContext)
  if (!parts) throw new Error('no app is around this part of the screen')
  return parts
}
