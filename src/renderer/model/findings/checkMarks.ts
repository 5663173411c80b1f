import { byId } from '#shared/order.ts'

import { isMarkable } from '../checks/checkCatalogue.ts'
import { type CheckMark, checkMarkId } from '../kinds/checkMark.ts'
import { grouped } from '../lists/grouped.ts'
import type { IndexedModel } from '../repositories/indexedModel.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'
import { type AnyFinding, findingCheck, findingKey, isDateFinding, isScoped } from './findingKeys.ts'

/** A mark, with the scope that keeps it. */
export interface KeptMark {
  readonly scope: string
  readonly mark: CheckMark
}

/** A finding, with the scope whose dates were checked where it is one of those. */
export interface Checked {
  readonly finding: AnyFinding
  readonly checkedIn?: string
}

export interface SplitByMarks<Item> {
  readonly shown: readonly Item[]
  /** What somebody accepted as intended, with the mark that says so. */
  readonly marked: readonly (KeptMark & { readonly item: Item })[]
}

export function checkMarkFor(
  finding: AnyFinding,
  { on, reason = '' }: { readonly on: string; readonly reason?: string },
): CheckMark {
  const why = reason.trim()
  return { check: findingCheck(finding), key: findingKey(finding), on, ...(why !== '' && { reason: why }) }
}

/** Parts what still stands from what somebody accepted. What carries no finding is never accepted. */
export function splitMarked<Item>(
  items: readonly Item[],
  kept: readonly KeptMark[],
  checkedOf: (item: Item) => Checked | undefined,
): SplitByMarks<Item> {
  const byMark = grouped(
    kept.filter(({ mark }) => isMarkable(mark.check)),
    ({ mark }) => [inAnyOrder(checkMarkId(mark))],
  )
  const checks = new Set(kept.map(({ mark }) => mark.check))
  const markOn = ({ finding, checkedIn }: Checked) => {
    if (!checks.has(findingCheck(finding))) return undefined
    // What a Conway map shows may be marked in any scope.
    const scope = isScoped(finding) ? finding.scope : isDateFinding(finding) ? checkedIn : undefined
    const id = checkMarkId({ check: findingCheck(finding), key: findingKey(finding) })
    return byMark.get(inAnyOrder(id))?.find((each) => scope === undefined || each.scope === scope)
  }
  const read = items.map((item) => {
    const checked = checkedOf(item)
    return { item, accepted: checked && markOn(checked) }
  })
  return {
    shown: read.flatMap(({ item, accepted }) => (accepted ? [] : [item])),
    marked: read.flatMap(({ item, accepted }) => (accepted ? [{ ...accepted, item }] : [])),
  }
}

/** A finding may name what it is about in the order of the scopes, and scopes move. The first two words stay in place. */
function inAnyOrder(id: string): string {
  const [check = '', about = '', ...others] = id.split(' ')
  return [check, about, ...others.toSorted(byId)].join(' ')
}

/** The marks of all scopes; those of the open one as its model has them now. */
export function checkMarksHere(
  index: Pick<TreeIndex, 'checkMarks'>,
  scope: string,
  { checkMarks = [] }: Pick<IndexedModel, 'checkMarks'>,
): readonly KeptMark[] {
  return [
    ...index.checkMarks().filter((kept) => kept.scope !== scope),
    ...checkMarks.map((mark) => ({ scope, mark })),
  ]
}
