import type { Finding } from '#renderer/model/checks/finding.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { ListedScopes, ModelAt } from '#renderer/model/repositories/readScopes.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

/** All scopes of the organisation, as agents read them. */
export interface AgentTree {
  /** Has the open scope as it was last stored. What is read of it here gives way to the model of its session. */
  index(): TreeIndex
  /** The models that the index was made of. */
  models(): readonly ModelAt[]
  /**
   * What the checks find today, or on another day, in the index or in another one; of an open scope also what only its own
   * model can tell.
   */
  findings(day?: string, index?: TreeIndex): readonly Finding[]
  /** The tree as it is listed; `isListed` tells whether it was. */
  listing(): ListedScopes
  /** Nothing for a scope that is not there, or does not read. */
  read(path: string): Promise<ScopeRead | undefined>
  /** The same without reading the scopes above it. */
  readAlone(path: string): Promise<Omit<ScopeRead, 'ancestorDecisions'> | undefined>
}

/** A scope as it is stored. */
export interface ScopeRead {
  readonly model: StoredModel
  readonly activeDiagramId: string
  /** Of the scopes above it. */
  readonly ancestorDecisions: readonly Decision[]
}
