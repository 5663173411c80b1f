import { useCallback, useMemo } from 'react'

import type { CardNote } from '#renderer/diagram/items/boardItems.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { IndexEntry } from '#renderer/model/treeIndex/indexEntry.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { readOnce } from '#shared/readOnce.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { DescriptionOf } from './useOwnerDescriptions.ts'

export interface StandInNotesInput {
  readonly index: TreeIndex
  /** The open scope. */
  readonly scope: string
  readonly s: Translate
  nameOfScope(path: string): string
  readonly descriptionOf: DescriptionOf
  /** What is wrong with elements of this scope across the tree, in words. */
  readonly warnings?: ReadonlyMap<string, string> | undefined
}

/** What the card of an element says that the open scope only draws; the very same until that changes. */
export function useStandInNotes({
  index,
  scope,
  s,
  nameOfScope,
  descriptionOf,
  warnings,
}: StandInNotesInput): (id: string) => CardNote | undefined {
  const noteOf = useMemo(
    () =>
      readOnce((entry: IndexEntry): CardNote => {
        const { id, master, cachedRef } = entry
        const warning = warnings?.get(id)
        const description = descriptionOf(entry)
        return {
          from: s('standIn.from', { scope: nameOfScope(master ?? cachedRef ?? ROOT_SCOPE) }),
          ...(warning && { warning }),
          ...(description && { description }),
        }
      }),
    [s, nameOfScope, descriptionOf, warnings],
  )
  return useCallback(
    (id) => {
      const entry = index.lookup(id)
      return entry?.drawnIn.includes(scope) ? noteOf(entry) : undefined
    },
    [index, scope, noteOf],
  )
}
