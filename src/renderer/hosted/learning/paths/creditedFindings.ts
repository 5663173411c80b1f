/** The kinds of findings that somebody earns points for by putting them right. */
const CREDITED_FINDINGS: ReadonlySet<string> = new Set([
  'conflict',
  'dangling',
  'danglingEnd',
  'drift',
  'notDrawn',
  'planOverdue',
  'proposal',
  'retiresWithDependants',
  'successorMissing',
  'unattributed',
  'uncovered',
])

/** Takes a kind with or without the beginning of its key. */
export const isCreditedFinding = (kind: string): boolean =>
  CREDITED_FINDINGS.has(kind.replace(/^check\./, ''))
