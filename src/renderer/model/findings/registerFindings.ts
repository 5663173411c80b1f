import type { Finding } from '../checks/finding.ts'
import { provable } from '../checks/provable.ts'
import type { Element } from '../kinds/element.ts'
import { entryPhase, holdsOn } from '../treeIndex/indexOnDay.ts'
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

/** What is missing from the registers of applications and of technology on a day. */
export function registerFindings(index: TreeIndex, day: string): readonly Finding[] {
  const entries = index.entries().filter((entry) => entryPhase(entry, day) !== 'retired')
  const holds = holdsOn(index, day)
  const unattributed = entries.filter((entry) => entry.kind === 'application' && isUnattributed(entry))
  const unrealised = entries.filter(
    ({ id, kind }) => kind === 'platformService' && !index.rowsTo(id, ['realises']).some(holds),
  )
  const findings = [
    ...unattributed.map((entry) => ({ key: 'check.unattributed' as const, entry })),
    ...unrealised.map((entry) => ({ key: 'check.unrealised' as const, entry })),
  ].flatMap(({ key, entry: { id, name, master } }): readonly Finding[] =>
    master === undefined ? [] : [{ key, scope: master, id, name }],
  )
  return provable(findings, index.unread())
}
