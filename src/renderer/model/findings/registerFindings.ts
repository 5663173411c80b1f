import type { Finding } from '../checks/finding.ts'
import { provable } from '../checks/provable.ts'
import type { Element } from '../kinds/element.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'

/** Whether nobody here answers for an application that somebody outside runs. */
export function isUnattributed({
  outside,
  partyId,
}: {
  readonly [Field in 'outside' | 'partyId']?: Element[Field] | undefined
}): boolean {
  return outside === true && !partyId
}

/** What is missing from the registers of applications and of technology. */
export function registerFindings(index: TreeIndex): readonly Finding[] {
  const entries = index.entries()
  const unattributed = entries.filter((entry) => entry.kind === 'application' && isUnattributed(entry))
  const unrealised = entries.filter(
    ({ id, kind }) => kind === 'platformService' && index.rowsTo(id, ['realises']).length === 0,
  )
  const findings = [
    ...unattributed.map((entry) => ({ key: 'check.unattributed' as const, entry })),
    ...unrealised.map((entry) => ({ key: 'check.unrealised' as const, entry })),
  ].flatMap(({ key, entry: { id, name, master } }): readonly Finding[] =>
    master === undefined ? [] : [{ key, scope: master, id, name }],
  )
  return provable(findings, index.unread())
}
