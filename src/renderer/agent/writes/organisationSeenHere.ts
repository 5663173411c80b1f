import { type Model, storedForm } from '#renderer/model/kinds/workingModel.ts'
import { indexedModel } from '#renderer/model/repositories/indexedModel.ts'
import type { OrganisationAt } from '#renderer/model/treeIndex/organisationAt.ts'
import { organisationHere } from '#renderer/model/treeIndex/organisationHere.ts'

import type { AgentTree } from '../session/agentTree.ts'

interface SeenFrom {
  readonly scope: string
  readonly model: Model
  readonly tree: AgentTree
}

/** The whole organisation, with the open scope as the call finds it: in a batch, as the steps before have left it. */
export function organisationSeenHere({ scope, model, tree }: SeenFrom): OrganisationAt {
  return organisationHere(tree.index(), scope, indexedModel(storedForm(model)))
}
