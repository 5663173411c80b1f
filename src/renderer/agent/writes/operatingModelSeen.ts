import type { Role } from '#renderer/model/kinds/role.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'

import type { ReadView } from '../session/toolView.ts'

interface OperatingModelSeen {
  readonly unitTypes: readonly UnitType[]
  readonly roles: readonly Role[]
}

/** The unit types and roles of the organisation; nothing where it did not read, so that no id can be called unknown. */
export function operatingModelSeen({
  scope,
  model,
  tree,
}: Pick<ReadView, 'model' | 'scope' | 'tree'>): OperatingModelSeen | undefined {
  const index = tree.index()
  if (scope !== ROOT_SCOPE) return index.scopes().includes(ROOT_SCOPE) ? index.operatingModel() : undefined
  const { unitTypes = [], roles = [] } = storedForm(model)
  return { unitTypes, roles }
}
