/** How much a finding weighs. One to fix can never be marked as intended. */
export const CHECK_WEIGHTS = ['fix', 'review', 'note'] as const
export type CheckWeight = (typeof CHECK_WEIGHTS)[number]

/** In the order in which the checks are listed. */
export const CHECK_CATEGORIES = [
  'landscape',
  'plans',
  'organisation',
  'teams',
  'analysis',
  'principles',
] as const
export type CheckCategory = (typeof CHECK_CATEGORIES)[number]

/** What a list of findings may offer beside a finding; whether it can is for each screen to say. */
export const CHECK_ACTIONS = [
  'openElement',
  'openDefinition',
  'openView',
  'openRow',
  'openInterface',
  'openPlan',
  'openUnit',
  'openUnits',
  'openApplication',
  'openType',
  'openOperating',
  'openPerson',
  'openCause',
  'openPrinciple',
  'openRecord',
  'openScope',
  'link',
  'acceptInterface',
  'declareInteraction',
  'removeInteraction',
  'modelInterface',
  'assign',
  'endAssignment',
  'removeAssignment',
  'setOwner',
  'setType',
  'markShared',
  'setSuccessor',
] as const
export type CheckAction = (typeof CHECK_ACTIONS)[number]

type Row = readonly [category: CheckCategory, weight: CheckWeight, ...actions: CheckAction[]]

/** Read off the tree of scopes and the organisation. */
const TREE_CHECKS = {
  'check.conflict': ['landscape', 'fix', 'link', 'openElement', 'openDefinition'],
  'check.kindClash': ['landscape', 'fix', 'openElement'],
  'check.drift': ['landscape', 'review', 'openElement', 'openDefinition'],
  'check.dangling': ['landscape', 'fix', 'openElement'],
  'check.danglingEnd': ['landscape', 'fix', 'openRow'],
  'check.proposal': ['landscape', 'note', 'openElement'],
  'check.ownedElsewhere': ['landscape', 'review', 'openDefinition', 'openElement'],
  'check.unattributed': ['landscape', 'review', 'setOwner', 'openElement'],
  'check.notDrawn': ['landscape', 'note', 'openElement'],
  'check.drawingLinkMissing': ['landscape', 'fix', 'openView'],
  'check.unmapped': ['landscape', 'review', 'openElement'],
  'check.uncovered': ['landscape', 'review', 'openElement'],
  'check.offeredNotShared': ['landscape', 'review', 'markShared', 'openElement'],
  'check.causeExplainsObservationBelow': ['analysis', 'review', 'openCause'],
  'check.observationAboutGone': ['analysis', 'review', 'openRecord'],
  'check.accountability': ['organisation', 'review', 'openOperating'],
  'check.unitTypeNowhere': ['organisation', 'fix', 'openType'],
  'check.roleVacant': ['organisation', 'review', 'assign', 'openUnit', 'openType'],
  'check.roleOverMax': ['organisation', 'review', 'openUnit', 'openType'],
  'check.unitMisplaced': ['organisation', 'fix', 'openUnit', 'setType', 'openType'],
  'check.unitSpans': ['organisation', 'review', 'openUnit', 'openType'],
  'check.unitOverLimit': ['organisation', 'review', 'openUnit', 'openType'],
  'check.assignmentEnded': ['organisation', 'fix', 'endAssignment', 'openUnit'],
  'check.assignmentOrphaned': ['organisation', 'fix', 'removeAssignment', 'openPerson'],
  'check.unitTypeEnded': ['organisation', 'fix', 'setType', 'openUnit', 'openType'],
  'check.personOverloaded': ['organisation', 'review', 'openPerson'],
  'check.unitNotServing': ['organisation', 'review', 'openUnit', 'openElement'],
  'check.reportingLoop': ['organisation', 'fix', 'openUnit', 'openType'],
  'check.reportingDangling': ['organisation', 'fix', 'openUnit', 'openType'],
  'check.reportingAmbiguous': ['organisation', 'fix', 'openUnit', 'openType'],
  'check.reportingVacant': ['organisation', 'review', 'openUnit', 'assign'],
  'check.scopeTypeDisagrees': ['organisation', 'review', 'openScope', 'openUnit'],
  'check.scopeTypeUnserved': ['organisation', 'note', 'openScope'],
  'check.scopeTypeGone': ['organisation', 'fix', 'openScope', 'openType'],
  'check.servedScopeGone': ['organisation', 'fix', 'openUnit'],
  'check.principleUnused': ['principles', 'note', 'openPrinciple'],
  'check.principleChafes': ['principles', 'review', 'openPrinciple'],
  'check.citationGone': ['principles', 'fix', 'openRecord'],
  'check.relevantGone': ['organisation', 'fix', 'openScope'],
} as const satisfies Readonly<Record<string, Row>>

/** Read off the days of one scope's model. */
const DATE_CHECKS = {
  'check.retiresWithDependants': ['plans', 'review', 'openElement'],
  'check.successorTooLate': ['plans', 'fix', 'openElement'],
  'check.successorMissing': ['plans', 'review', 'setSuccessor', 'openElement'],
  'check.lineOutlivesEnd': ['plans', 'fix', 'openRow'],
  'check.platformRetiresFirst': ['plans', 'fix', 'openElement'],
  'check.impliedInterface': ['landscape', 'review', 'acceptInterface', 'openElement'],
  'check.planOverdue': ['plans', 'review', 'openPlan'],
} as const satisfies Readonly<Record<string, Row>>

const CONWAY_CHECKS = {
  'check.interfaceUndeclared': ['teams', 'review', 'declareInteraction', 'openInterface', 'openUnits'],
  'check.interactionUnused': ['teams', 'note', 'removeInteraction', 'modelInterface', 'openUnits'],
  'check.applicationUnowned': ['teams', 'review', 'setOwner', 'openApplication'],
  'check.applicationOwnerNamed': ['teams', 'note', 'setOwner', 'openApplication'],
} as const satisfies Readonly<Record<string, Row>>

const TECHNOLOGY_CHECKS = {
  'check.unrealised': ['landscape', 'review', 'openElement'],
} as const satisfies Readonly<Record<string, Row>>

const CHECKS = { ...TREE_CHECKS, ...DATE_CHECKS, ...CONWAY_CHECKS, ...TECHNOLOGY_CHECKS }

export type CheckKey = keyof typeof CHECKS

/** Every check, in the order in which a category lists those of one weight. */
export const CHECK_KEYS = Object.keys(CHECKS) as readonly CheckKey[]

export interface CheckEntry {
  /** Text keys: what it is called, why it matters, and how it is put right. */
  readonly name: string
  readonly why: string
  readonly how: string
  readonly category: CheckCategory
  readonly weight: CheckWeight
  /** In the order in which they are offered. */
  readonly actions: readonly CheckAction[]
}

export const CHECK_CATALOGUE = Object.fromEntries(
  Object.entries<Row>(CHECKS).map(([key, row]) => [key, entryOf(key, row)]),
) as Readonly<Record<CheckKey, CheckEntry>>

/** The word that rows of findings carry as "data-finding". */
export function findingKind(key: string): string {
  return key.slice(key.lastIndexOf('.') + 1)
}

function entryOf(key: string, [category, weight, ...actions]: Row): CheckEntry {
  const kind = findingKind(key)
  return {
    name: `check.name.${kind}`,
    why: `check.why.${kind}`,
    how: `check.how.${kind}`,
    category,
    weight,
    actions,
  }
}

/** Keys come from files and agents too, so only those of the catalogue itself count. */
export function isCheckKey(key: string): key is CheckKey {
  return Object.hasOwn(CHECKS, key)
}

export function checkEntry(key: string): CheckEntry | undefined {
  return isCheckKey(key) ? CHECK_CATALOGUE[key] : undefined
}

/** Whether a person may accept its findings as intended; every other finding has to be put right. */
export function isMarkable(key: string): boolean {
  const entry = checkEntry(key)
  return entry !== undefined && entry.weight !== 'fix'
}

/**
 * The checks that a scope which would not read can bring about all by itself: by what it lacks, or because it defines
 * an element of which only an outdated declaration above is left to read.
 */
export const NEEDS_EVERY_SCOPE: ReadonlySet<string> = new Set<CheckKey>([
  'check.conflict',
  'check.drift',
  'check.dangling',
  'check.danglingEnd',
  'check.proposal',
  'check.unmapped',
  'check.uncovered',
  'check.unattributed',
  'check.offeredNotShared',
  'check.roleVacant',
  'check.roleOverMax',
  'check.unitMisplaced',
  'check.unitSpans',
  'check.unitOverLimit',
  'check.assignmentEnded',
  'check.assignmentOrphaned',
  'check.unitTypeEnded',
  'check.unitNotServing',
  'check.reportingLoop',
  'check.reportingDangling',
  'check.reportingAmbiguous',
  'check.reportingVacant',
  'check.scopeTypeDisagrees',
  'check.scopeTypeUnserved',
  'check.scopeTypeGone',
  'check.servedScopeGone',
  'check.principleUnused',
  'check.citationGone',
  'check.relevantGone',
  'check.retiresWithDependants',
  'check.platformRetiresFirst',
  'check.interfaceUndeclared',
  'check.interactionUnused',
  'check.applicationUnowned',
  'check.applicationOwnerNamed',
  'check.unrealised',
])

/** The checks by the words in which the rules of dates name what they find. */
export const DATE_CHECK = {
  retiresWithDependants: 'check.retiresWithDependants',
  successorTooLate: 'check.successorTooLate',
  successorMissing: 'check.successorMissing',
  lineOutlivesEnd: 'check.lineOutlivesEnd',
  platformRetiresFirst: 'check.platformRetiresFirst',
  impliedInterface: 'check.impliedInterface',
  planOverdue: 'check.planOverdue',
} as const satisfies Readonly<Record<string, CheckKey>>

/** The checks by the words in which the Conway map names what it finds. */
export const CONWAY_CHECK = {
  undeclared: 'check.interfaceUndeclared',
  unused: 'check.interactionUnused',
  unowned: 'check.applicationUnowned',
  ownerNamed: 'check.applicationOwnerNamed',
  overLimit: 'check.unitOverLimit',
} as const satisfies Readonly<Record<string, CheckKey>>
