import { given } from '#shared/given.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { Cause, CauseStrength } from '../kinds/cause.ts'
import type { Decision } from '../kinds/decision.ts'
import type { Experiment } from '../kinds/experiment.ts'
import type { Attempt, Solution, SolutionAddress, SolutionEvent, SolutionSize } from '../kinds/solution.ts'
import type { Transition } from '../kinds/transition.ts'
import { bodyOr, solutionTemplate } from './bodySections.ts'
import { isRootCause, rootCauses } from './causes.ts'
import { changedRecord, changedRecords, titleOr } from './changedRecord.ts'
import { withoutTest } from './experiments.ts'
import { addressing } from './rootRefusal.ts'
import { experimentsFor, hasProof, moveSolution } from './solutionGate.ts'

/** What is to be done about the causes, and how that is tried out. */
export interface SolutionWork {
  readonly solutions: readonly Solution[]
  readonly experiments: readonly Experiment[]
}

export function isLive({ state }: Pick<Solution, 'state'>): boolean {
  return state !== 'dropped'
}

/** Whether it may take on a cause that it does not address yet. */
export function mayAddress({ state }: Pick<Solution, 'state'>): boolean {
  return state === 'idea' || state === 'shaped'
}

export function mayPlanExperiment({ state }: Pick<Solution, 'state'>): boolean {
  return state === 'shaped' || state === 'testing'
}

/** The causes for which a solution may be proposed. */
export function causesForProposal(causes: readonly Cause[]): Cause[] {
  return rootCauses(causes)
}

export function rootsWithoutSolution(causes: readonly Cause[], solutions: readonly Solution[]): Cause[] {
  const live = solutions.filter(isLive)
  return rootCauses(causes).filter(({ id }) => addressing(live, id).length === 0)
}

/** The other solutions that address one of the same causes, dropped ones too. */
export function alternatives(solution: Solution, solutions: readonly Solution[]): Solution[] {
  const causes = new Set(solution.addresses.map(({ id }) => id))
  return solutions.filter(
    ({ id, addresses }) => id !== solution.id && addresses.some((address) => causes.has(address.id)),
  )
}

/** How firmly a solution bears on a cause when nobody says it. */
export function defaultStrength(cause: string, causes: readonly Cause[]): CauseStrength {
  return causes.some((each) => each.id === cause && isRootCause(each)) ? 'strong' : 'normal'
}

/** Whether the decision that it names can still decide it; otherwise another one may. */
export function decisionHolds(
  { decision }: Pick<Solution, 'decision'>,
  decisions: readonly Pick<Decision, 'id' | 'status'>[],
): boolean {
  const named = decisions.find(({ id }) => id === decision)
  return named !== undefined && named.status !== 'rejected' && named.status !== 'superseded'
}

/** Whether the plan that it names is still there; otherwise another one may be made. */
export function planHolds(
  { plan }: Pick<Solution, 'plan'>,
  plans: readonly Pick<Transition, 'id'>[],
): boolean {
  return plans.some(({ id }) => id === plan)
}

export interface NewSolution {
  readonly id: string
  readonly number: number
  readonly title: string
  readonly date: string
  readonly addresses?: readonly SolutionAddress[] | undefined
  readonly body?: string | undefined
  readonly t: Translate
}

export function newSolution({ id, number, title, date, addresses = [], body, t }: NewSolution): Solution {
  return {
    id,
    number,
    title: title.trim(),
    state: 'idea',
    addresses,
    validatedWith: [],
    attempts: [],
    body: bodyOr(body, solutionTemplate(t)),
    history: [{ date, kind: 'proposed' }],
  }
}

interface SolutionPatch {
  readonly title?: string
  readonly benefit?: SolutionSize | undefined
  readonly cost?: SolutionSize | undefined
  readonly validatedWith?: readonly string[]
  readonly attempts?: readonly Attempt[]
  readonly noneKnown?: boolean
  readonly whyNow?: string | undefined
  readonly body?: string
}

export function updateSolution(
  list: readonly Solution[],
  id: string,
  patch: SolutionPatch,
): readonly Solution[] {
  const { title, noneKnown, validatedWith, attempts, ...said } = patch
  return changedRecord(
    list,
    id,
    (held) =>
      given({
        ...held,
        ...said,
        title: titleOr(title, held),
        ...('whyNow' in said && { whyNow: said.whyNow?.trim() ? said.whyNow : undefined }),
        ...(noneKnown !== undefined && { noneKnown: noneKnown || undefined }),
        ...(validatedWith && { validatedWith: distinctNames(validatedWith) }),
        ...(attempts && { attempts: attempts.map(tidyAttempt).filter(({ what, why }) => what + why !== '') }),
      }) as Solution,
  )
}

function distinctNames(names: readonly string[]): string[] {
  return [...new Set(names.map((name) => name.trim()).filter((name) => name !== ''))]
}

function tidyAttempt({ when = '', what, why }: Attempt): Attempt {
  return { ...(when.trim() !== '' && { when: when.trim() }), what: what.trim(), why: why.trim() }
}

/** A cause that it addresses already takes the new strength; another one only while the solution may address. */
export function addressCause(
  list: readonly Solution[],
  id: string,
  { id: cause, strength }: SolutionAddress,
): readonly Solution[] {
  return changedRecord(list, id, (held) => {
    const at = held.addresses.findIndex((address) => address.id === cause)
    if (at >= 0) return { ...held, addresses: held.addresses.with(at, { id: cause, strength }) }
    return mayAddress(held) ? { ...held, addresses: [...held.addresses, { id: cause, strength }] } : held
  })
}

export function unaddressCause(list: readonly Solution[], id: string, cause: string): readonly Solution[] {
  return changedRecord(list, id, (held) => withoutAddress(held, cause))
}

/** The solutions without a cause that was removed. */
export function forgetCause(list: readonly Solution[], cause: string): readonly Solution[] {
  return changedRecords(list, (held) => withoutAddress(held, cause))
}

function withoutAddress(solution: Solution, cause: string): Solution {
  const addresses = solution.addresses.filter(({ id }) => id !== cause)
  return addresses.length === solution.addresses.length ? solution : { ...solution, addresses }
}

/** Names the decision that decides it or the plan that builds it, in place of an earlier one. */
export function linkRecord(
  list: readonly Solution[],
  id: string,
  field: 'decision' | 'plan',
  record: string,
  date: string,
): readonly Solution[] {
  return changedRecord(list, id, (held) => ({
    ...withEvent(held, { date, kind: 'linked', id: record }),
    [field]: record,
  }))
}

/** Says why no experiment is needed; a blank reason takes that back. */
export function waiveExperiment(
  list: readonly Solution[],
  id: string,
  reason: string,
  date: string,
): readonly Solution[] {
  const note = reason.trim()
  return changedRecord(list, id, (held) => {
    if (note !== '') return { ...withEvent(held, { date, kind: 'waived', note }), waived: note }
    const { waived, ...rest } = held
    return waived === undefined ? held : rest
  })
}

/** An adopted solution is not dropped: it is moved back first, once its decision is superseded. */
export function dropSolution(
  list: readonly Solution[],
  id: string,
  reason: string,
  date: string,
): readonly Solution[] {
  const note = reason.trim()
  if (note === '') return list
  return changedRecord(list, id, (held) => {
    if (held.state === 'dropped' || held.state === 'adopted') return held
    const dropped = withEvent(held, { date, kind: 'dropped', note })
    return { ...dropped, state: 'dropped', droppedFrom: held.state, dropNote: note }
  })
}

export function restoreSolution(list: readonly Solution[], id: string, date: string): readonly Solution[] {
  return changedRecord(list, id, (held) => {
    if (held.state !== 'dropped') return held
    const { droppedFrom = 'idea', dropNote: _note, ...rest } = held
    return { ...withEvent(rest, { date, kind: 'restored' }), state: droppedFrom }
  })
}

function withEvent(solution: Solution, event: SolutionEvent): Solution {
  return { ...solution, history: [...solution.history, event] }
}

/** The experiments that tested it stay, even with nothing left to test. */
export function removeSolution({ solutions, experiments }: SolutionWork, id: string): SolutionWork {
  return {
    solutions: solutions.filter((solution) => solution.id !== id),
    experiments: changedRecords(experiments, (experiment) => withoutTest(experiment, id)),
  }
}

/** Adds an experiment, with which the shaped solutions that it tests go on to testing. */
export function planExperiment(work: SolutionWork, experiment: Experiment, date: string): SolutionWork {
  const tested = work.solutions.filter(({ id }) => experiment.tests.includes(id))
  if (!tested.every(mayPlanExperiment)) return work

  const experiments = [...work.experiments, experiment]
  let { solutions } = work
  for (const { id, state } of tested) {
    if (state !== 'shaped') continue
    const moved = moveSolution(solutions, id, 'testing', date, { experiments, decisions: [] })
    if (moved.ok) ({ solutions } = moved)
  }
  return { solutions, experiments }
}

/** The solutions that would be left without proof if a confirmed experiment were reopened. */
export function reopenWithdraws({ solutions, experiments }: SolutionWork, experiment: string): Solution[] {
  const reopened = experiments.find(({ id }) => id === experiment)
  if (reopened?.outcome !== 'confirmed') return []

  const others = experiments.filter((each) => each !== reopened)
  return solutions.filter(
    (solution) =>
      needsProof(solution) && experimentsFor(solution, [reopened]).length > 0 && !hasProof(solution, others),
  )
}

/** Whether it stands where only a proven solution may. */
export function needsProof({ state }: Pick<Solution, 'state'>): boolean {
  return state === 'proven' || state === 'adopted'
}
