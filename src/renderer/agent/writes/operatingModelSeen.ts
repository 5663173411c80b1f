import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { type StoredModel, storedForm } from '#renderer/model/kinds/workingModel.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

import type { ReadView } from '../session/toolView.ts'

export type OperatingModel = ReturnType<TreeIndex['operatingModel']>

/** The operating model of the organisation; nothing where it did not read, so that no id can be called unknown. */
export function operatingModelSeen({
  scope,
  model,
  tree,
}: Pick<ReadView, 'model' | 'scope' | 'tree'>): OperatingModel | undefined {
  const index = tree.index()
  if (scope !== ROOT_SCOPE) return index.scopes().includes(ROOT_SCOPE) ? index.operatingModel() : undefined
  return operatingModelIn(storedForm(model))
}

/** What the model of the organisation says of it. */
export function operatingModelIn({
  unitTypes = [],
  roles = [],
  responsibilities = [],
  operatingRules = [],
  aspectScales = [],
}: StoredModel): OperatingModel {
  return { unitTypes, roles, responsibilities, operatingRules, aspectScales }
}
