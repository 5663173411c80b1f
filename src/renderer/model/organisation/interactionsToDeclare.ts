import { unitOn } from '../kinds/inForce.ts'
import type { Relation } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { conwayLines } from './conwayLines.ts'
import { type ConwayInput, conwayOwners } from './conwayOwners.ts'
import type { BeforeAndAfter, Reorganisation } from './planReorganisation.ts'

export interface InteractionToDeclare {
  /** The unit that is to declare it. */
  readonly unitId: string
  readonly withId: string
  /** The interfaces that ask for it. */
  readonly flows: readonly Relation[]
}

/** What units have to say of how they work together once a plan has made or moved them. */
export function interactionsToDeclare(
  input: ConwayInput,
  { introduces, moves }: Reorganisation,
  { before, after }: BeforeAndAfter,
): readonly InteractionToDeclare[] {
  const planned = new Set([...introduces, ...moves].map(({ unitId }) => unitId))
  if (planned.size === 0) return []

  const then = conwayOwners(input, before)
  const covered = new Map(
    conwayLines(input.flows, then).lines.map(({ flow, interaction }) => [flow, interaction]),
  )
  const now = conwayOwners(input, after)
  const stands = (unitId: string) => {
    const unit = recordsById(now.units).get(unitId)
    return unit !== undefined && unitOn(unit, after)
  }
  /** The highest unit on this side of an interface that is the plan's own doing. */
  const plannedSide = (end: string, other: string) => {
    const beyond = new Set(now.chainOf(other))
    return now.chainOf(end).findLast((unitId) => planned.has(unitId) && !beyond.has(unitId))
  }
  /** With whom the interface was declared until now. */
  const formerPartner = (interaction: Relation | undefined, owner: string, other: string) =>
    interaction &&
    [interaction.sourceId, interaction.targetId].find(
      (unitId) => then.chainOf(other).includes(unitId) && !then.chainOf(owner).includes(unitId),
    )

  const pairs = new Map<string, InteractionToDeclare & { readonly flows: Relation[] }>()
  for (const { flow, from, to, status } of conwayLines(input.flows, now).lines) {
    if (status !== 'undeclared' || from === undefined || to === undefined) continue
    const [fromSide, toSide] = [plannedSide(from, to), plannedSide(to, from)]
    const unitId = fromSide ?? toSide
    if (unitId === undefined) continue

    const [owner, other] = fromSide === undefined ? [to, from] : [from, to]
    const partners = [
      formerPartner(covered.get(flow), owner, other),
      fromSide === undefined ? undefined : toSide,
    ]
    const withId = partners.find((id) => id !== undefined && id !== unitId && stands(id)) ?? other
    const key = [unitId, withId].toSorted().join('\n')
    const pair = pairs.get(key) ?? { unitId, withId, flows: [] }
    pair.flows.push(flow)
    pairs.set(key, pair)
  }
  return [...pairs.values()]
}
