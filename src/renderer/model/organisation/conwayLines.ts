import { relationLiveAt } from '../elements/relationLiveAt.ts'
import type { Relation } from '../kinds/relation.ts'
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

/** The interfaces that hold on the day, and the interactions for which they ask. */
export function conwayLines(
  flows: readonly Relation[],
  { day, ownerOf, groupOf, covering }: ConwayOwners,
): { readonly lines: readonly ConwayLine[]; readonly used: ReadonlySet<Relation> } {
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
  return { lines, used }
}
