import { clamp } from '#renderer/geometry/rectangles.ts'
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
 * Puts each node beside those that lead to it, one lane after the other, so that a chain stays together however long
 * the lanes are. Rows are places in the longest lane, and two nodes of a lane are at least one apart. `leading` are the
 * lines by where they end; those from elsewhere, and within a lane, count for nothing.
 */
export function assignRows<Node extends Laned>(
  nodes: readonly Node[],
  leading: ReadonlyMap<string, readonly { readonly from: string }[]>,
): (Node & { readonly row: number })[] {
  const most = tallestLane(nodes)
  const laneOf = new Map(nodes.map(({ key, lane }) => [key, lane]))
  const sources = new Map(
    nodes.map(({ key, lane }) => {
      const ends = (leading.get(key) ?? []).map(({ from }) => from)
      return [key, ends.filter((end) => laneOf.get(end)! < lane)]
    }),
  )
  const targets = grouped([...sources.keys()], (key) => sources.get(key)!)
  const rows = new Map<string, number>()
  const middleOf = (keys: readonly string[] = []) => {
    const placed = keys.flatMap((key) => rows.get(key) ?? [])
    return placed.reduce((sum, row) => sum + row, 0) / placed.length
  }
  const place = (keys: readonly string[], wanted: readonly number[]) =>
    apart(wanted, most).forEach((row, at) => rows.set(keys[at]!, row))
  const besideSources = (key: string) => middleOf(sources.get(key))
  const besideTargets = (key: string) => middleOf(targets.get(key))

  const numbers = [...new Set(nodes.map(({ lane }) => lane))].toSorted((one, other) => one - other)
  const lanes = numbers.map((lane) => {
    const keys = nodes.filter((node) => node.lane === lane).map(({ key }) => key)
    const ordered = lane === 0 ? keys : inOrderOf(keys, besideSources)
    place(
      ordered,
      lane === 0 ? keys.map((_, at) => at + (most - keys.length) / 2) : ordered.map(besideSources),
    )
    return ordered
  })
  // Only the longest lane has no room to spare. Those before it were placed without it, and what follows by them.
  const longest = lanes.findIndex(({ length }) => length === most)
  for (const keys of lanes.slice(0, longest).toReversed()) place(keys, keys.map(besideTargets))
  for (const keys of lanes.slice(longest + 1)) place(keys, keys.map(besideSources))
  return nodes.map((node) => ({ ...node, row: rows.get(node.key) ?? 0 }))
}

/** Whatever nothing leads to goes last. */
function inOrderOf(keys: readonly string[], middleOf: (key: string) => number): string[] {
  const middles = new Map(keys.map((key) => [key, middleOf(key)]))
  const isLed = (key: string) => !Number.isNaN(middles.get(key))
  return [
    ...keys.filter(isLed).toSorted((one, other) => middles.get(one)! - middles.get(other)!),
    ...keys.filter((key) => !isLed(key)),
  ]
}

/** The places nearest to the wanted ones, in rising order, that are at least one apart and within the room. */
function apart(wanted: readonly number[], room: number): number[] {
  // Neighbours that want the same place move as one block, with their wishes in its middle.
  const blocks: { sum: number; count: number }[] = []
  const offsetOf = ({ sum, count }: { sum: number; count: number }) => sum / count
  wanted.forEach((place, at) => {
    let block = { sum: place - at, count: 1 }
    if (Number.isNaN(place)) block.sum = blocks.length > 0 ? offsetOf(blocks.at(-1)!) : 0
    for (let last = blocks.at(-1); last && offsetOf(last) >= offsetOf(block); last = blocks.at(-1)) {
      block = { sum: last.sum + block.sum, count: last.count + block.count }
      blocks.pop()
    }
    blocks.push(block)
  })
  const offsets = blocks.flatMap((block) => Array<number>(block.count).fill(offsetOf(block)))
  return offsets.map((offset, at) => at + clamp(offset, 0, room - wanted.length))
}

/** The most nodes in one lane. */
export function tallestLane(nodes: readonly Pick<Laned, 'lane'>[]): number {
  const heights = new Map<number, number>()
  for (const { lane } of nodes) heights.set(lane, (heights.get(lane) ?? 0) + 1)
  return Math.max(0, ...heights.values())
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

/** The middle of each node. */
export function placeGraph(
  { nodes }: Pick<AnalysisGraph, 'nodes'>,
  { laneWidth, rowHeight, top, left }: Slot,
) {
  return nodes.map(({ key, lane, row }) => ({
    key,
    x: left + (lane + 0.5) * laneWidth,
    y: top + (row + 0.5) * rowHeight,
  }))
}
