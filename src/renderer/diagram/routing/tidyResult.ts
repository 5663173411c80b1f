import type { BoardGeometry } from '#renderer/geometry/boardLimits.ts'
import type { EdgeRoute } from '#renderer/geometry/lineRoutes.ts'
import type { Size } from '#renderer/geometry/rectangles.ts'
import type { PlacedBox } from '#renderer/model/kinds/diagram.ts'
import type { Placement } from '#renderer/model/kinds/placements.ts'

import type { SkippedTier } from './routingTypes.ts'

/** What a layout or a routing of a board answers. Nothing of it is on the board yet. */
export interface TidyResult {
  readonly placements: readonly Placement[]
  readonly domainGroups?: readonly PlacedBox[]
  readonly canvas?: Size
  readonly zones?: BoardGeometry['zones']
  /** Absent when the lines could not be routed. */
  readonly edgeRoutes?: readonly EdgeRoute[]
  readonly skipped?: readonly SkippedTier[]
  readonly routingError?: unknown
  /** Only one group was laid out, with its own lines. */
  readonly partial?: true
}
