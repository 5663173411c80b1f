import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import type { BlockFactsValue } from '#renderer/records/buildingBlocks/blockFacts.ts'
import { blockPlace } from '#renderer/records/buildingBlocks/blockPlace.ts'
import type { ShellMoves } from '#renderer/shell/parts/moves.ts'

import { solutionsChosenAs } from './chosenSolutions.ts'

interface FactsFrom {
  readonly index: TreeIndex
  nameOfScope(path: string): string
  readonly go: ShellMoves['go']
}

/** What inspectors say of building blocks. */
export function blockFactsOfScope({ index, nameOfScope, go }: FactsFrom): BlockFactsValue {
  return {
    chosenAs: (elementId) =>
      solutionsChosenAs(index, elementId).map(({ block, sbb, scope }) => ({
        block: block.id,
        blockName: block.name,
        sbb,
        scope,
        scopeName: nameOfScope(scope),
      })),
    openBlock: (id, scope) => go(blockPlace(id, scope)),
  }
}
