import type { Cause, CauseLink } from '#renderer/model/kinds/cause.ts'
import type { Experiment } from '#renderer/model/kinds/experiment.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'

import { many } from './largeScope.ts'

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

/** 300 records with 500 links between them, in chains of very different weight. */
export function largeAnalysis(scope = ''): IndexedAnalysis {
  const impacts = ['minor', 'major', 'critical'] as const
  const observations = many(160, (at) =>
    observation(`o${at}`, {
      number: at + 1,
      title: `Invoices of route ${at + 1} come back with the wrong address`,
      impact: impacts[at % 3]!,
      seen: 1 + ((at * 7) % 23),
      ...(at % 4 > 0 && { tone: at % 9 === 0 ? 'bright' : 'problem' }),
    }),
  )
  // Twenty subjects; each cause explains records of its own subject alone.
  const causes = many(90, (at) => {
    const [subject, depth] = [at % 20, Math.floor(at / 20)]
    const seen = many(depth === 0 ? 6 : 3, (each) => `o${(subject + 20 * (each + depth)) % 160}`)
    const shallower = depth > 0 ? [`c${subject + 20 * (depth - 1)}`] : []
    const isLast = at + 20 >= 90
    return cause(`c${at}`, [...new Set([...seen, ...shallower])], {
      number: at + 1,
      title: `Nobody tells the office that part ${at + 1} has moved`,
      ...(isLast && { root: true }),
      ...(at % 2 === 0 && { state: 'verified' }),
    })
  })
  const solutions = many(40, (at) =>
    solution(`s${at}`, [`c${70 + (at % 20)}`, `c${70 + ((at + 20) % 20)}`].slice(0, 1), {
      number: at + 1,
      title: `One message for move ${at + 1}`,
    }),
  )
  const experiments = many(10, (at) => experiment(`e${at}`, [`s${at}`], { number: at + 1 }))
  return analysis(scope, { observations, causes, solutions, experiments })
}
