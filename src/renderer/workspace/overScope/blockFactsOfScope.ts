import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import type { BlockFactsValue } from '#renderer/records/buildingBlocks/blockFacts.ts'
import type { ShellMoves } from '#renderer/shell/parts/moves.ts'
import { NOT_YET } from '#shared/appCommands/notYet.ts'
import { given } from '#shared/given.ts'

import { solutionsChosenAs } from './chosenSolutions.ts'

interface FactsFrom {
  readonly index: TreeIndex
  scopeLabel(path: string): string
  readonly go: ShellMoves['go']
}

/** What inspectors say of building blocks; nothing while nobody draws a page for them. */
export function blockFactsOfScope({ index, scopeLabel, go }: FactsFrom): BlockFactsValue | undefined {
  if (NOT_YET.has('blocks')) return undefined
  return {
    chosenAs: (elementId) =>
      solutionsChosenAs(index, elementId).map(({ block, sbb, scope }) => ({
        block: block.id,
        blockName: block.name,
        sbb,
        scope,
        scopeName: scopeLabel(scope),
      })),
    openBlock: (id, scope) => go({ scope: ROOT_SCOPE, page: 'blocks', id, ...given({ look: scope }) }),
  }
}
