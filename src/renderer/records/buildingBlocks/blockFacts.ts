import { createContext } from 'react'

/** What a screen knows of building blocks, where it can open one. */
export interface BlockFactsValue {
  /** The blocks for which an element was chosen. */
  chosenAs(elementId: string): readonly ChosenAs[]
  openBlock(blockId: string, scope?: string): void
}

interface ChosenAs {
  readonly block: string
  readonly blockName: string
  /** The name under which the element stands as the block's solution. */
  readonly sbb: string
  /** The path of the scope that keeps the block. */
  readonly scope: string
  readonly scopeName: string
}

export const BlockFactsContext = createContext<BlockFactsValue | undefined>(undefined)

export const BlockFactsProvider = BlockFactsContext.Provider
