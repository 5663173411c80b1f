import { useMemo } from 'react'

import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { IndexedModel } from '#renderer/model/repositories/indexedModel.ts'
import type { SearchSource } from '#renderer/model/search/ranking.ts'
import type { SearchedModel } from '#renderer/model/search/recordIndex.ts'
import { treeSources } from '#renderer/model/search/treeSources.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { useFrame, useFrameStore, useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { readOnce } from '#shared/readOnce.ts'

import { useWholeScopes } from '../scopeTree/useWholeScopes.ts'

const NOTHING: SearchedModel = {}

/** What a search from the present place goes through: the open scope as it stands now, then all others. */
export function useSearchSources(): readonly SearchSource[] {
  const path = useScopeUp()
  const session = useFrame(useFrameStore(), 'session')
  const { index } = useParts().tree
  const scopes = useSearchedScopes()
  const open = session?.snapshot().model
  return useMemo(() => {
    const model = open ?? scopes.find((scope) => scope.path === path)?.model ?? NOTHING
    return treeSources({ here: { path, model }, scopes, masterOf: (id) => index.lookup(id)?.master })
  }, [path, open, scopes, index])
}

/** Each scope answers with what the index has of it until it has been read. */
function useSearchedScopes(): readonly { readonly path: string; readonly model: SearchedModel }[] {
  const { organisation, tree } = useParts()
  const { read } = useWholeScopes(ROOT_SCOPE)
  return useMemo(() => {
    const models = new Map(tree.models.map(({ path, model }) => [path, model]))
    return flattenScopes(organisation.tree).flatMap(({ path }) => {
      const indexed = models.get(path)
      const model = read.get(path)?.whole?.model ?? (indexed && withoutComments(indexed))
      return model ? [{ path, model }] : []
    })
  }, [organisation.tree, tree.models, read])
}

/** The index keeps of a comment only what it is about. */
const withoutComments = readOnce(({ comments: _comments, ...model }: IndexedModel): SearchedModel => model)
