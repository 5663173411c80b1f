import { causeDepths } from '#renderer/model/analysis/causeLinks.ts'
import { isRootCause, liveCauses } from '#renderer/model/analysis/causes.ts'
import type { Analysis } from '#renderer/model/analysis/observations.ts'
import { absorbedBy, isLiveObservation } from '#renderer/model/analysis/observationStates.ts'
import type { ObservationBelow } from '#renderer/model/analysis/solutionResults.ts'
import type { CauseStrength } from '#renderer/model/kinds/cause.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import { byNumber } from '#renderer/model/repositories/analysisIndex.ts'

import { nodeKey } from './recordKeys.ts'

/** Something drawn in one of the lanes that lead from what was seen to what ends it. */
export interface Laned {
  readonly key: string
  readonly lane: number
}

export interface GraphEdge {
  readonly from: string
  readonly to: string
  readonly strength: CauseStrength
}

export interface AnalysisGraph {
  readonly nodes: readonly (Laned & { readonly row: number })[]
  readonly edges: readonly GraphEdge[]
  readonly lanes: number
}

/**
 * Puts each node beside those that lead to it, one lane after the other. Whatever nothing leads to goes last.
 * `leading` are the lines by where they end; those from elsewhere count for nothing.
 */
export function assignRows<Node extends Laned>(
  nodes: readonly Node[],
  leading: ReadonlyMap<string, readonly { readonly from: string }[]>,
): (Node & { readonly row: number })[] {
  const rows = new Map<string, number>()
  const lanes = [...new Set(nodes.map(({ lane }) => lane))].toSorted((one, other) => one - other)
  for (const lane of lanes) {
    const inLane = nodes.filter((node) => node.lane === lane)
    const centred = inLane.map(({ key }, index) => {
      const before = (leading.get(key) ?? []).flatMap(({ from }) => rows.get(from) ?? [])
      const centre = before.reduce((sum, row) => sum + row, 0) / before.length
      return { key, centre: lane === 0 ? index : before.length > 0 ? centre : Infinity }
    })
    const ordered = centred.toSorted((one, other) =>
      one.centre < other.centre ? -1 : Number(one.centre > other.centre),
    )
    ordered.forEach(({ key }, row) => rows.set(key, row))
  }
  return nodes.map((node) => ({ ...node, row: rows.get(node.key) ?? 0 }))
}

/** The causes of one scope with all that they explain. */
export function analysisGraph(
  { observations, causes }: Analysis,
  below: readonly ObservationBelow[],
): AnalysisGraph {
  const seen = [
    ...byNumber(observations)
      .filter(isLiveObservation)
      .map(({ id }) => id),
    ...below
      .filter(
        ({ scope, observation }) =>
          isLiveObservation(observation) && !absorbedBy(observations, observation.id, scope),
      )
      .map(({ scope, observation }) => nodeKey(observation.id, scope)),
  ]
  const live = byNumber(liveCauses(causes))
  const depths = causeDepths(live)
  const depthOf = (isRoot: boolean) =>
    live.reduce(
      (most, cause) => (isRootCause(cause) === isRoot ? Math.max(most, depths.get(cause.id) ?? 1) : most),
      0,
    )
  const rootLane = Math.max(depthOf(false) + 1, depthOf(true))

  const laned: Laned[] = [
    ...seen.map((key) => ({ key, lane: 0 })),
    ...live.map((cause) => ({
      key: cause.id,
      lane: isRootCause(cause) ? rootLane : (depths.get(cause.id) ?? 1),
    })),
  ]
  const drawn = new Set(laned.map(({ key }) => key))
  const edges = live.flatMap((cause) =>
    cause.explains
      .map(({ id, scope, strength }) => ({ from: nodeKey(id, scope), to: cause.id, strength }))
      .filter(({ from }) => drawn.has(from)),
  )
  const lanes = 1 + laned.reduce((highest, { lane }) => Math.max(highest, lane), 0)
  return {
    nodes: assignRows(
      laned,
      grouped(edges, ({ to }) => [to]),
    ),
    edges,
    lanes,
  }
}

interface Slot {
  readonly laneWidth: number
  readonly rowHeight: number
  readonly top: number
  readonly left: number
}

/** The middle of each node. Shorter lanes stand in the middle of the tallest. */
export function placeGraph(
  { nodes }: Pick<AnalysisGraph, 'nodes'>,
  { laneWidth, rowHeight, top, left }: Slot,
) {
  const heights = laneHeights(nodes)
  const tallest = Math.max(1, ...heights.values())
  return nodes.map(({ key, lane, row }) => ({
    key,
    x: left + (lane + 0.5) * laneWidth,
    y: top + (row + (tallest - (heights.get(lane) ?? 0)) / 2 + 0.5) * rowHeight,
  }))
}

export function laneHeights(nodes: readonly Pick<Laned, 'lane'>[]): ReadonlyMap<number, number> {
  const heights = new Map<number, number>()
  for (const { lane } of nodes) heights.set(lane, (heights.get(lane) ?? 0) + 1)
  return heights
}
