import { given } from '#shared/given.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { CauseStrength } from '../kinds/cause.ts'
import type { Experiment, ExperimentOutcome } from '../kinds/experiment.ts'
import { personRefOf } from '../kinds/personReference.ts'
import { isDay } from '../kinds/storedDays.ts'
import { bodyOr, experimentTemplate } from './bodySections.ts'
import { changedRecord, titleOr } from './changedRecord.ts'

const CONCLUDED = ['confirmed', 'refuted', 'inconclusive'] as const

const MOVES: { readonly [outcome in ExperimentOutcome]: readonly ExperimentOutcome[] } = {
  planned: ['running'],
  running: ['planned', ...CONCLUDED],
  confirmed: ['running'],
  refuted: ['running'],
  inconclusive: ['running'],
}

/** Where an experiment may go next; a concluded one is reopened first. */
export function experimentMovesFrom(outcome: ExperimentOutcome): readonly ExperimentOutcome[] {
  return MOVES[outcome]
}

export function isConcluded(outcome: ExperimentOutcome): boolean {
  return CONCLUDED.some((each) => each === outcome)
}

interface SaidExperiment {
  readonly title?: string
  readonly tests?: readonly string[]
  readonly hypothesis?: string
  readonly measure?: string | undefined
  readonly where?: string | undefined
  /** A person as a form or an agent says one; a blank one means nobody. */
  readonly by?: unknown
  readonly from?: string | undefined
  readonly to?: string | undefined
  readonly result?: string | undefined
  readonly body?: string
}

export interface NewExperiment extends Omit<SaidExperiment, 'result'> {
  readonly id: string
  readonly number: number
  readonly title: string
  readonly tests: readonly string[]
  readonly hypothesis: string
  readonly t: Translate
}

export function newExperiment(said: NewExperiment): Experiment {
  const { id, number, title, tests, hypothesis, body, t } = said
  return given({
    id,
    number,
    title: title.trim(),
    tests: [...new Set(tests)],
    hypothesis: hypothesis.trim(),
    measure: said.measure?.trim() || undefined,
    where: said.where?.trim() || undefined,
    by: personRefOf(said.by),
    from: said.from?.trim() || undefined,
    to: said.to?.trim() || undefined,
    outcome: 'planned',
    body: bodyOr(body, experimentTemplate(t)),
  }) as Experiment
}

const CLEARED_WHEN_BLANK = ['measure', 'where', 'from', 'to', 'result'] as const

/** An experiment without a hypothesis tests nothing, so a patch that blanks it changes nothing at all. */
export function updateExperiment(
  list: readonly Experiment[],
  id: string,
  patch: SaidExperiment,
): readonly Experiment[] {
  if (patch.hypothesis?.trim() === '') return list

  const cleared = CLEARED_WHEN_BLANK.filter((field) => field in patch && !patch[field]?.trim())
  return changedRecord(list, id, (held) => {
    const { tests = held.tests, hypothesis = held.hypothesis } = patch
    const next = given({
      ...held,
      ...patch,
      title: titleOr(patch.title, held),
      hypothesis: hypothesis.trim(),
      ...Object.fromEntries(cleared.map((field) => [field, undefined])),
      ...('by' in patch && { by: personRefOf(patch.by) }),
    }) as Experiment
    return withTests(next, [...new Set(tests)])
  })
}

export function removeExperiment(list: readonly Experiment[], id: string): readonly Experiment[] {
  return list.filter((experiment) => experiment.id !== id)
}

export function untestSolution(
  list: readonly Experiment[],
  id: string,
  solution: string,
): readonly Experiment[] {
  return changedRecord(list, id, (held) => withoutTest(held, solution))
}

export function withoutTest(experiment: Experiment, solution: string): Experiment {
  if (!experiment.tests.includes(solution)) return experiment
  return withTests(
    experiment,
    experiment.tests.filter((id) => id !== solution),
  )
}

/** How firmly an experiment bears on a solution that it tests. */
export function testStrength(
  { strength = {} }: Pick<Experiment, 'strength'>,
  solution: string,
): CauseStrength {
  return (Object.hasOwn(strength, solution) && strength[solution]) || 'normal'
}

export function setTestStrength(
  list: readonly Experiment[],
  id: string,
  solution: string,
  strength: CauseStrength,
): readonly Experiment[] {
  return changedRecord(list, id, (held) => {
    if (!held.tests.includes(solution) || testStrength(held, solution) === strength) return held
    return withStrengths(held, [
      ...strengthsOf(held).filter(([tested]) => tested !== solution),
      [solution, strength],
    ])
  })
}

const strengthsOf = ({ strength = {} }: Experiment): [string, CauseStrength][] => Object.entries(strength)

function withTests(experiment: Experiment, tests: readonly string[]): Experiment {
  return withStrengths(
    { ...experiment, tests },
    strengthsOf(experiment).filter(([solution]) => tests.includes(solution)),
  )
}

/** Only what is not normal is stored. */
function withStrengths(experiment: Experiment, strengths: readonly [string, CauseStrength][]): Experiment {
  const { strength: _strength, ...rest } = experiment
  const said = strengths.filter(([, strength]) => strength !== 'normal')
  return said.length > 0 ? { ...rest, strength: Object.fromEntries(said) as never } : rest
}

export type ConcludeRefusal = 'missing' | 'notAllowed' | 'result' | 'endDay' | 'endBeforeStart'

/** Takes an experiment one step on or back. A conclusion needs a result and the day on which it ended. */
export function concludeExperiment(
  list: readonly Experiment[],
  id: string,
  outcome: ExperimentOutcome,
  date: string,
  said: { readonly result?: string | undefined; readonly to?: string | undefined } = {},
):
  | { readonly ok: true; readonly experiments: readonly Experiment[] }
  | { readonly ok: false; readonly refusal: ConcludeRefusal } {
  const held = list.find((experiment) => experiment.id === id)
  if (!held) return { ok: false, refusal: 'missing' }
  if (!experimentMovesFrom(held.outcome).includes(outcome)) return { ok: false, refusal: 'notAllowed' }

  const become = (experiment: Experiment) => ({
    ok: true as const,
    experiments: changedRecord(list, id, () => ({ ...experiment, outcome })),
  })
  if (!isConcluded(outcome)) {
    if (held.outcome === 'planned') return become({ ...held, from: date })
    const { to: _to, ...reopened } = held
    return become(isConcluded(held.outcome) ? reopened : held)
  }

  const result = (said.result ?? held.result ?? '').trim()
  const to = (said.to ?? date).trim()
  if (result === '') return { ok: false, refusal: 'result' }
  if (!isDay(to)) return { ok: false, refusal: 'endDay' }
  if (isDay(held.from) && to < held.from) return { ok: false, refusal: 'endBeforeStart' }
  return become({ ...held, result, to })
}
