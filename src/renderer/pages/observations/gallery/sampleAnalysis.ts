import { newCause } from '#renderer/model/analysis/causes.ts'
import { newExperiment } from '#renderer/model/analysis/experiments.ts'
import { newObservation } from '#renderer/model/analysis/observations.ts'
import { newSolution } from '#renderer/model/analysis/solutions.ts'
import type { Cause, CauseLink } from '#renderer/model/kinds/cause.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'
import { OBSERVATION_IMPACTS } from '#shared/vocabulary.ts'
import { translator } from '#shared/words/translate.ts'

const t = translator('en')
const date = '2026-03-02'

const many = <Row>(count: number, make: (at: number) => Row) =>
  Array.from({ length: count }, (_, at) => make(at))
const linked = (ids: readonly string[]) => ids.map((id): CauseLink => ({ id, strength: 'normal' }))

const seen = (number: number, title: string, more: Partial<Observation> = {}): Observation => ({
  ...newObservation({ id: `o${number}`, number, title, date, tone: 'problem', t }),
  ...more,
})
const why = (
  number: number,
  title: string,
  explains: readonly string[],
  more: Partial<Cause> = {},
): Cause => ({
  ...newCause({ id: `c${number}`, number, title, t }),
  explains: linked(explains),
  ...more,
})
const answer = (
  number: number,
  title: string,
  causes: readonly string[],
  more: Partial<Solution> = {},
): Solution => ({
  ...newSolution({ id: `s${number}`, number, title, date, addresses: linked(causes), t }),
  ...more,
})

/** Two chains of the sample scope, with what somebody noticed besides. */
export const METERING: IndexedAnalysis = {
  scope: 'metering',
  observations: [
    seen(41, 'Two meters hang at one address after a move', { seen: 4, impact: 'major' }),
    seen(24, 'Old meters stay “live” for weeks', { seen: 9, impact: 'major' }),
    seen(36, 'Swap photos arrive without a meter number', { seen: 11, impact: 'critical' }),
    seen(12, 'A fitter is sent to a meter that is gone', { seen: 6 }),
    seen(50, 'People photograph their meter unasked', { seen: 3, tone: 'bright' }),
    seen(51, 'The van is full on Mondays'),
  ],
  causes: [
    why(7, 'A swap is two records that nobody joins', ['o41', 'o24', 'o36'], { state: 'verified' }),
    why(9, 'Clerks cannot mark what they know', ['o12']),
    why(8, 'The register was built for one meter at a place, for ever', ['c7'], {
      root: true,
      state: 'verified',
    }),
    why(11, 'People see what they use, each evening', ['o50']),
  ],
  solutions: [
    answer(9, 'A swap is one record, with both meters and the photo', ['c8'], { state: 'shaped' }),
    answer(15, 'A place keeps its meters, homes and names by date', ['c8']),
  ],
  experiments: [
    newExperiment({ id: 'e1', number: 1, title: 'One street', tests: ['s9'], hypothesis: 'Halves meet', t }),
  ],
}

/** A scope below it, whose cause one of the causes above explains. */
export const SOUTH: IndexedAnalysis = {
  scope: 'metering/south',
  observations: [seen(1, 'The halves meet again when the van is unloaded', { seen: 2 })],
  causes: [why(1, 'Forms wait for the evening', ['o1'])],
  solutions: [],
  experiments: [],
}

const SUBJECTS = 20
const SEEN = 160
const CAUSES = 90

/** 300 records with some 500 links, in chains of very different weight. */
export function largeAnalysis(scope = ''): IndexedAnalysis {
  return {
    scope,
    observations: many(SEEN, (at) =>
      seen(at + 1, `Invoices of route ${at + 1} come back with the wrong address`, {
        impact: OBSERVATION_IMPACTS[(at % SUBJECTS) % 3]!,
        seen: 1 + ((at * 7) % 23),
        tone: at % 9 === 0 ? 'bright' : 'problem',
      }),
    ),
    // Each explains what was seen of its own subject, and the cause before it.
    causes: many(CAUSES, (at) => {
      const [subject, depth] = [at % SUBJECTS, Math.floor(at / SUBJECTS)]
      const observations = many(5, (each) => `o${1 + ((subject + SUBJECTS * (each + depth)) % SEEN)}`)
      const isLast = at + SUBJECTS >= CAUSES
      return why(
        at + 1,
        `Nobody tells the office that part ${at + 1} has moved`,
        depth > 0 ? [...observations.slice(0, 4), `c${at + 1 - SUBJECTS}`] : observations,
        { ...(isLast && { root: true }), state: at % 2 === 0 ? 'verified' : 'assumed' },
      )
    }),
    solutions: many(40, (at) =>
      answer(at + 1, `One message for move ${at + 1}`, [`c${CAUSES - (at % SUBJECTS)}`]),
    ),
    experiments: many(10, (at) => {
      const said = { title: `Route ${at + 1}`, tests: [`s${at + 1}`], hypothesis: 'Fewer come back', t }
      return newExperiment({ id: `e${at + 1}`, number: at + 1, ...said })
    }),
  }
}
