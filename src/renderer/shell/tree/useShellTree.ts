import { useMemo } from 'react'

import type { AgentTree, ScopeRead } from '#renderer/agent/session/agentTree.ts'
import { ancestorScopes } from '#renderer/model/kinds/scopePaths.ts'
import {
  type ListedScopes,
  type ModelAt,
  readScopeKnown,
  readScopesKnown,
} from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { given } from '#shared/given.ts'

import { useLatest } from '../places/useLatest.ts'
import { findingsOn, treeFindings, type TreeReading } from './treeReading.ts'

/**
 * The organisation as agents and the moves of the shell read it, made once for each source. Its answers are always those
 * of the moment.
 */
export function useShellTree(
  reading: TreeReading,
  models: readonly ModelAt[],
  scopes: ScopeRepository,
): AgentTree {
  const latest = useLatest({ reading, models })

  return useMemo(
    () => ({
      index: () => latest.current.reading.index,
      models: () => latest.current.models,
      listing: () => latest.current.reading.listing,
      read: (path) => readWithAbove(scopes, path, latest.current.reading.listing),
      readAlone: (path) => readScopeKnown(scopes, path, scopeAt(latest.current.reading.listing, path)?.id),
      findings(day, index) {
        const { reading: now } = latest.current
        const isNow = (day ?? now.day) === now.day && (index ?? now.index) === now.index
        return isNow ? treeFindings(now) : findingsOn({ ...now, ...given({ day, index }) })
      },
    }),
    [latest, scopes],
  )
}

/** By the ids of the listing: to list the tree again is most of the cost of reading a scope of a folder. */
async function readWithAbove(
  scopes: ScopeRepository,
  path: string,
  listing: ListedScopes,
): Promise<ScopeRead | undefined> {
  const idAt = (address: string) => scopeAt(listing, address)?.id
  const [scope, ...above] = await readScopesKnown(scopes, [path, ...ancestorScopes(path)], idAt)
  if (!scope) return undefined
  const { model, activeDiagramId } = scope
  return { model, activeDiagramId, ancestorDecisions: above.flatMap((each) => each?.model.decisions ?? []) }
}
