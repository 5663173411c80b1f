import type { Principle, PrincipleGroup } from '../kinds/principle.ts'
import { isStanding } from './principleRefusal.ts'

export interface PrincipleSection {
  /** Absent for the principles that are filed nowhere. */
  readonly group?: PrincipleGroup
  readonly principles: readonly Principle[]
}

/** A scope's principles, each under the first group that it names. */
export function groupedPrinciples(
  principles: readonly Principle[],
  groups: readonly PrincipleGroup[],
): readonly PrincipleSection[] {
  const listed = new Set(groups.map(({ id }) => id))
  const standing = principles.filter(isStanding).toSorted((one, other) => one.number - other.number)
  const isFiledUnder = ({ groups: [first, ...others] }: Principle, { id }: PrincipleGroup) =>
    first === id || (first !== undefined && !listed.has(first) && others.includes(id))

  return [
    ...groups.map((group) => ({
      group,
      principles: standing.filter((principle) => isFiledUnder(principle, group)),
    })),
    { principles: standing.filter((principle) => !principle.groups.some((id) => listed.has(id))) },
  ].filter((section) => section.principles.length > 0)
}
