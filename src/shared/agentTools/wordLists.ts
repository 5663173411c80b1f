import { SOLUTION_STEPS } from '../vocabulary.ts'

// Words that arguments take beyond the vocabulary of records, in the order in which agents are told of them. They follow
// from the model, which this folder may not import; a test in `renderer/agent` holds the two together.

/** The kinds of element that agents name; building blocks have tools of their own. */
export const TOOL_ELEMENT_KINDS = [
  'actor',
  'step',
  'function',
  'process',
  'application',
  'component',
  'platform',
  'platformService',
] as const

/** The bands of a landscape board. */
export const ZONES = ['actors', 'inputChannels', 'externalSystems', 'landscape', 'management'] as const

export const LINE_STYLES = ['solid', 'dashed', 'dotted'] as const

export const CAUSE_STATES = ['assumed', 'verified'] as const
/** One that is adopted counts as implemented once the plan that builds it is done. */
export const SOLUTION_PHASES = [...SOLUTION_STEPS, 'implemented', 'dropped'] as const

export const CITING_KINDS = ['decision', 'observation', 'solution', 'transition', 'element'] as const

/** The records that people comment on. A plan is a transition. */
export const COMMENTABLE_TOOL_KINDS = [
  'observation',
  'cause',
  'solution',
  'experiment',
  'element',
  'decision',
  'transition',
  'principle',
] as const

export const SEARCH_HIT_KINDS = [
  'element',
  'documentation',
  'view',
  'relation',
  'adr',
  'plan',
  'milestone',
  'observation',
  'cause',
  'solution',
  'experiment',
  'unitType',
  'role',
  'responsibility',
  'comment',
  'principle',
  'person',
] as const
