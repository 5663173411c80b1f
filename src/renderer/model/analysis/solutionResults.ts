/*
 * Follows solutions into their results: whether and since when they are built, which observations
 * lie under the causes they address, and which of those were seen again. seenSinceImplemented
 * joins these parts, taking the day from implementedOn and the targets from underneath, then
 * looking up each target in its own scope. solutionQuestions raises doubts about solutions that
 * are not dropped, and rootsFromSolutions brings stored work up to the rule that addressed causes
 * at the end of a chain are roots. The results depend on the arguments alone; no state is kept
 * between calls.
 */
import type { Cause } from '../kinds/cause.ts'
import type { Experiment } from '../kinds/experiment.ts'
import type { Observation } from '../kinds/observation.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { Solution, SolutionState } from '../kinds/solution.ts'
import { isDay } from '../kinds/storedDays.ts'
import type { Transition } from '../kinds/transition.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { explainedBy, type LinkTarget } from './causeLinks.ts'
import { isRootCause } from './causes.ts'
import { changedRecords } from './changedRecord.ts'
import type { Analysis } from './observations.ts'
import { absorbedBy, isBright, isMoved } from './observationStates.ts'
import { addressing } from './rootRefusal.ts'
import { hasProof } from './solutionGate.ts'
import { isLive, needsProof } from './solutions.ts'

/** A plan as the rules of solutions read it. */
export type SolutionPlan = Pick<Transition, 'id' | 'status' | 'to' | 'doneOn' | 'elements'>

export function solutionPlanOf({ id, status, to, doneOn, elements }: Transition): SolutionPlan {
  return { id, status, elements, ...(to !== undefined && { to }), ...(doneOn !== undefined && { doneOn }) }
}

/**
 * Gives undefined both for a solution that names no plan and for one whose plan is no longer in
 * the list.
 */
const planOf = ({ plan }: Solution, plans: readonly SolutionPlan[]) => plans.find(({ id }) => id === plan)

/** Its state, or that it is built: adopted, with its plan done. */
export function solutionPhase(
  solution: Solution,
  plans: readonly SolutionPlan[],
): SolutionState | 'implemented' {
  const isBuilt = solution.state === 'adopted' && planOf(solution, plans)?.status === 'done'
  return isBuilt ? 'implemented' : solution.state
}

export function implementedOn(solution: Solution, plans: readonly SolutionPlan[]): string | undefined {
  if (solutionPhase(solution, plans) !== 'implemented') return undefined

  const plan = planOf(solution, plans)
  // The earlier of the two days counts, once isDay has taken out what is no day. Written as year,
  // month and day, they sort correctly as text: done on 2025-05-01 with an end of 2025-06-01 gives
  // 2025-05-01.
  const [earliest] = [plan?.doneOn, plan?.to].filter(isDay).toSorted()
  // A plan without a usable day falls back on the move to adopted, and on the last one, since a
  // solution can be moved back and adopted again. Without such a move the day stays undefined.
  return earliest ?? solution.history.findLast(({ kind, to }) => kind === 'moved' && to === 'adopted')?.date
}

export type SolutionQuestion = 'proofWithdrawn' | 'worksAround' | 'addsOnly' | 'adoptedUnplanned'

/** What people should ask themselves about a solution that is still pursued. */
export function solutionQuestions(
  solution: Solution,
  {
    experiments,
    causes,
    plans,
  }: {
    readonly experiments: readonly Experiment[]
    readonly causes: readonly Cause[]
    readonly plans: readonly SolutionPlan[]
  },
): SolutionQuestion[] {
  if (!isLive(solution)) return []

  // Tells only that the state is proven or adopted, not that proof exists; proofWithdrawn is about
  // the gap between the two.
  const isProven = needsProof(solution)
  const plan = planOf(solution, plans)
  const has = (role: string) => plan?.elements.some((element) => element.role === role) ?? false
  const addressed = causes.filter(({ id }) => addressing([solution], id).length > 0)
  // The order of these keys is the order of the answer. worksAround also holds when none of the
  // addressed ids is found among the causes. addsOnly does not depend on the state, so an idea
  // with a plan can get it too.
  const asked: { readonly [question in SolutionQuestion]: boolean } = {
    proofWithdrawn: isProven && !hasProof(solution, experiments),
    worksAround: isProven && solution.addresses.length > 0 && !addressed.some(isRootCause),
    addsOnly: has('introduces') && !has('retires'),
    adoptedUnplanned: solution.state === 'adopted' && !plan,
  }
  return (Object.keys(asked) as SolutionQuestion[]).filter((question) => asked[question])
}

/** What lies under a solution: all that the causes it addresses lead down to, each once. */
export function underneath(
  { addresses }: Pick<Solution, 'addresses'>,
  { observations, causes }: Analysis,
): LinkTarget[] {
  const byId = recordsById(causes)
  // This set grows while the loop runs over it. A Set also visits what is added on the way and
  // holds each id once, so chains are followed to their end, and causes that explain each other do
  // not loop forever.
  const walked = new Set(addresses.map(({ id }) => id).filter((id) => byId.has(id)))
  const reached = new Map<string, LinkTarget>()
  for (const id of walked) {
    for (const link of byId.get(id)?.explains ?? []) {
      // Only a link without scope that names a known cause leads further down. One with a scope is
      // an end point, even if a cause here has the same id.
      if (link.scope === undefined && byId.has(link.id)) {
        walked.add(link.id)
        continue
      }
      const target = survivorOf(observations, link)
      // Made after the merges are resolved, so two records merged into the same one count once.
      // Scope and id go in as a pair, because an id alone could occur in several scopes.
      const key = JSON.stringify([target.scope ?? null, target.id])
      if (!reached.has(key)) reached.set(key, target)
    }
  }
  return [...reached.values()]
}

/** The observation of this scope that stands for the record now, which may have been merged more than once. */
function survivorOf(observations: readonly Observation[], { id, scope }: LinkTarget): LinkTarget {
  // Stops the walk if merges lead in a circle.
  const met = new Set<Observation>()
  let survivor = absorbedBy(observations, id, scope)
  // The scope matters for the first lookup only, as whatever absorbed the record is an observation
  // of this scope.
  for (let next = survivor; next && !met.has(next); next = absorbedBy(observations, next.id)) {
    met.add(next)
    survivor = next
  }
  return survivor ? { id: survivor.id } : { id, ...(scope !== undefined && { scope }) }
}

export interface ObservationBelow {
  readonly scope: string
  readonly observation: Observation
}

export function observationsBelow(
  below: readonly { readonly scope: string; readonly observations: readonly Observation[] }[],
): ObservationBelow[] {
  return below.flatMap(({ scope, observations }) =>
    observations.map((observation) => ({ scope, observation })),
  )
}

/** What a built solution should have ended, and was seen all the same, with the last day of that. */
export function seenSinceImplemented(
  solution: Solution,
  analysis: Analysis,
  below: readonly ObservationBelow[],
  plans: readonly SolutionPlan[],
): (LinkTarget & { readonly date: string })[] {
  const built = implementedOn(solution, plans)
  if (built === undefined) return []

  return underneath(solution, analysis).flatMap((target) => {
    const { id, scope } = target
    const observation =
      scope === undefined
        ? analysis.observations.find((each) => each.id === id)
        : below.find((each) => each.scope === scope && each.observation.id === id)?.observation
    // A target that is found nowhere is passed over, as are bright and moved observations.
    if (!observation || isBright(observation) || isMoved(observation)) return []

    // The day of building counts as well. Built on 2025-05-01 and seen on 2025-04-30, 2025-05-01
    // and 2025-07-01, an observation keeps the last two, and 2025-07-01 is reported.
    const days = observation.history.filter(({ kind, date }) => kind === 'seen' && date >= built)
    const date = days
      .map((event) => event.date)
      .toSorted()
      .at(-1)
    return date === undefined ? [] : [{ ...target, date }]
  })
}

/**
 * Work of an earlier version, in which any cause could be addressed: what ends a chain and is addressed by a
 * solution becomes a root cause.
 */
export function rootsFromSolutions(model: StoredModel): StoredModel {
  // The empty defaults serve the reading only; the result gets no list that the model did not
  // have.
  const { causes = [], observations = [], solutions = [] } = model
  const live = solutions.filter(isLive)
  const rooted = changedRecords(causes, (cause): Cause => {
    // Judged against the stored causes, not those already changed, so the order of the list has no
    // influence. Dropped solutions make no roots.
    const endsChain = explainedBy(causes, cause.id).length === 0 && addressing(live, cause.id).length > 0
    return endsChain && !isRootCause(cause) ? { ...cause, root: true } : cause
  })
  const unshared = changedRecords(observations, (observation): Observation => {
    const { shared, ...rest } = observation
    return shared === undefined ? observation : rest
  })
  return {
    ...model,
    ...(model.causes && { causes: rooted }),
    ...(model.observations && { observations: unshared }),
  }
}
