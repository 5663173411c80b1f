import { relationLiveAt } from '#renderer/model/elements/relationLiveAt.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'

import type { Inspected } from '../inspected.ts'

/** Whoever this scope itself links to the function on the day; links that other scopes keep are changed there. */
export function linkedHere(
  { records, element, day }: Pick<Inspected, 'day' | 'element' | 'records'>,
  type: Relation['type'],
): ReadonlySet<string> {
  const links = records.relations.filter(
    (relation) => relation.type === type && relation.targetId === element.id && relationLiveAt(relation, day),
  )
  return new Set(links.map(({ sourceId }) => sourceId))
}
