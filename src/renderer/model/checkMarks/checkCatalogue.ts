/** The checks whose findings a person may accept as intended; every other finding has to be put right. */
const MARKABLE_CHECKS: ReadonlySet<string> = new Set([
  'check.accountability',
  'check.applicationOwnerNamed',
  'check.applicationUnowned',
  'check.causeExplainsObservationBelow',
  'check.drift',
  'check.impliedInterface',
  'check.interactionUnused',
  'check.interfaceUndeclared',
  'check.notDrawn',
  'check.observationAboutGone',
  'check.offeredNotShared',
  'check.ownedElsewhere',
  'check.personOverloaded',
  'check.planOverdue',
  'check.principleChafes',
  'check.principleUnused',
  'check.proposal',
  'check.reportingVacant',
  'check.retiresWithDependants',
  'check.roleOverMax',
  'check.roleVacant',
  'check.scopeTypeDisagrees',
  'check.scopeTypeUnserved',
  'check.successorMissing',
  'check.unattributed',
  'check.uncovered',
  'check.unitNotServing',
  'check.unitOverLimit',
  'check.unitSpans',
  'check.unmapped',
  'check.unrealised',
])

export function isMarkable(check: string): boolean {
  return MARKABLE_CHECKS.has(check)
}
