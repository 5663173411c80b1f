import type { EdgeAnchors } from '#renderer/geometry/closestSides.ts'

import type { BoardEdge, BoardInputs, BoardNode, CardData, LineData, ResizeLimits } from './boardItems.ts'

/** To make all items anew and compare them took most of an edit on a large board. */
const partsOf = new WeakMap<BoardEdge | BoardNode, readonly unknown[]>()

export function isMadeOf(item: BoardEdge | BoardNode, parts: readonly unknown[]): boolean {
  return partsOf.get(item)?.every((part, at) => part === parts[at]) ?? false
}

/** Remembers all that an item was made of. */
export function madeOf<Item extends BoardEdge | BoardNode>(parts: readonly unknown[], item: Item): Item {
  partsOf.set(item, parts)
  return item
}

/**
 * Whether cards were only moved since a board was last built, so that whatever stands where it stood looks as it did.
 * On a container board one card makes room for another.
 */
export function isOnlyMoved(now: BoardInputs, before: BoardInputs | undefined): boolean {
  if (!before || now.diagram.kind === 'container') return false
  return alike(now, before, ['model', 'diagram']) && differInPlaces(now, before)
}

type BoardInModel = Pick<BoardInputs, 'diagram' | 'model'>

/** Whether nothing changed but where the cards of the board stand, and how its lines are led. */
export function differInPlaces(now: BoardInModel, before: BoardInModel): boolean {
  const others = ({ model, diagram }: BoardInModel) => model.diagrams.filter(({ id }) => id !== diagram.id)
  return (
    alike(now.model, before.model, ['diagrams']) &&
    alike(others(now), others(before)) &&
    alike(now.diagram, before.diagram, ['geometry']) &&
    alike(now.diagram.geometry ?? {}, before.diagram.geometry ?? {}, ['nodes', 'routes'])
  )
}

function alike(one: object, other: object, but: readonly string[] = []): boolean {
  const [now, before] = [new Map(Object.entries(one)), new Map(Object.entries(other))]
  return [...now.keys(), ...before.keys()].every(
    (field) => now.get(field) === before.get(field) || but.includes(field),
  )
}

/**
 * Puts the objects of the previous pass back where nothing changed, and the whole list where nothing did: the canvas
 * draws again whatever is another object.
 */
export function keepingUnchanged<Item extends { readonly id: string }>(
  built: Item[],
  previous: Item[] | undefined,
  same: (one: Item, other: Item) => boolean,
): Item[] {
  if (!previous?.length) return built
  const held = new Map(previous.map((item) => [item.id, item]))
  const kept = built.map((item) => {
    const before = held.get(item.id)
    return before && before !== item && same(item, before) ? before : item
  })
  const isUnchanged = kept.length === previous.length && kept.every((item, at) => item === previous[at])
  return isUnchanged ? previous : kept
}

const NODE_FIELDS = [
  'ariaLabel',
  'type',
  'width',
  'height',
  'zIndex',
  'draggable',
  'selectable',
  'selected',
] as const satisfies readonly (keyof BoardNode)[]

/** Records keep their identity while they are unchanged, so comparing them by it is exact. */
const CARD_FIELDS = [
  'element',
  'placement',
  'aspectConfig',
  'note',
  'overlay',
  'readOnly',
  'hasContainerDiagram',
  'containerCount',
  'c4Context',
  'c4Empty',
  'showLifecycle',
  'phase',
  'overlayFaded',
] as const satisfies readonly (keyof CardData)[]

export function sameNode(one: BoardNode, other: BoardNode): boolean {
  return (
    one.position.x === other.position.x &&
    one.position.y === other.position.y &&
    NODE_FIELDS.every((field) => one[field] === other[field]) &&
    CARD_FIELDS.every((field) => one.data[field] === other.data[field]) &&
    sameLimits(one.data.resizeLimits, other.data.resizeLimits)
  )
}

function sameLimits(one: ResizeLimits, other: ResizeLimits): boolean {
  return (['min', 'max'] as const).every(
    (end) => one[end].width === other[end].width && one[end].height === other[end].height,
  )
}

const EDGE_FIELDS = [
  'type',
  'source',
  'target',
  'selected',
  'reconnectable',
  'ariaLabel',
] as const satisfies readonly (keyof BoardEdge)[]

export function sameEdge(one: BoardEdge, other: BoardEdge): boolean {
  return EDGE_FIELDS.every((field) => one[field] === other[field]) && sameEdgeData(one.data, other.data)
}

function sameEdgeData(one: LineData | undefined, other: LineData | undefined): boolean {
  if (!one || !other) return one === other
  const hasSameBends =
    one.waypoints === other.waypoints || one.waypoints.length + other.waypoints.length === 0
  return (
    hasSameBends &&
    one.label === other.label &&
    one.protocol === other.protocol &&
    one.number === other.number &&
    one.unlanded === other.unlanded &&
    one.arrowAtSource === other.arrowAtSource &&
    one.arrowAtTarget === other.arrowAtTarget &&
    one.color === other.color &&
    one.lineStyle === other.lineStyle &&
    one.routing === other.routing &&
    one.routeSource === other.routeSource &&
    one.sourceSide === other.sourceSide &&
    one.targetSide === other.targetSide &&
    one.labelPosition === other.labelPosition &&
    sameAnchors(one.anchors, other.anchors)
  )
}

export function sameAnchors(one: EdgeAnchors | undefined, other: EdgeAnchors | undefined): boolean {
  if (!one || !other) return one === other
  return (
    one.sourceX === other.sourceX &&
    one.sourceY === other.sourceY &&
    one.sourcePosition === other.sourcePosition &&
    one.targetX === other.targetX &&
    one.targetY === other.targetY &&
    one.targetPosition === other.targetPosition
  )
}

/** Hands a builder what it answered last. */
export function keepingLast<Inputs, Items>(build: (inputs: Inputs, previous?: Items) => Items) {
  let last: Items | undefined
  return (inputs: Inputs) => (last = build(inputs, last))
}
