import { relationLiveAt } from '#renderer/model/elements/relationLiveAt.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

interface Asked {
  readonly records: Pick<StoredModel, 'relations'>
  readonly element: { readonly id: string }
  readonly day: string
}

/** Whoever this scope itself links to the function on the day; links that other scopes keep are changed there. */
export function linkedHere({ records, element, day }: Asked, type: Relation['type']): ReadonlySet<string> {
  const links = records.relations.filter(
    (relation) => relation.type === type && relation.targetId === element.id && relationLiveAt(relation, day),
  )
  return new Set(links.map(({ sourceId }) => sourceId))
}
