import type { Cause, CauseLink } from '#renderer/model/kinds/cause.ts'
import type { Experiment } from '#renderer/model/kinds/experiment.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'

const DAY = '2026-03-02'

export function observation(id: string, more: Partial<Observation> = {}): Observation {
  return { id, number: 1, title: id, date: DAY, impact: 'minor', seen: 1, body: '', history: [], ...more }
}

/** Links are ids, or whole where they say more. */
type Links = readonly (CauseLink | string)[]

const links = (said: Links) =>
  said.map((link): CauseLink => (typeof link === 'string' ? { id: link, strength: 'normal' } : link))

export function cause(id: string, explains: Links = [], more: Partial<Cause> = {}): Cause {
  return { id, number: 1, title: id, state: 'assumed', body: '', explains: links(explains), ...more }
}

export function solution(id: string, addresses: Links = [], more: Partial<Solution> = {}): Solution {
  const none = { validatedWith: [], attempts: [], body: '', history: [] }
  return { id, number: 1, title: id, state: 'idea', addresses: links(addresses), ...none, ...more }
}

export function experiment(id: string, tests: readonly string[], more: Partial<Experiment> = {}): Experiment {
  return { id, number: 1, title: id, tests, hypothesis: id, outcome: 'planned', body: '', ...more }
}

export function analysis(
  scope: string,
  lists: Partial<Omit<IndexedAnalysis, 'scope'>> = {},
): IndexedAnalysis {
  return { scope, observations: [], causes: [], solutions: [], experiments: [], ...lists }
}
