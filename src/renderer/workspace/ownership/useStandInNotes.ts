import { useMemo } from 'react'

import type { CardNote } from '#renderer/diagram/items/boardItems.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import type { Translate } from '#shared/words/interpolate.ts'

type ById = ReadonlyMap<string, string>

export interface StandInNotesInput {
  readonly index: TreeIndex
  /** The open scope. */
  readonly scope: string
  readonly s: Translate
  nameOfScope(path: string): string
  readonly descriptions: ById
  /** What is wrong with elements of this scope across the tree, in words. */
  readonly warnings?: ById | undefined
}

/** What the cards of elements say that the open scope only draws. */
export function useStandInNotes({
  index,
  scope,
  s,
  nameOfScope,
  descriptions,
  warnings,
}: StandInNotesInput): ReadonlyMap<string, CardNote> {
  return useMemo(() => {
    const drawn = index.entries().filter(({ drawnIn }) => drawnIn.includes(scope))
    return new Map(
      drawn.map(({ id, master, cachedRef }): [string, CardNote] => {
        const owner = nameOfScope(master ?? cachedRef ?? ROOT_SCOPE)
        const warning = warnings?.get(id)
        const description = descriptions.get(id)
        return [
          id,
          {
            from: s('standIn.from', { scope: owner }),
            ...(warning && { warning }),
            ...(description && { description }),
          },
        ]
      }),
    )
  }, [index, scope, s, nameOfScope, descriptions, warnings])
}
