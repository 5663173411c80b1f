/*
 * Builds the graph behind the solutions map: nodes with lane and row, the lines between them, and
 * the kind of each lane from left to right. First come the lanes of causes or of the whole chain,
 * then directions, experiments and structural changes. A solution that is no longer a direction
 * gets two nodes, a trail among the directions and its own card among the changes, joined by a
 * confirmed experiment or by a `became` line. Solutions must be placed before experiments, which
 * look up where they stand, and rows come last, when all nodes are known.
 */
import { isRootCause, liveCauses } from '#renderer/model/analysis/causes.ts'
import { testStrength } from '#renderer/model/analysis/experiments.ts'
import type { Analysis } from '#renderer/model/analysis/observations.ts'
import {
  type ObservationBelow,
  solutionPhase,
  type SolutionPlan,
} from '#renderer/model/analysis/solutionResults.ts'
import { isLive, type SolutionWork } from '#renderer/model/analysis/solutions.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import type { Experiment } from '#renderer/model/kinds/experiment.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'

import { analysisGraph, assignRows, type GraphEdge, type Laned } from '../analysis/analysisGraph.ts'
import { traceChain } from '../analysis/pictureLinks.ts'
import { experimentKey, nodeKey, solutionKey } from '../analysis/recordKeys.ts'

type SolutionRecord =
  | { readonly kind: 'observation'; readonly observation: Observation; readonly scope?: string | undefined }
  | { readonly kind: 'cause'; readonly cause: Cause }
  | { readonly kind: 'solution'; readonly solution: Solution; readonly phase: Phase }
  /** Where a solution stood while it was a direction. */
  | { readonly kind: 'trail'; readonly solution: Solution }
  | { readonly kind: 'experiment'; readonly experiment: Experiment }

type Phase = ReturnType<typeof solutionPhase>

/**
 * The row is given at the very end; until then nodes are held without one.
 */
export type SolutionNode = Laned & { readonly row: number } & SolutionRecord

export interface SolutionEdge extends GraphEdge {
  readonly kind: 'addresses' | 'became' | 'explains' | 'proves' | 'tests'
  /** A free place among the experiments, where the line passes them. */
  readonly past?: { readonly lane: number; readonly row: number }
}

export type SolutionLane = 'causes' | 'directions' | 'experiments' | 'observations' | 'roots' | 'structural'

export interface SolutionGraph {
  readonly nodes: readonly SolutionNode[]
  readonly edges: readonly SolutionEdge[]
  /**
   * The position in this list is the lane number that nodes carry.
   */
  readonly lanes: readonly SolutionLane[]
}

interface Shown {
  /** From what was seen on, and not only the causes that solutions address. */
  readonly wholeChain: boolean
  readonly showDropped: boolean
  /** Observations of scopes below that some cause here explains. */
  readonly below: readonly ObservationBelow[]
}

/**
 * Takes the key of a solution, while `trailKey` takes the bare id: for `still` they give
 * `gap:so:still` and `trail:still`.
 */
const gapKey = (solution: string) => `gap:${solution}`
const trailKey = (id: string) => `trail:${id}`

/** Whether a solution is still a way to try. A dropped one goes by how far it had come. */
function isDirection({ state, droppedFrom = 'idea' }: Solution): boolean {
  // A solution dropped from `shaped` counts as a direction and has no trail; one dropped from a
  // state beyond `testing` keeps both trail and card. Where it is not known how far it had come,
  // it counts as an idea.
  const reached = state === 'dropped' ? droppedFrom : state
  return reached === 'idea' || reached === 'shaped' || reached === 'testing'
}

/** Joins causes to what ends them, and shows how a direction that proved itself became a change that stays. */
export function solutionGraph(
  analysis: Analysis,
  { solutions, experiments }: SolutionWork,
  plans: readonly SolutionPlan[],
  { wholeChain, showDropped, below }: Shown,
): SolutionGraph {
  // A solution left out here gets no entry in `standsAt`, so its lines go too, and so do
  // experiments that test nothing else.
  const drawn = solutions.filter((solution) => showDropped || isLive(solution))
  const left = wholeChain ? chainLanes(analysis, below) : causeLanes(analysis, drawn)
  const known = new Set(left.nodes.map(({ key }) => key))
  // Number of the first lane after those on the left. With the single lane of causes it is 1, so
  // experiments stand in 2 and changes in 3; with three lanes in the chain these are 3, 4 and 5.
  const directions = left.lanes.length

  const nodes: (Laned & SolutionRecord)[] = [...left.nodes]
  const edges: SolutionEdge[] = [...left.edges]
  /** Where lines from causes end, and lines to experiments begin. */
  const standsAt = new Map<string, string>()
  for (const solution of drawn) {
    const { id, addresses } = solution
    const key = solutionKey(id)
    // The phase is only carried along for the card. Which lane a solution stands in is decided by
    // its state.
    const phase = solutionPhase(solution, plans)
    const isTried = isDirection(solution)
    // For a solution past its trial, causes and experiments attach to the trail, so these lines
    // stay in the left part of the map instead of running across to the change.
    const at = isTried ? key : trailKey(id)
    standsAt.set(id, at)
    if (!isTried) nodes.push({ key: at, lane: directions, kind: 'trail', solution })
    nodes.push({ key, lane: isTried ? directions : directions + 2, kind: 'solution', solution, phase })
    for (const { id: cause, strength } of addresses) {
      // The cause may have been filtered out or may not be drawn in this view, and a line needs a
      // node at both ends.
      if (known.has(cause)) edges.push({ from: cause, to: at, kind: 'addresses', strength })
    }
  }

  const proven = new Set<string>()
  for (const experiment of experiments) {
    const tested = experiment.tests.filter((id) => standsAt.has(id))
    // None of the solutions it tests is drawn, so its card would hang in the air.
    if (tested.length === 0) continue
    const key = experimentKey(experiment.id)
    nodes.push({ key, lane: directions + 1, kind: 'experiment', experiment })
    for (const id of tested) {
      const at = standsAt.get(id)!
      const strength = testStrength(experiment, id)
      edges.push({ from: at, to: key, kind: 'tests', strength })
      // A direction stands at its own key and has no second card to lead to, and an experiment
      // without a confirmed outcome proves nothing. In both cases the `tests` line is all there
      // is.
      if (at === solutionKey(id) || experiment.outcome !== 'confirmed') continue
      proven.add(id)
      edges.push({ from: key, to: solutionKey(id), kind: 'proves', strength })
    }
  }
  // Places kept free in the lane of experiments, so that a line from trail to change has a row to
  // pass through.
  const gaps: Laned[] = []
  // Has to be a copy, taken before the loop below: `became` lines are added to `edges` only, while
  // here each is replaced by two short ways through its gap.
  const ways: Pick<SolutionEdge, 'from' | 'to'>[] = [...edges]
  for (const [id, from] of standsAt) {
    const to = solutionKey(id)
    // A direction has no way to go, and a proven solution already reaches its card through the
    // experiment. What remains is like `still`, adopted without a confirmed experiment.
    if (from === to || proven.has(id)) continue
    const gap = gapKey(to)
    edges.push({ from, to, kind: 'became', strength: 'normal' })
    gaps.push({ key: gap, lane: directions + 1 })
    ways.push({ from, to: gap }, { from: gap, to })
  }
  // Gaps are given rows together with the real nodes, so that they compete for places in the same
  // lane. The ways are grouped by where they end, which tells for each node what leads to it.
  const rows = assignRows(
    [...nodes, ...gaps],
    grouped(ways, ({ to }) => [to]),
  )
  // Relies on the rows coming back in the order given: nodes first, then gaps. The same order lets
  // each node find its row by position below.
  const past = new Map(rows.slice(nodes.length).map(({ key, lane, row }) => [key, { lane, row }]))
  return {
    nodes: nodes.map((node, at) => ({ ...node, row: rows[at]!.row })),
    edges: edges.map((edge) =>
      edge.kind === 'became' ? { ...edge, past: past.get(gapKey(edge.to))! } : edge,
    ),
    lanes: [...left.lanes, 'directions', 'experiments', 'structural'],
  }
}

interface LeftLanes {
  readonly nodes: readonly (Laned & SolutionRecord)[]
  readonly edges: readonly SolutionEdge[]
  readonly lanes: readonly SolutionLane[]
}

function causeLanes({ causes }: Analysis, drawn: readonly Solution[]): LeftLanes {
  // Only solutions that are drawn count. While `gone` is hidden, the cause `rush`, which nothing
  // else addresses, is not shown either.
  const addressed = new Set(drawn.flatMap(({ addresses }) => addresses.map(({ id }) => id)))
  // A root cause is shown even if no solution addresses it, so that the lack can be seen on the
  // map.
  const nodes = liveCauses(causes)
    .filter((cause) => isRootCause(cause) || addressed.has(cause.id))
    .map((cause) => ({ key: cause.id, lane: 0, kind: 'cause' as const, cause }))
  return { nodes, edges: [], lanes: ['causes'] }
}

function chainLanes(analysis: Analysis, below: readonly ObservationBelow[]): LeftLanes {
  const { nodes, edges, lanes } = analysisGraph(analysis, below)
  // The analysis graph gives back keys without records, so this finds the record for each. The
  // keys must be built just as that graph builds them, with the scope for observations from below,
  // or the look-up further down finds nothing.
  const records = new Map<string, SolutionRecord>([
    ...analysis.observations.map(
      (observation) => [observation.id, { kind: 'observation', observation }] as const,
    ),
    ...below.map(
      ({ scope, observation }) =>
        [nodeKey(observation.id, scope), { kind: 'observation', observation, scope }] as const,
    ),
    ...analysis.causes.map((cause) => [cause.id, { kind: 'cause', cause }] as const),
  ])
  const hasRoots = liveCauses(analysis.causes).some(isRootCause)
  const laneOf = (lane: number): SolutionLane => {
    if (lane === 0) return 'observations'
    // Only the last lane can hold the roots, and only if a live root cause exists. Three lanes
    // with a root are observations, causes, roots; without one, the last is `causes` as well.
    return hasRoots && lane === lanes - 1 ? 'roots' : 'causes'
  }
  return {
    nodes: nodes.map(({ key, lane }) => ({ key, lane, ...records.get(key)! })),
    edges: edges.map((edge) => ({ ...edge, kind: 'explains' })),
    lanes: Array.from({ length: lanes }, (_, lane) => laneOf(lane)),
  }
}

/** All that a record hangs together with; of a change that stays also what it hung together with as a direction. */
export function litWith({ nodes, edges }: SolutionGraph, key: string): ReadonlySet<string> {
  const node = nodes.find((each) => each.key === key)
  // Only a change that stays has a trail to follow as well. For a direction, another kind of
  // record or a key that is not in the graph, the one trace from the key itself is enough.
  const trail =
    node?.kind === 'solution' && !isDirection(node.solution) ? trailKey(node.solution.id) : undefined
  return new Set([...traceChain(key, edges), ...(trail === undefined ? [] : traceChain(trail, edges))])
}
