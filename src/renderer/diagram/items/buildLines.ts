import { assignEdgeAnchors, type JoinedLine } from '#renderer/geometry/edgeAnchors.ts'
import { type EdgeRoute, routeSides, routeSource } from '#renderer/geometry/lineRoutes.ts'
import type { Rect } from '#renderer/geometry/rectangles.ts'
import { isSubject } from '#renderer/model/boards/applicationBoundary.ts'
import { isHexColour } from '#renderer/model/elements/hexColour.ts'
import { landedEnd } from '#renderer/model/elements/landings.ts'
import { edgeRoutesOf } from '#renderer/model/kinds/boardRoutes.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'

import { facingSides } from '../lines/facingSides.ts'
import type { BoardEdge, BoardInputs, LineData } from './boardItems.ts'
import { drawnRects } from './drawnRects.ts'
import { isMadeOf, isOnlyMoved, keepingUnchanged, madeOf, sameAnchors, sameEdge } from './keepUnchanged.ts'
import { type DrawnLine, linesToDraw, type Elements, placedIds, replacedLines } from './linesToDraw.ts'
import { spokenName } from './spokenName.ts'

interface LineRoute {
  readonly stored: EdgeRoute | undefined
  /** What is drawn of it now. */
  readonly chosen: EdgeRoute | undefined
}

/** Or one that crosses it would take the press on its ends. */
const ABOVE_OTHER_LINES = 1

/** The library would call every line an edge, in English. */
const NO_OTHER_WORD = { 'aria-roledescription': undefined }

/** How the lines of a board were built, from which the next edit goes on. */
interface Work {
  readonly inputs: BoardInputs
  readonly lines: readonly DrawnLine[]
  readonly joined: readonly JoinedLine[]
  readonly anchors: ReturnType<typeof assignEdgeAnchors>
}

const workOf = new WeakMap<readonly BoardEdge[], Work>()

/** The lines of a board; those that did not change since the previous pass are the very same objects. */
export function buildEdges(inputs: BoardInputs, previous?: BoardEdge[]): BoardEdge[] {
  const { model, diagram } = inputs
  const elements: Elements = recordsById(model.elements)
  const placed = placedIds(inputs, elements)
  const last = previous && workOf.get(previous)
  const hasMoved = last !== undefined && isOnlyMoved(inputs, last.inputs)
  const lines = hasMoved ? last.lines : linesToDraw(inputs, elements, placed)

  const rows = edgeRoutesOf(diagram)
  const isLedAsBefore = hasMoved && rows === edgeRoutesOf(last.inputs.diagram)
  const routes = new Map(rows.map((route) => [route.relationId, route]))
  const routeOf = ({ relation }: DrawnLine): LineRoute => {
    const stored = routes.get(relation.id)
    return { stored, chosen: chosenRoute(inputs, relation, stored) }
  }
  const replaced = replacedLines(inputs, placed)
  const joined = isLedAsBefore ? last.joined : joinedLines([...lines, ...replaced], routeOf)
  const rects = drawnRects(diagram, elements)
  const anchors = assignEdgeAnchors(facingSubject(joined, diagram, rects), rects, last?.anchors)

  const held = new Map(previous?.map((edge) => [edge.id, edge]))
  const isSelected = ({ id }: Relation) => inputs.selectedConnectionIds.has(id)
  const partsOf = ({ relation, source, target }: DrawnLine, { stored, chosen }: LineRoute, at: number) => [
    relation,
    elements.get(relation.sourceId),
    elements.get(relation.targetId),
    source,
    target,
    stored,
    chosen,
    isSelected(relation),
    diagram.kind === 'container' && at,
    diagram.kind,
    diagram.applicationElementId,
    inputs.readOnly,
    inputs.lineName,
  ]

  const edges = lines.map((line, at): BoardEdge => {
    const { relation, source, target } = line
    const before = held.get(relation.id)
    const slots = anchors.get(relation.id)
    const endsAsBefore = before !== undefined && sameAnchors(before.data?.anchors, slots)
    if (endsAsBefore && isLedAsBefore) return before
    const parts = partsOf(line, routeOf(line), at)
    if (endsAsBefore && isMadeOf(before, parts)) return before
    const name = accessibleName(inputs, elements, relation)
    const ariaLabel = name && spokenName(name, isSelected(relation), inputs)
    return madeOf<BoardEdge>(parts, {
      id: relation.id,
      type: 'floating',
      source,
      target,
      selected: isSelected(relation),
      zIndex: isSelected(relation) ? ABOVE_OTHER_LINES : 0,
      reconnectable: reconnectableEnds(inputs, elements, relation),
      ...(ariaLabel !== undefined && { ariaLabel }),
      domAttributes: NO_OTHER_WORD,
      data: {
        ...lineWords(relation),
        ...headsOf(relation),
        ...routeData(routeOf(line)),
        ...(slots && { anchors: slots }),
        ...(diagram.kind === 'container' && { number: at + 1 }),
        ...((isSubject(diagram, source) || isSubject(diagram, target)) && { unlanded: true }),
      },
    })
  })
  const replaces = replaced.map((line): BoardEdge => {
    const { id } = line.relation
    const slots = anchors.get(id)
    const label = inputs.replacesLabel !== undefined && { label: inputs.replacesLabel }
    const ariaLabel = accessibleName(inputs, elements, { ...line.relation, ...label })
    return {
      id,
      type: 'floating',
      source: line.source,
      target: line.target,
      selectable: false,
      focusable: false,
      reconnectable: false,
      ...(ariaLabel !== undefined && { ariaLabel }),
      data: {
        ...label,
        arrowAtTarget: true,
        lineStyle: 'dotted',
        ...routeData(routeOf(line)),
        ...(slots && { anchors: slots }),
      },
    }
  })
  const built = keepingUnchanged([...edges, ...replaces], previous, sameEdge)
  workOf.set(built, { inputs, lines, joined, anchors })
  return built
}

/** The lines without bends, with those that end at the same cards. */
function joinedLines(
  lines: readonly DrawnLine[],
  routeOf: (line: DrawnLine) => LineRoute,
): readonly JoinedLine[] {
  const all = lines.map((line) => {
    const route = routeOf(line)
    const { relation, source, target } = line
    const waypoints = route.chosen?.waypoints ?? NO_BENDS
    return { id: relation.id, sourceId: source, targetId: target, waypoints, ...fixedSides(route) }
  })
  const plain = all.filter(({ waypoints }) => waypoints.length === 0)
  const cards = new Set(plain.flatMap(({ sourceId, targetId }) => [sourceId, targetId]))
  return all.filter(({ sourceId, targetId }) => cards.has(sourceId) || cards.has(targetId))
}

function facingSubject(
  lines: readonly JoinedLine[],
  diagram: StoredDiagram,
  rects: ReadonlyMap<string, Rect>,
): readonly JoinedLine[] {
  if (diagram.kind !== 'container') return lines
  return lines.map((line) => {
    const [source, target] = [rects.get(line.sourceId), rects.get(line.targetId)]
    const isToSubject = isSubject(diagram, line.sourceId) || isSubject(diagram, line.targetId)
    return isToSubject && !line.waypoints?.length && source && target
      ? { ...facingSides(source, target), ...line }
      : line
  })
}

/** While a card is dragged, what the router once made of its lines is out of date. */
function chosenRoute(
  { previewRoutes, draggingElementIds }: BoardInputs,
  { id, sourceId, targetId }: Pick<Relation, 'id' | 'sourceId' | 'targetId'>,
  stored: EdgeRoute | undefined,
): EdgeRoute | undefined {
  const preview = previewRoutes?.get(id)
  if (preview) return preview
  const isDragged = draggingElementIds?.has(sourceId) || draggingElementIds?.has(targetId)
  return isDragged && stored && routeSource(stored) === 'auto' ? undefined : stored
}

function fixedSides({ stored, chosen }: LineRoute) {
  return { ...routeSides(chosen), ...routeSides(stored) }
}

const NO_BENDS: LineData['waypoints'] = []

function routeData(route: LineRoute) {
  const { chosen, stored } = route
  return {
    waypoints: chosen?.waypoints ?? NO_BENDS,
    ...(chosen?.labelPosition && { labelPosition: chosen.labelPosition }),
    routeSource: routeSource(chosen ?? stored),
    ...fixedSides(route),
  }
}

/** On a container board a line moves between the containers of its subject, not between its outer ends. */
function reconnectableEnds(
  { readOnly, diagram }: BoardInputs,
  elements: Elements,
  relation: Relation,
): boolean | 'source' | 'target' {
  const subject = diagram.applicationElementId
  if (readOnly) return false
  if (diagram.kind !== 'container' || !subject) return true
  if (relation.refines !== undefined) return landedEnd(relation, subject, elements) ?? true
  if (relation.sourceId === subject) return 'source'
  return relation.targetId === subject ? 'target' : true
}

function accessibleName(
  { lineName }: BoardInputs,
  elements: Elements,
  { sourceId, targetId, label }: Relation,
): string | undefined {
  if (!lineName) return undefined
  const nameOf = (id: string) => elements.get(id)?.name || id
  const name = lineName(nameOf(sourceId), nameOf(targetId))
  return label ? `${name}: ${label}` : name
}

function lineWords(relation: Relation) {
  const { label, protocol, lineStyle, routing } = relation
  const color = colourOf(relation)
  return {
    ...(label !== undefined && { label }),
    ...(protocol !== undefined && { protocol }),
    ...(color !== undefined && { color }),
    ...(lineStyle !== undefined && { lineStyle }),
    ...(routing !== undefined && { routing }),
  }
}

/** A stored colour may hold any text. */
function colourOf({ color }: Relation): string | undefined {
  return isHexColour(color) ? color : undefined
}

function headsOf({ isBidirectional, sourceArrowhead, targetArrowhead }: Relation) {
  const atSource = sourceArrowhead ?? (isBidirectional ? 'arrow' : 'none')
  return { arrowAtSource: atSource === 'arrow', arrowAtTarget: targetArrowhead !== 'none' }
}
