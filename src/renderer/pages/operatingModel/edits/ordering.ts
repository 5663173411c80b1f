import { type Command, transaction } from '#renderer/model/commands/command.ts'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import { movedTo } from '#renderer/model/lists/movedTo.ts'
import { responsibilityGroups } from '#renderer/model/organisation/duties.ts'
import { inOwnOrder, placesAnew, renumbered } from '#renderer/model/organisation/ownOrder.ts'
import { unitTypeLanes } from '#renderer/model/organisation/unitTypeLanes.ts'

import { LIST_OF, type OperatingKind, type OperatingModel } from '../operatingModel.ts'
import { groupOf } from './fieldEdits.ts'

/** Towards the beginning, or towards the end. */
export type Step = -1 | 1

/** Each answers nothing where the record stands at that end already. */
export function moveUnitType({ unitTypes }: OperatingModel, id: string, step: Step): Command | undefined {
  const { lanes, nowhere } = unitTypeLanes(unitTypes)
  const siblings = [...lanes.map(({ types }) => types), nowhere].find((types) =>
    types.some((type) => type.id === id),
  )
  return siblings && movedBy('unitType', siblings, id, step)
}

export function moveRole({ roles }: OperatingModel, id: string, step: Step): Command | undefined {
  return movedBy('role', inOwnOrder(roles), id, step)
}

/** Past the next one of its own group. */
export function moveResponsibility(
  { responsibilities }: OperatingModel,
  id: string,
  step: Step,
): Command | undefined {
  const ordered = inOwnOrder(responsibilities)
  const at = ordered.findIndex((each) => each.id === id)
  const moving = ordered[at]
  if (!moving) return undefined
  const mates = ordered.filter((each) => groupOf(each) === groupOf(moving))
  const mate = mates[mates.indexOf(moving) + step]
  return mate && reordered('responsibility', renumbered(ordered, at, ordered.indexOf(mate)))
}

/** Past the next group; the responsibilities of each then stand together. */
export function moveGroup(
  { responsibilities }: OperatingModel,
  group: string,
  step: Step,
): Command | undefined {
  const groups = responsibilityGroups(inOwnOrder(responsibilities))
  const named = groups.filter((each) => each.group !== '')
  const at = named.findIndex((each) => each.group === group.trim())
  if (!named[at] || !named[at + step]) return undefined
  const moved = [...movedTo(named, at, at + step), ...groups.filter((each) => each.group === '')]
  return reordered('responsibility', placesAnew(moved.flatMap((each) => each.responsibilities)))
}

function movedBy(
  kind: OperatingKind,
  ordered: readonly { readonly id: string; readonly order?: number }[],
  id: string,
  step: Step,
): Command | undefined {
  const at = ordered.findIndex((each) => each.id === id)
  return ordered[at] && ordered[at + step] ? reordered(kind, renumbered(ordered, at, at + step)) : undefined
}

function reordered(
  kind: OperatingKind,
  rows: readonly { readonly id: string; readonly order: number }[],
): Command | undefined {
  if (rows.length === 0) return undefined
  const { update } = plainCommands(LIST_OF[kind])
  return transaction(rows.map(({ id, order }) => update(id, { order })))
}
