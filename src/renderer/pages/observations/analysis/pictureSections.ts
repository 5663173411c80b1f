import { causeDepths } from '#renderer/model/analysis/causeLinks.ts'
import { isRootCause } from '#renderer/model/analysis/causes.ts'
import { isArchived, liveObservations } from '#renderer/model/analysis/observationStates.ts'
import { isLive } from '#renderer/model/analysis/solutions.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import { ancestorScopes } from '#renderer/model/kinds/scopePaths.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import { byNumber, type IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'
import { byId } from '#shared/order.ts'

import { assignRows, type Laned, tallestLane } from './analysisGraph.ts'
import type { PictureLink } from './pictureLinks.ts'
import { pictureKey, solutionKey } from './recordKeys.ts'

/** A card that stands for observations that are not drawn. */
export interface MoreCard {
  readonly key: string
  /** "fold" for the rest of a chain, "pile" for all that belongs to none. */
  readonly kind: 'fold' | 'pile'
  readonly count: number
  readonly scope: string
  /** What the hidden observations lead to. */
  readonly to: readonly string[]
  readonly chain?: string
}

export type PictureRecord =
  | { readonly kind: 'observation'; readonly observation: Observation }
  | { readonly kind: 'cause'; readonly cause: Cause }
  | { readonly kind: 'solution'; readonly solution: Solution }
  | { readonly kind: 'more'; readonly more: MoreCard }

export type LaneKind = 'causes' | 'deeper' | 'observations' | 'roots' | 'solutions'

/** What is drawn of one scope, in its lanes and rows. */
export interface Section {
  readonly scope: string
  readonly nodes: readonly (Laned & { readonly row: number; readonly scope: string } & PictureRecord)[]
  readonly lanes: readonly LaneKind[]
  /** The most nodes in one lane. */
  readonly tallest: number
  /** The scopes below it. */
  readonly children: readonly Section[]
  /** Drawn; `seen` counts all that are live. */
  readonly observations: number
  readonly causes: number
  readonly seen: number
}

export interface Drawn {
  readonly here: string
  readonly links: readonly PictureLink[]
  readonly cards: readonly MoreCard[]
  /** The places of what stands in the first lane. */
  readonly order: ReadonlyMap<string, number> | undefined
  shows(key: string): boolean
}

/** The open scope with the scopes below it. Those that show nothing, and hold none that does, are left out. */
export function sectionsOf(scopes: readonly IndexedAnalysis[], drawn: Drawn): Section {
  const { here } = drawn
  const byPath = new Map(scopes.map((analysis) => [analysis.scope, analysis]))
  const paths = [...byPath.keys()].filter((path) => path !== here).toSorted(byId)
  const inside = grouped(paths, (path) => [ancestorScopes(path).find((outer) => byPath.has(outer)) ?? here])
  const leading = grouped(drawn.links, ({ to }) => [to])

  const tree = (scope: string): Section => {
    const children = (inside.get(scope) ?? [])
      .map(tree)
      .filter((section) => section.nodes.length > 0 || section.children.length > 0)
    return { ...sectionOf(byPath.get(scope) ?? emptyAt(scope), drawn, leading), children }
  }
  return tree(here)
}

const emptyAt = (scope: string): IndexedAnalysis => {
  return { scope, observations: [], causes: [], solutions: [], experiments: [] }
}

function sectionOf(
  { scope, ...held }: IndexedAnalysis,
  { here, cards, order, shows }: Drawn,
  leading: ReadonlyMap<string, readonly PictureLink[]>,
): Omit<Section, 'children'> {
  const key = (id: string) => pictureKey(here, scope, id)
  const observations = byNumber(held.observations).filter((each) => !isArchived(each) && shows(key(each.id)))
  const causes = byNumber(held.causes).filter(({ id }) => shows(key(id)))
  const solutions = byNumber(held.solutions).filter(
    (each) => isLive(each) && shows(key(solutionKey(each.id))),
  )

  const depths = causeDepths(causes)
  const depthOf = ({ id }: Cause) => depths.get(id) ?? 1
  const causeLanes = causes.reduce(
    (most, each) => (isRootCause(each) ? most : Math.max(most, depthOf(each))),
    1,
  )
  const first = [
    ...observations.map((observation) => ({
      key: key(observation.id),
      kind: 'observation' as const,
      observation,
    })),
    ...cards
      .filter((card) => card.scope === scope)
      .map((more) => ({ key: more.key, kind: 'more' as const, more })),
  ]
  const placeOf = (each: { readonly key: string }) => order?.get(each.key) ?? Infinity
  const nodes = [
    ...(order ? first.toSorted((one, other) => ascending(placeOf(one), placeOf(other))) : first).map(
      (node) => {
        return { ...node, scope, lane: 0 }
      },
    ),
    ...causes.map((cause) => {
      const lane = isRootCause(cause) ? causeLanes + 1 : depthOf(cause)
      return { key: key(cause.id), kind: 'cause' as const, cause, scope, lane }
    }),
    ...solutions.map((solution) => {
      return {
        key: key(solutionKey(solution.id)),
        kind: 'solution' as const,
        solution,
        scope,
        lane: causeLanes + 2,
      }
    }),
  ]
  const lanes = scope === here ? causeLanes + 3 : 1 + Math.max(-1, ...nodes.map(({ lane }) => lane))
  return {
    scope,
    nodes: assignRows(nodes, leading),
    lanes: Array.from({ length: lanes }, (_, lane) => laneKind(lane, causeLanes)),
    tallest: tallestLane(nodes),
    observations: observations.length,
    causes: causes.length,
    seen: liveObservations(held.observations).length,
  }
}

/** Unlike a difference, this also holds for what is infinite. */
const ascending = (one: number, other: number) => (one === other ? 0 : one < other ? -1 : 1)

function laneKind(lane: number, causeLanes: number): LaneKind {
  if (lane === 0) return 'observations'
  if (lane > causeLanes) return lane === causeLanes + 1 ? 'roots' : 'solutions'
  return lane === 1 ? 'causes' : 'deeper'
}
