import { isStandIn } from '../elements/standIns.ts'
import type { Relation } from '../kinds/relation.ts'
import type { Model } from '../kinds/workingModel.ts'
import type { ConwayFinding } from '../organisation/conwayMap.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'
import { type AnyFinding, isDateFinding, isScoped } from './findingKeys.ts'

/** The element that something on a Conway map is about. */
export function conwaySubject(finding: ConwayFinding): string {
  switch (finding.kind) {
    case 'undeclared':
      return finding.flow.sourceId
    case 'unused':
      return finding.interaction.sourceId
    case 'unowned':
    case 'ownerNamed':
      return finding.applicationId
    case 'overLimit':
      return finding.unitId
  }
}

/** The scope that keeps the mark of a finding. One of dates is marked where it was checked. */
export function checkMarkScope(
  index: Pick<TreeIndex, 'lookup' | 'rowsOf'>,
  finding: AnyFinding,
  checkedIn?: string,
): string | undefined {
  if (isScoped(finding)) return finding.scope
  if (isDateFinding(finding)) return checkedIn

  const keeping = ({ id, sourceId }: Relation) =>
    index.rowsOf(sourceId).find(({ relation }) => relation.id === id)?.scope
  if (finding.kind === 'undeclared') return keeping(finding.flow)
  if (finding.kind === 'unused') return keeping(finding.interaction)
  return index.lookup(conwaySubject(finding))?.master
}

/** Whether the scope itself keeps what something on a Conway map is about; it may know so before the index does. */
export function keepsSubject({ elements, relations }: Model, finding: AnyFinding): boolean {
  if (isScoped(finding) || isDateFinding(finding)) return false
  if (finding.kind === 'undeclared') return relations.has(finding.flow.id)
  if (finding.kind === 'unused') return relations.has(finding.interaction.id)
  const subject = elements.get(conwaySubject(finding))
  return subject !== undefined && !isStandIn(subject)
}
