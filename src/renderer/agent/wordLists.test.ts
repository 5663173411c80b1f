import { expect, expectTypeOf, test } from 'vitest'

import type { Zone } from '#renderer/geometry/boardLimits.ts'
import { FORWARD } from '#renderer/model/analysis/solutionGate.ts'
import { COMMENTABLE_KINDS } from '#renderer/model/comments/commentable.ts'
import { SOLUTION_SORTS, SOLUTION_STATUSES } from '#renderer/model/kinds/buildingBlock.ts'
import { type Cause, CAUSE_STRENGTHS } from '#renderer/model/kinds/cause.ts'
import { CERTAINTIES } from '#renderer/model/kinds/certainty.ts'
import { CITATION_STANCES } from '#renderer/model/kinds/citation.ts'
import { DECISION_STATUSES } from '#renderer/model/kinds/decision.ts'
import type { DiagramKind } from '#renderer/model/kinds/diagram.ts'
import { ASPECT_STATUSES } from '#renderer/model/kinds/element.ts'
import { ELEMENT_KINDS } from '#renderer/model/kinds/elementKinds.ts'
import { EXPERIMENT_OUTCOMES } from '#renderer/model/kinds/experiment.ts'
import { LIFECYCLE_ORDER } from '#renderer/model/kinds/lifecycle.ts'
import { OBSERVATION_IMPACTS, OBSERVATION_TONES } from '#renderer/model/kinds/observation.ts'
import { OPERATING_RULE_KINDS } from '#renderer/model/kinds/operatingRule.ts'
import {
  ASPECT_NATURES,
  PRINCIPLE_REGIMES,
  PRINCIPLE_RELATION_KINDS,
  PRINCIPLE_STATUSES,
} from '#renderer/model/kinds/principle.ts'
import {
  INTERACTION_MODES,
  PLATFORM_ARCHETYPES,
  type Relation,
  RELATION_TYPES,
} from '#renderer/model/kinds/relation.ts'
import { LINE_KINDS } from '#renderer/model/kinds/reportingLine.ts'
import { RACI_LETTERS } from '#renderer/model/kinds/role.ts'
import { SCOPE_KINDS } from '#renderer/model/kinds/scopeKinds.ts'
import { SOLUTION_SIZES } from '#renderer/model/kinds/solution.ts'
import { TRANSITION_STATUSES } from '#renderer/model/kinds/transition.ts'
import { PERSON_KINDS, PERSON_STATES } from '#renderer/model/people/registerEntry.ts'
import { CITING_KINDS } from '#renderer/model/principles/citable.ts'
import { SEARCH_KINDS } from '#renderer/model/search/searchedRecords.ts'
import * as told from '#shared/agentTools/wordLists.ts'

test.each<[list: string, told: readonly string[], known: readonly string[]]>([
  ['ASPECT_NATURES', told.ASPECT_NATURES, ASPECT_NATURES],
  ['ASPECT_STATUSES', told.ASPECT_STATUSES, ASPECT_STATUSES],
  ['CERTAINTIES', told.CERTAINTIES, CERTAINTIES],
  ['CITATION_STANCES', told.CITATION_STANCES, CITATION_STANCES],
  ['CITING_KINDS', told.CITING_KINDS, CITING_KINDS],
  ['COMMENTABLE_TOOL_KINDS', told.COMMENTABLE_TOOL_KINDS, COMMENTABLE_KINDS],
  ['DECISION_STATUSES', told.DECISION_STATUSES, DECISION_STATUSES],
  ['EXPERIMENT_OUTCOMES', told.EXPERIMENT_OUTCOMES, EXPERIMENT_OUTCOMES],
  ['INTERACTION_MODES', told.INTERACTION_MODES, INTERACTION_MODES],
  ['LIFECYCLES', told.LIFECYCLES, LIFECYCLE_ORDER],
  ['LINE_KINDS', told.LINE_KINDS, LINE_KINDS],
  ['OBSERVATION_IMPACTS', told.OBSERVATION_IMPACTS, OBSERVATION_IMPACTS],
  ['OBSERVATION_TONES', told.OBSERVATION_TONES, OBSERVATION_TONES],
  ['OPERATING_RULE_KINDS', told.OPERATING_RULE_KINDS, OPERATING_RULE_KINDS],
  ['PERSON_KINDS', told.PERSON_KINDS, PERSON_KINDS],
  ['PERSON_STATES', told.PERSON_STATES, PERSON_STATES],
  ['PLAN_STATUSES', told.PLAN_STATUSES, TRANSITION_STATUSES],
  ['PLATFORM_ARCHETYPES', told.PLATFORM_ARCHETYPES, PLATFORM_ARCHETYPES],
  ['PRINCIPLE_REGIMES', told.PRINCIPLE_REGIMES, PRINCIPLE_REGIMES],
  ['PRINCIPLE_RELATION_KINDS', told.PRINCIPLE_RELATION_KINDS, PRINCIPLE_RELATION_KINDS],
  ['PRINCIPLE_STATUSES', told.PRINCIPLE_STATUSES, PRINCIPLE_STATUSES],
  ['RACI_LETTERS', told.RACI_LETTERS, RACI_LETTERS],
  ['RELATION_TYPES', told.RELATION_TYPES, RELATION_TYPES],
  ['SCOPE_KINDS', told.SCOPE_KINDS, SCOPE_KINDS],
  [
    'SEARCH_HIT_KINDS',
    told.SEARCH_HIT_KINDS,
    SEARCH_KINDS.map((kind) => (kind === 'decision' ? 'adr' : kind)),
  ],
  ['SOLUTION_SIZES', told.SOLUTION_SIZES, SOLUTION_SIZES],
  ['SOLUTION_SORTS', told.SOLUTION_SORTS, SOLUTION_SORTS],
  ['SOLUTION_STATUSES', told.SOLUTION_STATUSES, SOLUTION_STATUSES],
  ['SOLUTION_STEPS', told.SOLUTION_STEPS, FORWARD],
  ['STRENGTHS', told.STRENGTHS, CAUSE_STRENGTHS],
  ['TOOL_ELEMENT_KINDS', told.TOOL_ELEMENT_KINDS, ELEMENT_KINDS.filter((kind) => kind !== 'buildingBlock')],
])('agents are told the words that the model knows: %s', (_, words, known) => {
  expect([...words].sort()).toEqual([...known].sort())
})

test('words of which the model keeps no list are its own all the same', () => {
  expectTypeOf<(typeof told.CAUSE_STATES)[number]>().toEqualTypeOf<Cause['state']>()
  expectTypeOf<(typeof told.LINE_STYLES)[number]>().toEqualTypeOf<NonNullable<Relation['lineStyle']>>()
  expectTypeOf<(typeof told.VIEW_KINDS)[number]>().toEqualTypeOf<DiagramKind>()
  expectTypeOf<(typeof told.ZONES)[number]>().toEqualTypeOf<Zone>()
})
