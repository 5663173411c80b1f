import { useMemo } from 'react'

import type { AgentTree } from '#renderer/agent/session/agentTree.ts'
import { liveObservations } from '#renderer/model/analysis/observationStates.ts'
import type { Finding } from '#renderer/model/checks/finding.ts'
import type { PlatformTree } from '#renderer/model/elements/hosting.ts'
import {
  type RegisterEntry,
  registerOf as registerOfPeople,
  resolvePerson,
} from '#renderer/model/people/registerEntry.ts'
import type { RegisterRow } from '#renderer/model/registers/registerRows.ts'
import type { TechnologyRow } from '#renderer/model/registers/technologyRows.ts'
import type { ListedScopes, ModelAt } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { platformTreeOf } from '#renderer/model/treeIndex/platformTreeOf.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

import { findingsByScope, registerOf, technologyOf } from './treeReading.ts'
import { useShellTree } from './useShellTree.ts'

/** What the scopes say together. */
export interface TreeFindings {
  /** How many the scopes below the home plan. */
  readonly initiatives: number
  /** How many live ones the scopes below the home keep. */
  readonly localObservations: number
  readonly platformTree: PlatformTree
  readonly shellTree: AgentTree
  /** What the checks find today, by scope. */
  treeFindings(): ReadonlyMap<string, readonly Finding[]>
  /** The applications and the technology, each with what is found about it today. */
  register(): readonly RegisterRow[]
  technology(): readonly TechnologyRow[]
}

interface TreeGiven {
  readonly index: TreeIndex
  readonly day: string
  /** Those that the index was made of. */
  readonly models: readonly ModelAt[]
  readonly tree: ListedScopes
  /** The path of the scope whose home is shown. */
  readonly home: string
  readonly scopes: ScopeRepository
  /** Absent until the register is read. */
  readonly people: readonly RegisterEntry[] | undefined
}

export function useTreeFindings({
  index,
  day,
  models,
  tree: listing,
  home,
  scopes,
  people,
}: TreeGiven): TreeFindings {
  const canonical = useMemo(() => {
    const register = people && registerOfPeople(people)
    return register && ((id: string) => resolvePerson(id, register)?.id ?? id)
  }, [people])
  const reading = useMemo(() => ({ index, listing, day, canonical }), [index, listing, day, canonical])
  const shellTree = useShellTree(reading, models, scopes)

  return useMemo(() => {
    const observations = index
      .analysisBelow(home)
      .flatMap((analysis) => liveObservations(analysis.observations))
    return {
      initiatives: index.initiativesBelow(home).length,
      localObservations: observations.length,
      platformTree: platformTreeOf(index),
      shellTree,
      treeFindings: () => findingsByScope(reading),
      register: () => registerOf(reading),
      technology: () => technologyOf(reading),
    }
  }, [index, home, reading, shellTree])
}
