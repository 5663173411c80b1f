import { createContext, use } from 'react'

import type { BlocksAccess } from './blocksAccess.ts'

const BlocksContext = createContext<BlocksAccess | undefined>(undefined)

export const BlocksProvider = BlocksContext.Provider

/** The building blocks of the organisation, on the pages over its homes. */
export function useBlocks(): BlocksAccess {
  const access = use(BlocksContext)
  if (!access) throw new Error('no building blocks are around this part of the screen')
  return access
}
