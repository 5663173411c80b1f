import type { Principle, PrincipleRelation } from '../kinds/principle.ts'

/** What a principle says of others, without what it says of this one in this way. */
export function relationsWithout(
  { relations = [] }: Pick<Principle, 'relations'>,
  { kind, to }: PrincipleRelation,
): readonly PrincipleRelation[] {
  return relations.filter((held) => held.kind !== kind || held.to.scope !== to.scope || held.to.id !== to.id)
}
