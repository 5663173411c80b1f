import { createContext, use } from 'react'

import type { Element } from '#renderer/model/kinds/element.ts'
import type { BlockRow } from '#renderer/records/buildingBlocks/blocksAccess.ts'
import type { BlockChange, BlockDocument } from '#renderer/records/buildingBlocks/blockWrites.ts'
import type { Meanwhile } from '#renderer/records/buildingBlocks/writtenMeanwhile.ts'

/** The building block whose page is up. */
export interface BlockUp {
  /** With what the person changed a moment ago. */
  readonly row: BlockRow
  /** Somebody has deleted it meanwhile. */
  readonly isGone: boolean
  /** Why nothing of it can be written now. */
  readonly refusal?: string | undefined
  /** Absent while it is being read. */
  readonly document: BlockDocument | undefined
  /** Answers whether the change stands; for windows, which stay open until then. */
  write(change: BlockChange): Promise<boolean>
  /** Shows the change at once. */
  writeAhead(change: BlockChange, meanwhile?: Meanwhile<Element>): void
}

const BlockContext = createContext<BlockUp | undefined>(undefined)

export const BlockProvider = BlockContext.Provider

export function useBlock(): BlockUp {
  const up = use(BlockContext)
  if (!up) throw new Error('Only the parts of a block’s page ask which block is up.')
  return up
}
