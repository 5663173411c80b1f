/*
 * Turns boxes and lines into a graph for the ELK layered engine, and its answer back into places
 * on the board. The boxes are counted first, so that too many are refused before the engine
 * starts. graphOf then sorts them and wraps sets that no line joins in nodes of their own, which
 * layoutGraph takes out of the answer again. placesIn serves both ways: before the layout it finds
 * the ids at every depth, after it it adds up the offsets.
 */
import type { ElkNode, LayoutOptions } from 'elkjs/lib/elk-api.js'

import type { Point, Rect, Size } from '#renderer/geometry/rectangles.ts'
import { byId } from '#shared/order.ts'

import { laidOutGraph } from './layoutEngine.ts'
import { refuseTooMany } from './layoutRefused.ts'
import type { LayoutSettings } from './layoutSettings.ts'

export interface LayoutBox extends Size {
  readonly id: string
  /** The engine sizes a box around what lies in it. */
  readonly children?: readonly LayoutBox[]
}

export interface LayoutEdge {
  readonly id: string
  readonly source: string
  readonly target: string
  readonly labels?: readonly Size[]
}

export interface LayoutAnswer {
  /** The top left corner of every box on the board, however deep it lies. */
  readonly positions: ReadonlyMap<string, Point>
  /**
   * Only for boxes that hold at least one other; a box with an empty list of children has a
   * position but no entry here.
   */
  readonly groupSizes: ReadonlyMap<string, Size>
}

const DEFAULT_SPACING = 64
const EDGE_LABEL_SPACING = '8'
/** As far as the router keeps lines away from cards. */
const EDGE_NODE_BETWEEN_LAYERS = '16'

const LAYOUT_OPTIONS: LayoutOptions = {
  'elk.algorithm': 'layered',
  'elk.hierarchyHandling': 'INCLUDE_CHILDREN',
  'elk.spacing.edgeLabel': EDGE_LABEL_SPACING,
  'elk.layered.spacing.edgeNodeBetweenLayers': EDGE_NODE_BETWEEN_LAYERS,
}

/**
 * Marks the ids of the wrapping nodes. No box may have an id that starts like this, as it would be
 * dropped from the answer with them.
 */
const PART = 'part:'

/** Where the boxes come to lie; the same boxes and edges, in whatever order, always give the same answer. */
export async function layoutGraph(
  children: readonly LayoutBox[],
  edges: readonly LayoutEdge[],
  settings: LayoutSettings = {},
): Promise<LayoutAnswer> {
  refuseTooMany(countBoxes(children))
  const laidOut = await laidOutGraph(graphOf(children, edges, settings))
  // The offset of a wrapping node is already added to what lies in it, so nothing is lost when the
  // node itself goes.
  const places = placesIn(laidOut.children).filter(({ id }) => !id.startsWith(PART))
  return {
    positions: new Map(places.map(({ id, x, y }) => [id, { x, y }])),
    groupSizes: new Map(
      places.filter(({ isGroup }) => isGroup).map(({ id, width, height }) => [id, { width, height }]),
    ),
  }
}

/** A compound box counts as what lies in it. */
function countBoxes(boxes: readonly LayoutBox[]): number {
  // A group of three cards adds 3, not 4; one with an empty list adds 0.
  return boxes.reduce((sum, { children }) => sum + (children ? countBoxes(children) : 1), 0)
}

function graphOf(
  boxes: readonly LayoutBox[],
  edges: readonly LayoutEdge[],
  settings: LayoutSettings,
): ElkNode {
  // Later entries win: the hierarchy of the settings replaces INCLUDE_CHILDREN, and a setting that
  // is absent spreads nothing.
  const layoutOptions = {
    ...LAYOUT_OPTIONS,
    ...spacingOptions(settings),
    ...(settings.direction && { 'elk.direction': settings.direction }),
    ...(settings.hierarchy && { 'elk.hierarchyHandling': settings.hierarchy }),
  }
  const nodes = boxes.toSorted((a, b) => byId(a.id, b.id)).map((box) => nodeOf(box, settings))
  // Boxes that are laid out one by one are not split into parts.
  const parts = settings.hierarchy ? [nodes] : connectedParts(nodes, edges)
  const isWhole = parts.length < 2
  return {
    id: 'root',
    layoutOptions: isWhole
      ? layoutOptions
      : { ...layoutOptions, 'elk.hierarchyHandling': 'SEPARATE_CHILDREN' },
    // The engine would put all that no line joins below each other, far past the end of the board.
    children: isWhole
      ? nodes
      : parts.map((children, i) => ({
          id: `${PART}${i}`,
          layoutOptions: { ...layoutOptions, 'elk.padding': '[top=0,left=0,bottom=0,right=0]' },
          children,
        })),
    edges: edges
      .toSorted((a, b) => byId(a.id, b.id))
      .map(({ id, source, target, labels = [] }) => ({
        id,
        sources: [source],
        targets: [target],
        // The engine keeps no room for a label without text.
        ...(labels.length > 0 && {
          labels: labels.map((size, i) => ({ id: `${id}#label${i}`, text: ' ', ...size })),
        }),
      })),
  }
}

function nodeOf({ id, width, height, children }: LayoutBox, settings: LayoutSettings): ElkNode {
  if (!children) return { id, width, height }
  return {
    id,
    width,
    height,
    layoutOptions: {
      'elk.padding': '[top=48,left=28,bottom=28,right=28]',
      ...spacingOptions(settings),
      'elk.spacing.edgeLabel': EDGE_LABEL_SPACING,
      'elk.layered.spacing.edgeNodeBetweenLayers': EDGE_NODE_BETWEEN_LAYERS,
      ...(settings.groupDirection && { 'elk.direction': settings.groupDirection }),
    },
    children: children.toSorted((a, b) => byId(a.id, b.id)).map((child) => nodeOf(child, settings)),
  }
}

function spacingOptions({ spacing = DEFAULT_SPACING }: LayoutSettings): LayoutOptions {
  return {
    'elk.spacing.nodeNode': String(spacing),
    'elk.spacing.componentComponent': String(spacing),
    'elk.layered.spacing.nodeNodeBetweenLayers': String(spacing),
  }
}

/** The nodes in sets between which no edge runs. */
function connectedParts(nodes: readonly ElkNode[], edges: readonly LayoutEdge[]): ElkNode[][] {
  // Every id, also one deep in a group, leads to the set of its top node. Ids of one part share
  // the same Set object, which is how parts are told apart.
  const partOf = new Map<string, Set<ElkNode>>()
  for (const node of nodes) {
    const part = new Set([node])
    for (const { id } of placesIn([node])) partOf.set(id, part)
  }
  for (const { source, target } of edges) {
    const [one, other] = [partOf.get(source), partOf.get(target)]
    // An end that is not among the boxes joins nothing, nor does a line within one part.
    if (!one || !other || one === other) continue
    for (const node of other) one.add(node)
    // All ids of the swallowed set must lead to the joined one, or a later line would add to a set
    // that is no longer in use. Lines a-b and b-c among a, b, c and d give the parts a, b, c and d
    // alone.
    for (const { id } of placesIn([...other])) partOf.set(id, one)
  }
  const parts = new Set(nodes.map(({ id }) => partOf.get(id)!))
  return [...parts].map((part) => nodes.filter((node) => part.has(node)))
}

interface Place extends Rect {
  readonly id: string
  readonly isGroup: boolean
}

/**
 * The engine gives places relative to the parent: a group at (100, 50) with a card at (28, 48)
 * puts that card at (128, 98).
 */
function placesIn(nodes: readonly ElkNode[] = [], corner: Point = { x: 0, y: 0 }): Place[] {
  return nodes.flatMap(({ id, x = 0, y = 0, width = 0, height = 0, children = [] }) => {
    const at = { x: corner.x + x, y: corner.y + y }
    return [{ id, ...at, width, height, isGroup: children.length > 0 }, ...placesIn(children, at)]
  })
}
