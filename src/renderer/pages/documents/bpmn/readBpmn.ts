/*
 * Turns the XML of a process file into a flat drawing of shapes and edges, or into a refusal that
 * says why there is none. The file holds the process and its diagrams apart, so the elements are
 * first indexed by id, and each diagram node then looks up the element it depicts. The node gives
 * position and size; the element gives kind, name and marks. Each diagram is read with its own
 * bounds, the diagrams are moved clear of one another, and only then are they merged and sorted
 * into layers. Incomplete nodes are left out or get defaults instead of making the whole reading
 * fail.
 */
import { type Point, type Rect, rectAt, unionRects } from '#renderer/geometry/rectangles.ts'
import { everyNode } from '#renderer/model/drawings/readXml.ts'
import { given } from '#shared/given.ts'

import type { BpmnDrawing, BpmnEdge, BpmnShape, EventTrigger, ShapeForm } from './bpmnDrawing.ts'
import { diagramsApart } from './diagramsApart.ts'
import { nameBox } from './nameOutside.ts'
import { readNodes, type XmlElement } from './readNodes.ts'

export type BpmnRefusal = 'bpmn.malformed' | 'bpmn.notBpmn' | 'bpmn.noDiagram'

/**
 * Checking ok narrows the type, so a drawing can't be reached on a refusal.
 */
type BpmnReading =
  | { readonly ok: true; readonly drawing: BpmnDrawing }
  | { readonly ok: false; readonly refusal: BpmnRefusal }

/** Names come from outside, so the tables are maps. */
const FORMS: ReadonlyMap<string, ShapeForm> = new Map<string, ShapeForm>([
  ...[
    'task',
    'userTask',
    'serviceTask',
    'scriptTask',
    'manualTask',
    'sendTask',
    'receiveTask',
    'businessRuleTask',
    'callActivity',
  ].map((taskType) => [taskType, { kind: 'task', taskType }] as const),
  ['adHocSubProcess', { kind: 'subProcess' }],
  ['subProcess', { kind: 'subProcess' }],
  ['transaction', { kind: 'subProcess' }],
  ['complexGateway', { kind: 'gateway', gatewayType: 'complex' }],
  ['eventBasedGateway', { kind: 'gateway', gatewayType: 'eventBased' }],
  ['exclusiveGateway', { kind: 'gateway', gatewayType: 'exclusive' }],
  ['inclusiveGateway', { kind: 'gateway', gatewayType: 'inclusive' }],
  ['parallelGateway', { kind: 'gateway', gatewayType: 'parallel' }],
  ['boundaryEvent', { kind: 'event', eventPosition: 'boundary' }],
  ['endEvent', { kind: 'event', eventPosition: 'end', throwing: true }],
  ['intermediateCatchEvent', { kind: 'event', eventPosition: 'intermediate' }],
  ['intermediateThrowEvent', { kind: 'event', eventPosition: 'intermediate', throwing: true }],
  ['startEvent', { kind: 'event', eventPosition: 'start' }],
  ['dataInput', { kind: 'dataObject' }],
  ['dataObject', { kind: 'dataObject' }],
  ['dataObjectReference', { kind: 'dataObject' }],
  ['dataOutput', { kind: 'dataObject' }],
  ['dataStore', { kind: 'dataStore' }],
  ['dataStoreReference', { kind: 'dataStore' }],
  ['group', { kind: 'group' }],
  ['lane', { kind: 'lane' }],
  ['participant', { kind: 'participant' }],
  ['textAnnotation', { kind: 'annotation' }],
])

/**
 * Event definitions that aren't listed give no trigger, and the event is drawn without a glyph.
 */
const TRIGGERS: ReadonlyMap<string, EventTrigger> = new Map<string, EventTrigger>([
  ['conditionalEventDefinition', 'conditional'],
  ['errorEventDefinition', 'error'],
  ['escalationEventDefinition', 'escalation'],
  ['messageEventDefinition', 'message'],
  ['signalEventDefinition', 'signal'],
  ['terminateEventDefinition', 'terminate'],
  ['timerEventDefinition', 'timer'],
])

/**
 * Sequence flows aren't listed because they are the fallback, which also serves edges whose
 * element can't be found.
 */
const EDGE_KINDS: ReadonlyMap<string, BpmnEdge['kind']> = new Map<string, BpmnEdge['kind']>([
  ['association', 'association'],
  ['dataInputAssociation', 'dataAssociation'],
  ['dataOutputAssociation', 'dataAssociation'],
  ['messageFlow', 'message'],
])

/** Reads a process as modelling tools save it; only what its picture needs, and nothing is checked. */
export function readBpmn(xml: string): BpmnReading {
  const root = readNodes(xml)
  if (!root) return { ok: false, refusal: 'bpmn.malformed' }
  if (root.name !== 'definitions') return { ok: false, refusal: 'bpmn.notBpmn' }

  const isDiagram = ({ name }: XmlElement) => name === 'BPMNDiagram'
  const elements = new Map<string, XmlElement>()
  // Diagrams are kept out of the index, so the id of a diagram node can't take the place of a
  // process element. If an id occurs twice, the later element wins.
  for (const element of everyNode(root.children.filter((child) => !isDiagram(child)))) {
    const id = element.attributes.get('id')
    if (id !== undefined) elements.set(id, element)
  }
  const elementIn = (node: XmlElement | undefined, attribute: string) => {
    // The full name is tried first. Then 'ns:Task_1' is cut after its colon to 'Task_1'; without a
    // colon indexOf gives -1, the cut starts at 0 and the name stays whole.
    const named = node?.attributes.get(attribute) ?? ''
    // Some tools name the element with the prefix of its namespace.
    return elements.get(named) ?? elements.get(named.slice(named.indexOf(':') + 1))
  }
  const elementOf = (node: XmlElement) => elementIn(node, 'bpmnElement')
  // Elements without a default add undefined to the set. That does no harm, since it is only asked
  // about ids that are strings.
  const defaults = new Set([...elements.values()].map(({ attributes }) => attributes.get('default')))

  const diagrams = root.children.filter(isDiagram).map((diagram) => {
    const drawn = [...everyNode([diagram])]
    const shapes = drawn
      .filter(({ name }) => name === 'BPMNShape')
      .flatMap((node) => {
        // A group refers to its category value by id, so its name takes a second lookup, from node
        // to element to category.
        const element = elementOf(node)
        return shapeOf(node, element, elementIn(element, 'categoryValueRef')) ?? []
      })
    const edges = drawn
      .filter(({ name }) => name === 'BPMNEdge')
      .flatMap((node) => edgeOf(node, elementOf(node), defaults) ?? [])
    // These bounds let the diagrams be tested for overlap, so they must be known before any is
    // moved.
    return { shapes, edges, bounds: around(shapes, edges) }
  })
  // Empty diagrams go first: their bounds would be an empty rectangle at the origin, which says
  // nothing about where anything is drawn.
  const apart = diagramsApart(diagrams.filter((each) => each.shapes.length + each.edges.length > 0))
  const shapes = apart.flatMap((each) => each.shapes)
  // Edges alone don't make a drawing; without a single shape the file is refused.
  if (shapes.length === 0) return { ok: false, refusal: 'bpmn.noDiagram' }

  const edges = apart.flatMap((each) => each.edges)
  // Moving diagrams changes the extent, so the bounds are computed anew. The sort is stable, so
  // shapes of equal rank keep their order.
  return { ok: true, drawing: { shapes: shapes.toSorted(byLayer), edges, bounds: around(shapes, edges) } }
}

/** A group has no name of its own, but that of its category. */
function shapeOf(
  node: XmlElement,
  element: XmlElement | undefined,
  category: XmlElement | undefined,
): BpmnShape | undefined {
  // A shape without a position can't be drawn and is left out by the caller.
  const bounds = boundsIn(node)
  if (!bounds) return undefined

  // An element of another type, or one that can't be found, is still drawn, as an unknown shape.
  const form = FORMS.get(element?.name ?? '') ?? { kind: 'unknown' }
  // These flags stand on the diagram node, not on the element. Only an explicit 'false' makes a
  // pool vertical, and only an explicit 'true' opens a sub-process.
  const said = (attribute: string) => node.attributes.get(attribute)
  return {
    ...form,
    ...given({
      vertical: ['participant', 'lane'].includes(form.kind) && said('isHorizontal') === 'false',
      expanded: form.kind === 'subProcess' && said('isExpanded') === 'true',
      eventTrigger: form.kind === 'event' ? triggerOf(element) : undefined,
      label: labelOf(node),
      name:
        nameOf(element) ??
        nameOf(category, 'value') ??
        (form.kind === 'annotation' ? textOf(element) : undefined),
    }),
    id: idOf(node),
    bounds,
  }
}

function edgeOf(
  node: XmlElement,
  element: XmlElement | undefined,
  defaults: ReadonlySet<string | undefined>,
): BpmnEdge | undefined {
  const waypoints = node.children.filter(({ name }) => name === 'waypoint').map(pointOf)
  // Keeps the promise of the drawing's type that an edge has at least two waypoints.
  if (waypoints.length < 2) return undefined

  const kind = EDGE_KINDS.get(element?.name ?? '') ?? 'sequence'
  const id = idOf(node)
  const isSequence = kind === 'sequence'
  // An association that states no direction counts as undirected and gets no arrowhead.
  const direction = element?.attributes.get('associationDirection') ?? 'None'
  return {
    id,
    kind,
    waypoints,
    ...given({ label: labelOf(node), name: nameOf(element) }),
    isDefault: isSequence && defaults.has(element?.attributes.get('id') ?? id),
    conditional: isSequence && childOf(element, 'conditionExpression') !== undefined,
    directed: kind === 'dataAssociation' || (kind === 'association' && direction !== 'None'),
  }
}

function childOf(node: XmlElement | undefined, name: string): XmlElement | undefined {
  return node?.children.find((child) => child.name === name)
}

/**
 * The id of the depicted element comes before the node's own, so an edge whose element is missing
 * can still be matched against the defaults.
 */
const idOf = ({ attributes }: XmlElement) => attributes.get('bpmnElement') ?? attributes.get('id') ?? ''
/**
 * A name that is blank after trimming becomes undefined, which lets the next source of a name have
 * its turn.
 */
const nameOf = (element: XmlElement | undefined, attribute = 'name') =>
  element?.attributes.get(attribute)?.trim() || undefined
const textOf = (element: XmlElement | undefined) => childOf(element, 'text')?.texts.join(' ') || undefined

function triggerOf(event: XmlElement | undefined): EventTrigger | undefined {
  // If an event has several known definitions, the first in the file decides the glyph.
  return event?.children.flatMap(({ name }) => TRIGGERS.get(name) ?? [])[0]
}

function boundsIn(node: XmlElement | undefined): Rect | undefined {
  const bounds = childOf(node, 'Bounds')
  // A position is required, whereas a missing or negative size becomes 0.
  if (!bounds?.attributes.has('x') || !bounds.attributes.has('y')) return undefined
  const sizeOf = (name: string) => Math.max(numberOf(bounds, name), 0)
  return { ...pointOf(bounds), width: sizeOf('width'), height: sizeOf('height') }
}

/** Some tools write a label without a size where they leave its place to the reader. */
function labelOf(node: XmlElement): Rect | undefined {
  const label = boundsIn(childOf(node, 'BPMNLabel'))
  return label && label.width > 0 && label.height > 0 ? label : undefined
}

const pointOf = (node: XmlElement): Point => ({ x: numberOf(node, 'x'), y: numberOf(node, 'y') })

function numberOf({ attributes }: XmlElement, name: string): number {
  // A missing attribute or plain text gives NaN, and a number too large gives Infinity; both
  // become 0, so the geometry stays finite.
  const value = Number(attributes.get(name))
  return Number.isFinite(value) ? value : 0
}

const LAYERS = ['participant', 'lane', 'group', 'subProcess']
/**
 * Kinds outside the list share the highest rank, 4, and are drawn over all containers.
 */
const layerOf = ({ kind }: BpmnShape) => (LAYERS.includes(kind) ? LAYERS.indexOf(kind) : LAYERS.length)
/**
 * Only sub-processes are compared by area, since they can lie within one another.
 */
const areaOf = ({ kind, bounds }: BpmnShape) => (kind === 'subProcess' ? bounds.width * bounds.height : 0)

/** What holds others lies under them. */
function byLayer(one: BpmnShape, other: BpmnShape): number {
  // The lower layer comes first, and the larger area within a layer: 400 by 300 against 100 by 80
  // gives 8000 - 120000, which is negative, so the larger one is drawn first and lies beneath.
  return layerOf(one) - layerOf(other) || areaOf(other) - areaOf(one)
}

function around(shapes: readonly BpmnShape[], edges: readonly BpmnEdge[]): Rect {
  // Names outside their shape are measured too, as they may reach beyond both the shape and the
  // label's place. Waypoints count as rectangles at a point, and absent parts drop out as empty
  // lists.
  const boxes = [
    ...shapes.flatMap((shape) => [shape.bounds, shape.label ?? [], nameBox(shape) ?? []].flat()),
    ...edges.flatMap(({ waypoints, label }) => [...waypoints.map(rectAt), ...(label ? [label] : [])]),
  ]
  return unionRects(boxes) ?? { x: 0, y: 0, width: 0, height: 0 }
}
