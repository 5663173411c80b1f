import { useMemo } from 'react'

import type { Finding } from '#renderer/model/checks/finding.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import { ancestorScopes } from '#renderer/model/kinds/scopePaths.ts'
import type { TechnologyRow } from '#renderer/model/registers/technologyRows.ts'
import {
  type ListedScopes,
  readScopesKnown,
  type ScopeSnapshot,
} from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { flattenScopes, isListed, scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { type TreeRecords, treeRecords } from '#renderer/model/treeIndex/treeRecords.ts'

import { useLatest } from '../places/useLatest.ts'
import { findingsOn, technologyOf, treeFindings, type TreeReading } from './treeReading.ts'

type Indexed = Pick<
  TreeIndex,
  | 'analysisBelow'
  | 'assignments'
  | 'checkMarks'
  | 'explainedFromAbove'
  | 'initiativesBelow'
  | 'lookup'
  | 'moves'
  | 'operatingModel'
  | 'register'
  | 'rowsTo'
  | 'units'
  | 'unread'
>

/** The organisation as agents and the moves of the shell read it. Its answers are always those of the moment. */
export interface ShellTree extends Indexed {
  /** Whether the organisation has been listed yet. */
  listed(): boolean
  /** The organisation first, and each scope before those below it. */
  scopes(): readonly ListedScope[]
  read(path: string): Promise<ScopeWithAbove | undefined>
  /** Those of today, or of another day. */
  findings(day?: string): readonly Finding[]
  /** The platforms and their services, each with what is found about it today. */
  technology(): readonly TechnologyRow[]
  records(): TreeRecords
}

interface ListedScope extends Pick<ScopeSummary, 'kind' | 'name' | 'path' | 'unitTypeId'> {
  /** How many views it has. */
  readonly views: number
}

/** A scope, with the decisions of those above it, the nearest first. */
interface ScopeWithAbove extends Pick<ScopeSnapshot, 'activeDiagramId' | 'model'> {
  readonly ancestorDecisions: readonly Decision[]
}

/** Made once for each source. */
export function useShellTree(reading: TreeReading, scopes: ScopeRepository): ShellTree {
  const latest = useLatest(reading)

  return useMemo(() => {
    const now = () => latest.current.index
    return {
      listed: () => isListed(latest.current.listing),
      scopes: () => flattenScopes(latest.current.listing).map(listedScope),
      read: (path) => readWithAbove(scopes, path, latest.current.listing),
      lookup: (id) => now().lookup(id),
      register: () => now().register(),
      rowsTo: (id, types) => now().rowsTo(id, types),
      initiativesBelow: (path) => now().initiativesBelow(path),
      analysisBelow: (path) => now().analysisBelow(path),
      explainedFromAbove: (path) => now().explainedFromAbove(path),
      units: () => now().units(),
      assignments: () => now().assignments(),
      checkMarks: () => now().checkMarks(),
      moves: () => now().moves(),
      operatingModel: () => now().operatingModel(),
      unread: () => now().unread(),
      findings: (day) =>
        day === undefined ? treeFindings(latest.current) : findingsOn({ ...latest.current, day }),
      technology: () => technologyOf(latest.current),
      records() {
        const { index, listing, day } = latest.current
        return treeRecords(index, flattenScopes(listing), day)
      },
    }
  }, [latest, scopes])
}

function listedScope({ path, name, kind, unitTypeId, diagrams: views }: ScopeSummary): ListedScope {
  return { path, name, ...(kind && { kind }), ...(unitTypeId && { unitTypeId }), views }
}

/** By the ids of the listing: to list the tree again is most of the cost of reading a scope of a folder. */
async function readWithAbove(
  scopes: ScopeRepository,
  path: string,
  listing: ListedScopes,
): Promise<ScopeWithAbove | undefined> {
  const idAt = (address: string) => scopeAt(listing, address)?.id
  const [scope, ...above] = await readScopesKnown(scopes, [path, ...ancestorScopes(path)], idAt)
  if (!scope) return undefined
  const { model, activeDiagramId } = scope
  return { model, activeDiagramId, ancestorDecisions: above.flatMap((each) => each?.model.decisions ?? []) }
}
