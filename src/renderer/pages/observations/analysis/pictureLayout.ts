import type { Point, Rect, Size } from '#renderer/geometry/rectangles.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'

import { absorbedKeys, type PictureLink, pictureLinks } from './pictureLinks.ts'
import { type LaneKind, type MoreCard, type Section, sectionsOf } from './pictureSections.ts'

export type PictureSize = 'far' | 'large' | 'small'

interface Slot extends Size {
  /** From one lane to the next, and from one row to the next. */
  readonly lane: number
  readonly row: number
}

export const PICTURE_SIZE: Readonly<Record<PictureSize, Slot>> = {
  large: { width: 276, height: 98, lane: 324, row: 112 },
  small: { width: 126, height: 74, lane: 146, row: 92 },
  far: { width: 300, height: 40, lane: 360, row: 52 },
}

const MARGIN = 24
/** Over the first row, without and with the names of the two sides. */
const HEADINGS = 32
const ZONES = 52
/** Between the frames and the lanes beside them. */
const LEFT_GAP = 64
const EMPTY_LANE = 124
const BOX_PAD = 16
const BOX_HEAD = 36
const BOX_LEAST = 276
const STACK_GAP = 18

export type PictureNode = Section['nodes'][number] & Point

export interface PictureEdge extends PictureLink {
  /** Its ends lie in different scopes. */
  readonly crossing: boolean
}

/** The frame of a scope below, with what is drawn in it. */
export interface Boundary extends Rect, Pick<Section, 'causes' | 'observations' | 'scope' | 'seen'> {}

export interface AnalysisPictureLayout extends Size {
  readonly nodes: readonly PictureNode[]
  readonly edges: readonly PictureEdge[]
  readonly boundaries: readonly Boundary[]
  /** Of the open scope. */
  readonly lanes: readonly { readonly kind: LaneKind; readonly x: number }[]
  readonly headingY: number
  /** Present with frames, over which the two sides are named. */
  readonly zoneY?: number
  /** Where the lanes of the open scope begin. */
  readonly hereX: number
}

export interface PictureOptions {
  readonly here: string
  readonly size: PictureSize
  readonly visible?: ReadonlySet<string> | undefined
  readonly cards?: readonly MoreCard[] | undefined
  readonly order?: ReadonlyMap<string, number> | undefined
}

/** Lays out what was seen, why it happens and what ends it. The same records always give the same picture. */
export function analysisPicture(
  scopes: readonly IndexedAnalysis[],
  { here, size, visible, cards = [], order }: PictureOptions,
): AnalysisPictureLayout {
  const slot = PICTURE_SIZE[size]
  const gone = absorbedKeys(scopes, here)
  const links: readonly PictureLink[] = [
    ...pictureLinks(scopes, here),
    ...cards.flatMap(({ key, to }) =>
      to.map((cause) => ({ from: key, to: cause, kind: 'explains', strength: 'normal' }) as const),
    ),
  ]
  const shows = (key: string) => !gone.has(key) && (visible?.has(key) ?? true)
  const own = sectionsOf(scopes, { here, links, cards, order, shows })

  const hasFrames = own.children.length > 0
  const top = MARGIN + (hasFrames ? ZONES : HEADINGS)
  const frames = framesIn(own.children, { x: MARGIN, y: top }, slot)
  const hereX = MARGIN + (hasFrames ? frames.width + LEFT_GAP : 0)
  const nodes = [...frames.nodes, ...placedIn(own, { x: hereX, y: top }, slot)]
  const { starts } = laneOffsets(own, slot)
  const ownSize = sizeOf(own, slot)

  const scopeOf = new Map(nodes.map(({ key, scope }) => [key, scope]))
  return {
    nodes,
    edges: links
      .filter(({ from, to, kind }) => kind !== 'tests' && scopeOf.has(from) && scopeOf.has(to))
      .map((link) => ({ ...link, crossing: scopeOf.get(link.from) !== scopeOf.get(link.to) })),
    boundaries: frames.boundaries,
    lanes: own.lanes.map((kind, lane) => ({ kind, x: hereX + starts[lane]! })),
    headingY: top - 12,
    ...(hasFrames && { zoneY: MARGIN + 10 }),
    hereX,
    width: hereX + ownSize.width + MARGIN,
    height: top + Math.max(ownSize.height, frames.height) + MARGIN,
  }
}

/** The picture in each of its sizes, laid out when it is first asked for. */
export function pictureLayouts(
  scopes: readonly IndexedAnalysis[],
  options: Omit<PictureOptions, 'size'>,
): (size: PictureSize) => AnalysisPictureLayout {
  const laid = new Map<PictureSize, AnalysisPictureLayout>()
  return (size) => {
    const layout = laid.get(size) ?? analysisPicture(scopes, { ...options, size })
    laid.set(size, layout)
    return layout
  }
}

/** Where each lane begins, and where the last one ends; an empty one is narrow. */
function laneOffsets(
  { lanes, nodes }: Section,
  slot: Slot,
): { readonly starts: readonly number[]; readonly end: number } {
  const held = new Set(nodes.map(({ lane }) => lane))
  const last = lanes.length - 1
  const starts: number[] = []
  let end = 0
  for (const lane of lanes.keys()) {
    starts.push(end)
    end += !held.has(lane) ? EMPTY_LANE : lane === last ? slot.width : slot.lane
  }
  return { starts, end }
}

function sizeOf(section: Section, slot: Slot): Size {
  const { tallest } = section
  return {
    width: laneOffsets(section, slot).end,
    height: tallest > 0 ? (tallest - 1) * slot.row + slot.height : 0,
  }
}

function placedIn(section: Section, { x, y }: Point, slot: Slot): PictureNode[] {
  const { starts } = laneOffsets(section, slot)
  return section.nodes.map((node) => ({ ...node, x: x + starts[node.lane]!, y: y + node.row * slot.row }))
}

interface Frames extends Size {
  readonly nodes: readonly PictureNode[]
  readonly boundaries: readonly Boundary[]
}

/** Stacks the frames of scopes that lie side by side. As on the whole picture, what is further below stands left. */
function framesIn(sections: readonly Section[], { x, y }: Point, slot: Slot): Frames {
  let bottom = y
  const framed = sections.map((section) => {
    const inner = { x: x + BOX_PAD, y: bottom + BOX_HEAD }
    const below = framesIn(section.children, inner, slot)
    const beside = below.width > 0 && section.nodes.length > 0 ? below.width + LEFT_GAP : below.width
    const own = sizeOf(section, slot)
    const { scope, observations, causes, seen } = section
    const boundary: Boundary = {
      scope,
      observations,
      causes,
      seen,
      x,
      y: bottom,
      width: Math.max(BOX_LEAST, beside + own.width + 2 * BOX_PAD),
      height: BOX_HEAD + Math.max(own.height, below.height) + BOX_PAD,
    }
    bottom += boundary.height + STACK_GAP
    const nodes = [...below.nodes, ...placedIn(section, { x: inner.x + beside, y: inner.y }, slot)]
    return { boundary, inside: below.boundaries, nodes }
  })
  const width = Math.max(0, ...framed.map(({ boundary }) => boundary.width))
  return {
    nodes: framed.flatMap(({ nodes }) => nodes),
    boundaries: framed.flatMap(({ boundary, inside }) => [{ ...boundary, width }, ...inside]),
    width,
    height: Math.max(0, bottom - STACK_GAP - y),
  }
}
