import { useMemo } from 'react'

import type { CardNote } from '#renderer/diagram/items/boardItems.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { findingSentence } from '#renderer/model/findings/findingWords.ts'
import { identityFindings } from '#renderer/model/findings/identityFindings.ts'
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
}

/** What the card of an element says that the open scope only draws, and what the checks find of it there. */
export function useStandInNotes({
  index,
  scope,
  s,
  nameOfScope,
  descriptionOf,
}: StandInNotesInput): (id: string) => CardNote | undefined {
  const { language } = useStrings()
  return useMemo(() => {
    const noteOf = readOnce((entry: IndexEntry): CardNote => {
      const finding = identityFindings(index, [entry]).find((found) => found.scope === scope)
      const description = descriptionOf(entry)
      return {
        from: s('standIn.from', { scope: nameOfScope(entry.master ?? entry.cachedRef ?? ROOT_SCOPE) }),
        ...(finding && { warning: findingSentence(finding, s, language, nameOfScope) }),
        ...(description && { description }),
      }
    })
    return (id) => {
      const entry = index.lookup(id)
      return entry?.drawnIn.includes(scope) ? noteOf(entry) : undefined
    }
  }, [index, scope, s, language, nameOfScope, descriptionOf])
}
