import { hostingOf } from '#renderer/model/elements/hosting.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { byId } from '#shared/order.ts'

interface OpenScope {
  readonly scope: string
  readonly model: Pick<StoredModel, 'elements' | 'relations'>
  readonly index: TreeIndex
}

/** The scopes whose technology landscapes may show an element: the open one, then those that keep, draw or carry it. */
export function scopesShowing(elementId: string, { scope, model, index }: OpenScope): readonly string[] {
  const { master, drawnIn = [] } = index.lookup(elementId) ?? {}
  const elsewhere = index.rowsOf(elementId).filter((row) => row.scope !== scope)
  const relations = [...model.relations, ...elsewhere.map(({ relation }) => relation)]
  const used = relations
    .filter(({ type, sourceId }) => type === 'uses' && sourceId === elementId)
    .map(({ targetId }) => targetId)
  const { platformIds } = hostingOf({ elements: model.elements, relations }, elementId)
  const keepers = [...platformIds, ...used].map((id) => index.lookup(id)?.master)
  const others = new Set([master, ...drawnIn, ...keepers].filter((path) => path !== undefined))
  others.delete(scope)
  return [scope, ...[...others].toSorted(byId)]
}
