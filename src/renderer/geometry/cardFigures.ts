import { type BoardGeometry, type Zone, zoneSizes } from './boardLimits.ts'
import type { Point, Rect, Size } from './rectangles.ts'

/** What a card is drawn as. */
const NODE_FIGURES = [
  'application',
  'component',
  'actor',
  'externalSystem',
  'inputChannel',
  'managementTool',
] as const
export type NodeFigure = (typeof NODE_FIGURES)[number]

export const HOME_ZONE: Readonly<Record<NodeFigure, Zone>> = {
  application: 'landscape',
  component: 'landscape',
  actor: 'actors',
  externalSystem: 'externalSystems',
  inputChannel: 'inputChannels',
  managementTool: 'management',
}

export const NODE_SIZES: Readonly<Record<NodeFigure, Size>> = {
  application: { width: 200, height: 130 },
  component: { width: 200, height: 120 },
  actor: { width: 150, height: 56 },
  externalSystem: { width: 180, height: 96 },
  inputChannel: { width: 160, height: 56 },
  managementTool: { width: 160, height: 56 },
}

/** The figures that live in bands can shrink with them. */
const BAND_NODE_MIN: { readonly [F in NodeFigure]?: Size } = {
  actor: { width: 104, height: 40 },
  externalSystem: { width: 140, height: 72 },
  inputChannel: { width: 112, height: 44 },
  managementTool: { width: 112, height: 44 },
}

const NODE_MAX_SIZE: Size = { width: 480, height: 360 }

/** Where a card lies; without a size of its own it has that of its figure. */
export interface CardPlace extends Point {
  readonly width?: number
  readonly height?: number
}

/** An actor or component is drawn as itself everywhere, an application as its band has it. */
export function nodeFigure(
  { kind, outside }: { readonly kind: string; readonly outside?: boolean },
  zone?: Zone,
): NodeFigure {
  if (kind === 'actor' || kind === 'component') return kind
  if (zone === 'inputChannels') return 'inputChannel'
  if (zone === 'management') return 'managementTool'
  if (zone === 'externalSystems') return 'externalSystem'
  if (kind === 'platform' || kind === 'platformService') return 'managementTool'
  return outside ? 'externalSystem' : 'application'
}

export function nodeMinSize(figure: NodeFigure): Size {
  return BAND_NODE_MIN[figure] ?? NODE_SIZES[figure]
}

/** A card in a band is no deeper than the band, as far as its figure can shrink. */
export function nodeMaxSize(figure: NodeFigure, zone: Zone | undefined, geometry: BoardGeometry): Size {
  if (!zone || zone === 'landscape') return NODE_MAX_SIZE
  const depth = zoneSizes(geometry)[zone]
  const { width, height } = nodeMinSize(figure)
  return zone === 'actors' || zone === 'management'
    ? { ...NODE_MAX_SIZE, height: Math.max(height, Math.min(NODE_MAX_SIZE.height, depth)) }
    : { ...NODE_MAX_SIZE, width: Math.max(width, Math.min(NODE_MAX_SIZE.width, depth)) }
}

export function placementSize(figure: NodeFigure, { width, height }: CardPlace): Size {
  return { width: width ?? NODE_SIZES[figure].width, height: height ?? NODE_SIZES[figure].height }
}

export function placementRect(figure: NodeFigure, place: CardPlace): Rect {
  return { x: place.x, y: place.y, ...placementSize(figure, place) }
}
