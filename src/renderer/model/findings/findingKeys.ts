import { type CheckKey, CONWAY_CHECK, DATE_CHECK } from '../checks/checkCatalogue.ts'
import type { Finding } from '../checks/finding.ts'
import type { ConwayFinding } from '../organisation/conwayMap.ts'
import type { DateFinding } from '../plans/dateFindings.ts'

/** Whatever a check found: in the scopes and the organisation, in the dates of one scope, or on a Conway map. */
export type AnyFinding = Finding | DateFinding | ConwayFinding

export function isScoped(finding: AnyFinding): finding is Finding {
  return 'key' in finding
}

export function isDateFinding(finding: AnyFinding): finding is DateFinding {
  return !isScoped(finding) && 'subject' in finding
}

export function findingCheck(finding: AnyFinding): CheckKey {
  if (isScoped(finding)) return finding.key
  return isDateFinding(finding) ? DATE_CHECK[finding.kind] : CONWAY_CHECK[finding.kind]
}

/** Tells a finding apart from all others of its check. Marks keep it, so it must stay the same for the same trouble. */
export function findingKey(finding: AnyFinding): string {
  return subjectsOf(finding).join(' ')
}

function subjectsOf(finding: AnyFinding): readonly string[] {
  if (isScoped(finding)) return scopedSubjects(finding)
  if (isDateFinding(finding)) {
    const { kind, id, detail } = finding
    // With a new end a plan can be late anew.
    return kind === 'planOverdue' ? [id, detail] : [id]
  }
  switch (finding.kind) {
    case 'undeclared':
      return endsOf(finding.flow)
    case 'unused':
      return endsOf(finding.interaction)
    case 'unowned':
    case 'ownerNamed':
      return [finding.applicationId]
    case 'overLimit':
      return [finding.unitId]
  }
}

const endsOf = ({ id, sourceId, targetId }: { readonly [End in 'id' | 'sourceId' | 'targetId']: string }) => [
  id,
  sourceId,
  targetId,
]

function scopedSubjects({ key, id, fields = [], scopes = [] }: Finding): readonly string[] {
  // The observation stands in the fields once more, for whoever opens it.
  if (key === 'check.observationAboutGone') return [id, ...fields.slice(2)]
  // Which cause of the scope below explains it instead may change.
  if (key === 'check.causeExplainsObservationBelow') return [id, ...scopes.slice(0, 1), ...fields.slice(0, 1)]
  return [id, ...fields]
}
