import { createContext, use } from 'react'

import type { PrinciplesAccess } from './principlesAccess.ts'

/** Nothing where no scope is open. */
export const PrinciplesContext = createContext<PrinciplesAccess | undefined>(undefined)

/** The principles as the open scope reads and changes them. */
export function usePrinciples(): PrinciplesAccess {
  const access = use(PrinciplesContext)
  if (!access) throw new Error('no principles are around this part of the screen')
  return access
}
