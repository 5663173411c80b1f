import type { Finding } from '#renderer/model/checks/finding.ts'
import { provable } from '#renderer/model/checks/provable.ts'
import { applicationOwner } from '#renderer/model/elements/applicationOwner.ts'
import { identityFindings } from '#renderer/model/findings/identityFindings.ts'
import { organisationFindings } from '#renderer/model/findings/organisationFindings.ts'
import type { Canonical } from '#renderer/model/kinds/holders.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import { type RegisterRow, registerRows } from '#renderer/model/registers/registerRows.ts'
import { type TechnologyRow, technologyRows } from '#renderer/model/registers/technologyRows.ts'
import type { ListedScopes } from '#renderer/model/repositories/readScopes.ts'
import { principleFindings } from '#renderer/model/treeIndex/principleFindings.ts'
import { flattenScopes, isListed } from '#renderer/model/treeIndex/scopeTree.ts'
import { principleReadsAt, topicFindings } from '#renderer/model/treeIndex/topics.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { readOnce } from '#shared/readOnce.ts'

/** The organisation as it was last listed and indexed, on the day of that. */
export interface TreeReading {
  readonly index: TreeIndex
  readonly listing: ListedScopes
  readonly day: string
  /** Absent until the register of people is read. */
  readonly canonical?: Canonical | undefined
}

/**
 * All that the checks of the whole tree find. Like the rows below it is worked out only once a screen or an agent
 * asks for it: after each change of any scope that would cost a large organisation more than the change itself.
 */
export const treeFindings = readOnce(findingsOn)

export function findingsOn({ index, listing, day, canonical }: TreeReading): readonly Finding[] {
  return [
    ...identityFindings(index),
    ...organisationFindings(index, day, canonical),
    ...topicalFindings(index, listing, day),
  ]
}

export const findingsByScope = readOnce((reading: TreeReading) =>
  grouped(treeFindings(reading), ({ scope }) => [scope]),
)

export const registerOf = readOnce((reading: TreeReading): readonly RegisterRow[] =>
  registerRows(reading.index, treeFindings(reading), reading.day),
)

export const technologyOf = readOnce((reading: TreeReading): readonly TechnologyRow[] =>
  technologyRows(reading.index, treeFindings(reading), reading.day),
)

/** Beside the tree this always shows, so it does without the rows of the register, which cost more. */
export const applicationsCounted = readOnce((index: TreeIndex) => {
  const applications = index.entries().filter(({ kind }) => kind === 'application')
  return {
    applications: applications.length,
    owned: applications.filter((entry) => applicationOwner(entry).kind !== 'none').length,
    outside: applications.filter(({ outside }) => outside).length,
  }
})

/** What does not hold of principles and topics. Without the listing nobody knows the topics, so all would seem gone. */
function topicalFindings(index: TreeIndex, listing: ListedScopes, day: string): readonly Finding[] {
  if (!isListed(listing)) return []
  const scopes = flattenScopes(listing)
  const findings = [...principleFindings(index, principleReadsAt(scopes, day)), ...topicFindings(scopes)]
  return provable(findings, index.unread())
}
