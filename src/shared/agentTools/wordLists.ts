// The words that arguments take, in the order in which agents are told of them. Most are the model's own,
// which this folder may not import; a test in `renderer/agent` holds the two together.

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
export const PLATFORM_ARCHETYPES = ['place', 'service', 'network'] as const
export const LIFECYCLES = ['planned', 'live', 'retiring', 'retired'] as const
export const ASPECT_STATUSES = ['managed', 'partial', 'none', 'atRisk'] as const
export const CERTAINTIES = ['confirmed', 'assumed'] as const

/** The bands of a landscape board. */
export const ZONES = ['actors', 'inputChannels', 'externalSystems', 'landscape', 'management'] as const
export const VIEW_KINDS = [
  'layer7',
  'container',
  'sheet',
  'map',
  'technology',
  'drawing',
  'chart',
  'conway',
] as const

export const RELATION_TYPES = [
  'flow',
  'supports',
  'serves',
  'realises',
  'assigned',
  'uses',
  'hostedOn',
  'interacts',
] as const
export const INTERACTION_MODES = ['collaboration', 'service', 'facilitating'] as const
export const LINE_STYLES = ['solid', 'dashed', 'dotted'] as const

export const RACI_LETTERS = ['R', 'A', 'C', 'I'] as const
export const OPERATING_RULE_KINDS = ['applicationOwner', 'domainOwner'] as const
export const LINE_KINDS = ['solid', 'dotted'] as const
export const PERSON_KINDS = ['internal', 'external'] as const
export const PERSON_STATES = ['active', 'left', 'forgotten'] as const
export const SCOPE_KINDS = ['organisation', 'domain', 'programme', 'team', 'landscape', 'topic'] as const

export const OBSERVATION_IMPACTS = ['minor', 'major', 'critical'] as const
export const OBSERVATION_TONES = ['bright', 'neutral', 'problem'] as const
export const CAUSE_STATES = ['assumed', 'verified'] as const
export const STRENGTHS = ['strong', 'normal', 'weak'] as const
/** The path of a solution that is not dropped. */
export const SOLUTION_STEPS = ['idea', 'shaped', 'testing', 'proven', 'adopted'] as const
/** One that is adopted counts as implemented once the plan that builds it is done. */
export const SOLUTION_PHASES = [...SOLUTION_STEPS, 'implemented', 'dropped'] as const
export const SOLUTION_SIZES = ['small', 'medium', 'large'] as const
export const EXPERIMENT_OUTCOMES = ['planned', 'running', 'confirmed', 'refuted', 'inconclusive'] as const
export const PLAN_STATUSES = ['draft', 'agreed', 'running', 'done', 'abandoned'] as const

export const DECISION_STATUSES = ['proposed', 'reviewing', 'accepted', 'rejected', 'superseded'] as const
export const PRINCIPLE_STATUSES = ['candidate', 'accepted', 'retired'] as const
export const PRINCIPLE_REGIMES = ['fixed', 'flexible'] as const
export const PRINCIPLE_RELATION_KINDS = ['tension', 'refines'] as const
export const ASPECT_NATURES = ['design', 'behaviour'] as const
export const CITATION_STANCES = ['supports', 'deviates', 'holds', 'chafes', 'missing'] as const
export const CITING_KINDS = ['decision', 'observation', 'solution', 'transition', 'element'] as const

/** What a solution in the catalogue of a building block is, and how far it has come. */
export const SOLUTION_SORTS = ['product', 'service', 'inHouse'] as const
export const SOLUTION_STATUSES = ['candidate', 'evaluated', 'inUse', 'retired'] as const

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
