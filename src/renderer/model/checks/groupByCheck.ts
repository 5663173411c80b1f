import { grouped } from '../lists/grouped.ts'
import { CHECK_CATALOGUE, CHECK_WEIGHTS, type CheckEntry, type CheckKey } from './checkCatalogue.ts'

export interface CheckGroup<Found> {
  readonly key: CheckKey
  readonly entry: CheckEntry
  readonly findings: readonly Found[]
}

/** What weighs most comes first; else checks stand in the order in which they were met. */
export function byWeight(one: CheckKey, other: CheckKey): number {
  const rankOf = (key: CheckKey) => CHECK_WEIGHTS.indexOf(CHECK_CATALOGUE[key].weight)
  return rankOf(one) - rankOf(other)
}

export function groupByCheck<Found>(
  findings: readonly Found[],
  checkOf: (finding: Found) => CheckKey,
): readonly CheckGroup<Found>[] {
  const groups = grouped(findings, (finding) => [checkOf(finding)])
  return Array.from(groups.values(), (found) => {
    const key = checkOf(found[0])
    return { key, entry: CHECK_CATALOGUE[key], findings: found }
  }).toSorted((one, other) => byWeight(one.key, other.key))
}
