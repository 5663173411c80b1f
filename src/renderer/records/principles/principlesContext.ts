import { createContext, use } from 'react'

import type { PrinciplesAccess } from './principlesAccess.ts'

const PrinciplesContext = createContext<PrinciplesAccess | undefined>(undefined)

export const PrinciplesProvider = PrinciplesContext.Provider

/** The principles as the open scope reads and changes them; nothing where none is open. */
export function usePrinciples(): PrinciplesAccess | undefined {
  return use(PrinciplesContext)
}
