import type { BoardGeometry, Zone } from '#renderer/geometry/boardLimits.ts'
import type { EdgeRoute } from '#renderer/geometry/lineRoutes.ts'
import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import { VIEW_KINDS } from '#shared/vocabulary.ts'

export type DiagramKind = (typeof VIEW_KINDS)[number]

export function isDiagramKind(value: unknown): value is DiagramKind {
  return VIEW_KINDS.some((kind) => kind === value)
}

/** What a board or another view says of itself, in both its forms; where things lie stands beside it. */
export interface DiagramDefinition {
  readonly id: string
  readonly kind: DiagramKind
  readonly name: string

  readonly author?: string
  readonly client?: string
  readonly documentDate?: string
  readonly showTitleBlock?: boolean
  readonly aspectConfig?: readonly AspectColumn[]
  readonly showAspects?: boolean

  readonly autoRoute?: boolean
  /** The application that a container board is about. */
  readonly applicationElementId?: string
  /** The day as of which it draws the model; absent is today. */
  readonly asOf?: string
  readonly showDeployment?: boolean
  readonly colourBy?: string
  /** The journey that a sheet draws, by its first step. */
  readonly journeyId?: string
  /** The actors with a lane of their own in the journey. */
  readonly lanes?: readonly string[]
  /** The functions drawn as areas, in this order. */
  readonly areas?: readonly string[]
  readonly showActors?: boolean
  readonly areaSpans?: { readonly [area: string]: number }
  readonly columns?: number
  readonly paper?: 'wide' | 'fit' | 'A4' | 'A3' | 'A2' | 'A1' | 'A0'
  /** The functions whose answering unit a poster names. */
  readonly labels?: readonly string[]
  readonly poster?: Poster
  readonly drawing?: Drawing
  /** The element that a drawing is about. */
  readonly elementId?: string
  readonly c4Level?: string
}

/** A column of status marks on the cards of a board. */
export interface AspectColumn {
  readonly key: string
  readonly label: string
  readonly code?: string
}

export interface Poster {
  readonly tile?: 's' | 'm' | 'l'
  readonly bandRows?: 1 | 2
  readonly foot?: string
  readonly items?: readonly PosterItem[]
}

/** A free note or picture on a poster. */
export interface PosterItem {
  readonly id: string
  readonly kind: 'note' | 'picture'
  readonly text?: string
  readonly image?: string
  readonly alt?: string
}

export interface Drawing {
  readonly xml: string
  /** The content address of its rendered picture. */
  readonly picture?: string
  readonly links: readonly DrawingLink[]
}

/** A shape of a drawing that stands for an element, with its place on the picture. */
export interface DrawingLink {
  readonly shapeId: string
  readonly elementId: string
  readonly area: Rect
}

/** An element that stands on a board. */
export interface Member {
  readonly id: string
  readonly zone?: Zone
  readonly group?: string
}

export interface NodeGeometry extends Point {
  readonly id: string
  readonly width?: number
  readonly height?: number
}

/** A domain group, which cards of a board belong to. */
export interface BoardGroup {
  readonly id: string
  readonly name: string
  readonly color?: string
}

/** Where a group, or an item of a poster, stands. */
export interface PlacedBox extends Rect {
  readonly id: string
}

/** The cell into which a tile of a sheet was put by hand. */
export interface SheetCell {
  readonly id: string
  readonly col: number
  readonly row: number
  readonly span?: number
}

/** All that a board holds of one line. */
export type RouteRow = EdgeRoute

/** What a stored board says of a line beside its bends. */
export type LineRow = Omit<EdgeRoute, 'waypoints' | 'labelPosition'>

export type RouteGeometry = Pick<EdgeRoute, 'relationId' | 'waypoints' | 'labelPosition'>

/** The layout of a board as a whole. */
export interface BoardFrame extends BoardGeometry {
  readonly needsLayout?: boolean
}

export interface StoredGeometry extends BoardFrame {
  readonly nodes: readonly NodeGeometry[]
  readonly groups?: readonly PlacedBox[]
  readonly cells?: readonly SheetCell[]
  readonly items?: readonly PlacedBox[]
  readonly routes?: readonly RouteGeometry[]
}

/** A board as files, storage and agents see it. */
export interface StoredDiagram extends DiagramDefinition {
  readonly members: readonly Member[]
  readonly groups?: readonly BoardGroup[]
  readonly lines?: readonly LineRow[]
  /** A drawing has none. */
  readonly geometry?: StoredGeometry
}
