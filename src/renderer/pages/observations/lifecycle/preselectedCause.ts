import { causesForProposal } from '#renderer/model/analysis/solutions.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'

/** The root cause that a new solution is probably for, by what is selected on the page. */
export function preselectedCause(
  causes: readonly Cause[],
  selected: { readonly cause?: Cause; readonly solution?: Solution } | undefined,
): string | undefined {
  const offered = new Set(causesForProposal(causes).map(({ id }) => id))
  const near = [selected?.cause?.id, ...(selected?.solution?.addresses.map(({ id }) => id) ?? [])]
  return near.find((id) => id !== undefined && offered.has(id))
}
