// The words that fields of records take. People read them in their own language; files, servers and agents as they stand here.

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
export const PLATFORM_ARCHETYPES = ['place', 'service', 'network'] as const
export const LIFECYCLE_ORDER = ['planned', 'live', 'retiring', 'retired'] as const
export const ASPECT_STATUSES = ['managed', 'partial', 'none', 'atRisk'] as const
export const CERTAINTIES = ['confirmed', 'assumed'] as const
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

export const SCOPE_KINDS = ['organisation', 'domain', 'programme', 'team', 'landscape', 'topic'] as const
export const PERSON_KINDS = ['internal', 'external'] as const
export const PERSON_STATES = ['active', 'left', 'forgotten'] as const
export const RACI_LETTERS = ['R', 'A', 'C', 'I'] as const
export const OPERATING_RULE_KINDS = ['applicationOwner', 'domainOwner'] as const
/** A solid line says who manages; a dotted one is functional. */
export const LINE_KINDS = ['solid', 'dotted'] as const

export const OBSERVATION_IMPACTS = ['minor', 'major', 'critical'] as const
export const OBSERVATION_TONES = ['bright', 'neutral', 'problem'] as const
/** Strongest first. */
export const CAUSE_STRENGTHS = ['strong', 'normal', 'weak'] as const
/** The path of a solution that is not dropped. */
export const SOLUTION_STEPS = ['idea', 'shaped', 'testing', 'proven', 'adopted'] as const
export const SOLUTION_SIZES = ['small', 'medium', 'large'] as const
export const EXPERIMENT_OUTCOMES = ['planned', 'running', 'confirmed', 'refuted', 'inconclusive'] as const
export const PLAN_STATUSES = ['draft', 'agreed', 'running', 'done', 'abandoned'] as const

export const DECISION_STATUSES = ['proposed', 'reviewing', 'accepted', 'rejected', 'superseded'] as const
export const PRINCIPLE_STATUSES = ['candidate', 'accepted', 'retired'] as const
export const PRINCIPLE_REGIMES = ['fixed', 'flexible'] as const
export const PRINCIPLE_RELATION_KINDS = ['tension', 'refines'] as const
export const ASPECT_NATURES = ['design', 'behaviour'] as const
export const CITATION_STANCES = ['supports', 'deviates', 'holds', 'chafes', 'missing'] as const

export const SOLUTION_SORTS = ['product', 'service', 'inHouse'] as const
export const SOLUTION_STATUSES = ['candidate', 'evaluated', 'inUse', 'retired'] as const
