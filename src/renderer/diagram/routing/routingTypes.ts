import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import type { Connection } from '#renderer/geometry/sides.ts'

/** One run of the library takes long with more lines than this, so they are left as they are and reported. */
export const MAX_CONNECTORS_PER_TIER = 300

export interface RoutingNode {
  readonly id: string
  readonly rect: Rect
  /** The domain group it belongs to. */
  readonly group?: string
}

export interface RoutingGroup extends Rect {
  readonly id: string
  /** Where its name stands; lines keep off that inside the group too. */
  readonly title?: Rect
}

export interface RoutingInput {
  readonly nodes: readonly RoutingNode[]
  readonly groups: readonly RoutingGroup[]
  /** The application around its containers; lines between two cards in it stay in it. */
  readonly frame?: Rect
  readonly connections: readonly Connection[]
  /** The ways of lines that stay as they are; the others keep apart from them. */
  readonly drawn?: readonly (readonly Point[])[]
}

/** Lines that were too many to be routed together. */
export interface SkippedTier {
  readonly connectorCount: number
  readonly connectionIds: readonly string[]
}

export interface RoutingAnswer {
  /** The bends of each routed line, from source to target; an end with a fixed side is one of them. */
  readonly routes: ReadonlyMap<string, readonly Point[]>
  readonly skipped: readonly SkippedTier[]
}
