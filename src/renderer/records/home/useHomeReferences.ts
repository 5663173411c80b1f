import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { referablesIn } from '#renderer/model/references/referables.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { readOnce } from '#shared/readOnce.ts'

import { blockPlace } from '../buildingBlocks/blockPlace.ts'
import { drawRef } from '../references/drawRef.tsx'
import type { ReferenceReads } from '../references/referenceReads.ts'
import type { ReferencesAccess } from '../references/referencesContext.ts'
import { useScopeNames } from '../scopeFields/useScopeNames.ts'

/** What texts on the homes refer to: principles, building blocks and evaluations of every scope. */
export function useHomeReferences(): ReferencesAccess {
  const { t } = useStrings()
  const nameOfScope = useScopeNames()
  const { moves, tree } = useParts()
  const { index } = tree
  const { go } = moves
  return useMemo(() => {
    const keptAt = (scope: string) =>
      index.principlesAt(scope).principles.map((principle) => ({ scope, principle }))
    /** Its scope may have been moved since it was referred to. */
    const found = (scope: string, id: string) =>
      [scope, ...index.principleScopes()].flatMap(keptAt).find(({ principle }) => principle.id === id)

    const reads: ReferenceReads = {
      principle: (scope, id) => found(scope, id)?.principle,
      openPrinciple: (scope, id) => go({ scope: found(scope, id)?.scope ?? scope, page: 'principles', id }),
      block: (id) => index.buildingBlocks().find(({ block }) => block.id === id),
      evaluation: (blockId, scope) =>
        index
          .evaluations()
          .find(({ scope: at, evaluation }) => at === scope && evaluation.block.id === blockId),
      openBlock: (id, path) => go(blockPlace(id, path)),
    }
    const all = readOnce((from: typeof index) =>
      referablesIn({
        principles: from.principleScopes().flatMap(keptAt),
        blocks: from.buildingBlocks(),
        evaluations: from.evaluations(),
        nameOfScope,
        t,
      }),
    )
    return { referables: () => all(index), draw: (fields) => drawRef(fields, reads, t, nameOfScope) }
  }, [nameOfScope, index, go, t])
}
