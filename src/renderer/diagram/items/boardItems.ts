import type { Edge, Node } from '@xyflow/react'

import type { NodeFigure } from '#renderer/geometry/cardFigures.ts'
import type { EdgeAnchors } from '#renderer/geometry/closestSides.ts'
import type { EdgeRoute } from '#renderer/geometry/lineRoutes.ts'
import type { Point, Size } from '#renderer/geometry/rectangles.ts'
import type { FixedSides } from '#renderer/geometry/sides.ts'
import type { AspectColumn, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { LifecyclePhase } from '#renderer/model/kinds/lifecycle.ts'
import type { Placement } from '#renderer/model/kinds/placements.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

/*
 * What the canvas draws of a board. The records stay the very same objects while nothing of them changed, so that
 * a change redraws only what it touched. The canvas library wants types here, not interfaces.
 */

export type BoardNodeType = NodeFigure | 'applicationBoundary'

/** One card. */
export type BoardNode = Node<CardData, BoardNodeType>

export type CardData = {
  readonly element: Element
  readonly placement: Placement
  readonly readOnly: boolean
  /** The columns of status marks that the board shows. */
  readonly aspectConfig: readonly AspectColumn[]
  readonly hasContainerDiagram: boolean
  /** Absent where it has none, or where nobody can open them. */
  readonly containerCount?: number
  /** It stands around the application that a container board is about. */
  readonly c4Context?: boolean
  /** The boundary of an application without containers. */
  readonly c4Empty?: boolean
  readonly resizeLimits: ResizeLimits
  readonly showLifecycle: boolean
  /** On the day for which the board is drawn. */
  readonly phase: LifecyclePhase
  readonly note?: CardNote
  readonly overlay?: OverlayMark
  readonly overlayFaded?: boolean
}

export interface ResizeLimits {
  readonly min: Size
  readonly max: Size
}

/** What a card says of an element that another scope defines. */
export interface CardNote {
  /** The line that names the owning scope. */
  readonly from: string
  readonly warning?: string
  /** The owner's words, in place of the element's own. */
  readonly description?: string
}

/** The band in which a card falls while the board is coloured by something. */
export interface OverlayMark {
  readonly tint: string
  readonly ink: string
  readonly on: string
  readonly index: number
}

/** One line; its id is that of its relation. */
export type BoardEdge = Edge<LineData, 'floating'>

export type LineData = Pick<FixedSides, 'sourceSide' | 'targetSide'> &
  Pick<Relation, 'color' | 'label' | 'lineStyle' | 'protocol' | 'routing'> & {
    /** The line draws its heads itself: the canvas library would go through all its markers at each edit. */
    readonly arrowAtSource?: boolean
    readonly arrowAtTarget?: boolean
    readonly waypoints: readonly Point[]
    readonly labelPosition?: Point
    readonly routeSource: 'auto' | 'manual'
    /** Where a line without bends meets its cards. */
    readonly anchors?: EdgeAnchors
    /** Lines of a container board are numbered, from 1. */
    readonly number?: number
    /** It ends at the application of a container board, not yet at one of its containers. */
    readonly unlanded?: boolean
  }

/** What a board is drawn from. */
export interface BoardInputs {
  readonly model: StoredModel
  readonly diagram: StoredDiagram
  readonly readOnly: boolean
  readonly selectedElementIds: ReadonlySet<string>
  readonly selectedConnectionIds: ReadonlySet<string>
  /** Whether cards say their phase, and lines lead to successors; absent is yes. */
  readonly showLifecycle?: boolean | undefined
  /** The day for which the board is drawn; absent draws everything. */
  readonly asOfDay?: string | undefined
  readonly overlayMarks?: ReadonlyMap<string, OverlayMark> | undefined
  readonly overlayFaded?: ReadonlySet<string> | undefined
  /** Answers the same object while the note stays the same. */
  readonly noteFor?: ((elementId: string) => CardNote | undefined) | undefined
  /** A container board also shows what its containers run on. */
  readonly deployment?: boolean | undefined
  /** Cards that a drag moves while lines are led around them as it goes. */
  readonly draggingElementIds?: ReadonlySet<string> | undefined
  readonly previewRoutes?: ReadonlyMap<string, EdgeRoute> | undefined
  /** The words on a line to a successor. */
  readonly replacesLabel?: string | undefined
  readonly lineName?: ((source: string, target: string) => string) | undefined
  /** What a card is called to those who listen. */
  readonly cardName?: ((element: Element) => string) | undefined
  /** Follows the name of a card or line that is selected. */
  readonly selectedWord?: string | undefined
}
