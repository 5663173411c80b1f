import { relationLiveAt } from '../elements/relationLiveAt.ts'
import type { Relation } from '../kinds/relation.ts'
import { grouped } from '../lists/grouped.ts'
import type { ConwayOwners } from './conwayOwners.ts'

export interface ConwayLine {
  readonly flow: Relation
  /** The units under which the owners at its ends are shown; absent where an end has no owner. */
  readonly from?: string
  readonly to?: string
  readonly status: 'unowned' | 'inside' | 'declared' | 'undeclared'
  /** The interaction that declares it. */
  readonly interaction?: Relation
}

/** The interfaces that hold on the day, and the interactions that no interface asks for. */
export function conwayLines(
  flows: readonly Relation[],
  owners: ConwayOwners,
  day: string,
): { readonly lines: readonly ConwayLine[]; readonly unused: readonly Relation[] } {
  const { ownerOf, groupOf, interactions } = owners
  const covering = interactionsCovering(owners)
  const used = new Set<Relation>()
  const groupAt = (owner: string | undefined) => (owner === undefined ? undefined : groupOf(owner))

  const lines = flows
    .filter(
      (flow) =>
        flow.sourceId !== flow.targetId &&
        ownerOf.has(flow.sourceId) &&
        ownerOf.has(flow.targetId) &&
        relationLiveAt(flow, day),
    )
    .map((flow): ConwayLine => {
      const [source, target] = [ownerOf.get(flow.sourceId), ownerOf.get(flow.targetId)]
      const [from, to] = [groupAt(source), groupAt(target)]
      const line = { flow, ...(from !== undefined && { from }), ...(to !== undefined && { to }) }
      if (source === undefined || target === undefined) return { ...line, status: 'unowned' }

      const declaring = source === target ? [] : covering(source, target)
      for (const interaction of declaring) used.add(interaction)
      if (from === to) return { ...line, status: 'inside' }
      const [interaction] = declaring
      return interaction ? { ...line, status: 'declared', interaction } : { ...line, status: 'undeclared' }
    })
  return { lines, unused: interactions.filter((interaction) => !used.has(interaction)) }
}

/** Finds what speaks for two owners: a unit that works with another speaks for all units below it. */
function interactionsCovering({ interactions, chainOf }: ConwayOwners) {
  const places = new Map(interactions.map((interaction, place) => [interaction, place]))
  const byEnd = grouped(interactions, ({ sourceId, targetId }) => [sourceId, targetId])
  return (one: string, other: string): readonly Relation[] => {
    const beyond = new Set(chainOf(other))
    const found = chainOf(one).flatMap((unitId) =>
      (byEnd.get(unitId) ?? []).filter(({ sourceId, targetId }) =>
        beyond.has(sourceId === unitId ? targetId : sourceId),
      ),
    )
    return [...new Set(found)].toSorted((a, b) => places.get(a)! - places.get(b)!)
  }
}
