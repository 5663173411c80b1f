import { causesForProposal } from '#renderer/model/analysis/solutions.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'

import type { HeldRecord } from '../readers/selectedRecord.ts'

/** The root cause that a new solution is probably for, by what is selected on the page. */
export function preselectedCause(
  causes: readonly Cause[],
  selected: HeldRecord | undefined,
): string | undefined {
  if (selected?.scope !== undefined) return undefined
  const offered = new Set(causesForProposal(causes).map(({ id }) => id))
  const near = selected?.kind === 'solution' ? selected.record.addresses : selected ? [selected.record] : []
  return near.find(({ id }) => offered.has(id))?.id
}
