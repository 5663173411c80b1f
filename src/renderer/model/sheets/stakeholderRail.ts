import type { Element } from '../kinds/element.ts'
import type { Relation } from '../kinds/relation.ts'
import { grouped } from '../lists/grouped.ts'
import { isUnit, unitsAbove } from '../organisation/units.ts'
import { treesOf } from '../technology/treesOf.ts'
import { inSiblingOrder, type TreeRow } from './functionTree.ts'

/** A stakeholder beside a sheet, or a unit that does something on it. */
export interface RailRow extends TreeRow {
  /** Outside the organisation. */
  readonly outside: boolean
  readonly group: 'parties' | 'used' | 'other'
  readonly uses?: RailUse
}

/** What an actor does on a sheet. */
export interface RailUse {
  /** The ids of what is drawn and assigned to the actor, as it is drawn. */
  readonly responsibleFor: readonly string[]
  /** Whether the actor has a lane in the journey. */
  readonly lane: boolean
}

export interface RailOptions {
  /** Shows the units as well that do nothing on the sheet. */
  readonly allUnits?: boolean
  /** Units that stay among the stakeholders. */
  readonly kept?: ReadonlySet<string>
}

/** By actor, given the ids of all that is drawn, in order. */
export function usedHere(
  relations: readonly Relation[],
  drawn: readonly string[],
  laneActors: ReadonlySet<string>,
): ReadonlyMap<string, RailUse> {
  const assigned = grouped(relations, ({ type, targetId }) => (type === 'assigned' ? [targetId] : []))
  const rows = [...new Set(drawn)].flatMap((id) => assigned.get(id) ?? [])
  const byActor = grouped(rows, ({ sourceId }) => [sourceId])
  return new Map(
    [...new Set([...laneActors, ...byActor.keys()])].map((id) => [
      id,
      {
        responsibleFor: [...new Set((byActor.get(id) ?? []).map(({ targetId }) => targetId))],
        lane: laneActors.has(id),
      },
    ]),
  )
}

export function railOf(
  elements: readonly Element[],
  uses: ReadonlyMap<string, RailUse>,
  { allUnits = false, kept = new Set() }: RailOptions = {},
): { readonly actors: readonly RailRow[]; readonly unitsNotDrawn: number } {
  const actors = elements.filter(({ kind }) => kind === 'actor')
  const parties = actors.filter((actor) => !isUnit(actor) || kept.has(actor.id))
  const shown = new Set(parties.flatMap(({ id }) => [id, ...unitsAbove(actors, id)]))
  const units = actorRows(actors).filter(({ element }) => !shown.has(element.id))
  const unused = units.filter(({ element }) => !uses.has(element.id))
  return {
    actors: [
      ...actorRows(actors.filter(({ id }) => shown.has(id))).map((row) => railRow(row, 'parties')),
      ...units.flatMap(({ element }) => {
        const use = uses.get(element.id)
        return use ? [{ ...railRow({ element, depth: 0 }, 'used'), uses: use }] : []
      }),
      ...(allUnits ? unused.map(({ element }) => railRow({ element, depth: 0 }, 'other')) : []),
    ],
    unitsNotDrawn: allUnits ? 0 : unused.length,
  }
}

const railRow = (row: TreeRow, group: RailRow['group']): RailRow => ({
  ...row,
  outside: row.element.outside === true,
  group,
})

/** Each actor before those below. One whose parent is no actor stands at the top, or nobody would see it. */
function actorRows(actors: readonly Element[]): readonly TreeRow[] {
  return treesOf<readonly TreeRow[]>(
    inSiblingOrder(actors),
    ({ parentId }) => parentId,
    (element, below) => [
      { element, depth: 0 },
      ...below.flat().map((row) => ({ ...row, depth: row.depth + 1 })),
    ],
  ).flat()
}
