import { useMemo } from 'react'

import type { CardNote } from '#renderer/diagram/items/boardItems.ts'
import { findingSentence } from '#renderer/model/findings/findingWords.ts'
import { identityFindings } from '#renderer/model/findings/identityFindings.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import type { Translate } from '#shared/words/interpolate.ts'

export interface StandInNotesInput {
  readonly index: TreeIndex
  /** The open scope. */
  readonly scope: string
  readonly s: Translate
  nameOfScope(path: string): string
  readonly descriptions: ReadonlyMap<string, string>
}

/** What the cards of elements say that the open scope only draws, and what the checks find of them there. */
export function useStandInNotes({
  index,
  scope,
  s,
  nameOfScope,
  descriptions,
}: StandInNotesInput): ReadonlyMap<string, CardNote> {
  return useMemo(() => {
    const drawn = index.entries().filter(({ drawnIn }) => drawnIn.includes(scope))
    const found = grouped(identityFindings(index, drawn), (finding) =>
      finding.scope === scope ? [finding.id] : [],
    )
    return new Map(
      drawn.map(({ id, master, cachedRef }): [string, CardNote] => {
        const owner = nameOfScope(master ?? cachedRef ?? ROOT_SCOPE)
        const [finding] = found.get(id) ?? []
        const description = descriptions.get(id)
        return [
          id,
          {
            from: s('standIn.from', { scope: owner }),
            ...(finding && { warning: findingSentence(finding, s, nameOfScope) }),
            ...(description && { description }),
          },
        ]
      }),
    )
  }, [index, scope, s, nameOfScope, descriptions])
}
