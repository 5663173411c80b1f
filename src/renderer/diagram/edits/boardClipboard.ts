import { nodeFigure, placementRect } from '#renderer/geometry/cardFigures.ts'
import { AIR_AROUND, ZONE_INSET } from '#renderer/geometry/cascade.ts'
import {
  expandRect,
  type Point,
  rectCenter,
  rectContains,
  rectHolds,
  rectsIntersect,
  unionRects,
} from '#renderer/geometry/rectangles.ts'
import { spotNear } from '#renderer/geometry/spotNear.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import { placeOn } from '#renderer/model/boards/boardCommands.ts'
import { cardsIn } from '#renderer/model/boards/cardsIn.ts'
import { type BoardOfModel, rectsIn } from '#renderer/model/boards/followedRoutes.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { type Placement, placedNodes } from '#renderer/model/kinds/placements.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { IdPolicy } from '#renderer/model/lists/ids.ts'

import { groupAt } from '../landscape/landingAt.ts'
import type { BoardEdit, OpenBoard } from './boardEdit.ts'
import { EMPTY_SELECTION } from './boardSelection.ts'

/** Copied cards with the lines between them. It never leaves the page. */
export interface ClipboardPayload {
  readonly elements: readonly Element[]
  readonly relations: readonly Relation[]
  readonly placements: readonly Placement[]
}

/** The cards as they stand on a board, with the lines between them; nothing where none of them is placed. */
export function serializeSelection(
  { elements, relations }: StoredModel,
  diagram: StoredDiagram,
  elementIds: readonly string[],
): ClipboardPayload | undefined {
  const asked = new Set(elementIds)
  const placements = placedNodes(diagram).filter(({ id }) => asked.has(id))
  if (placements.length === 0) return undefined
  const placed = new Set(placements.map(({ id }) => id))
  return {
    elements: elements.filter(({ id }) => placed.has(id)),
    relations: relations.filter(({ sourceId, targetId }) => placed.has(sourceId) && placed.has(targetId)),
    placements,
  }
}

/** Copies whose names are taken say that they are copies. */
export function namedAsCopies(
  payload: ClipboardPayload,
  model: StoredModel,
  copyName: (name: string) => string,
): ClipboardPayload {
  const taken = new Set(model.elements.map(({ name }) => name))
  const elements = payload.elements.map((element) =>
    taken.has(element.name) ? { ...element, name: copyName(element.name) } : element,
  )
  return { ...payload, elements }
}

/** How far copies are moved so that their top left corner comes to the point. */
export function pasteOffsetFor({ placements }: ClipboardPayload, point: Point): Point {
  if (placements.length === 0) return { x: 0, y: 0 }
  return {
    x: point.x - Math.min(...placements.map(({ x }) => x)),
    y: point.y - Math.min(...placements.map(({ y }) => y)),
  }
}

/**
 * How far copies are moved that nobody gave a place: as asked, or as near to it as they lie in their band of a landscape
 * and hide none of its cards. Another board may be smaller.
 */
export function clearOffset(
  board: BoardOfModel,
  { elements, placements }: ClipboardPayload,
  offset: Point,
): Point {
  const { diagram } = board
  const { geometry = { nodes: [] } } = diagram
  const [zone = 'landscape', ...otherZones] = new Set(placements.map((card) => card.zone ?? 'landscape'))
  if (diagram.kind !== 'layer7' || otherZones.length > 0) return offset

  const rectOf = rectsIn({ ...board.model, elements })
  const originals = placements.flatMap((card) => rectOf(card) ?? [])
  const copies = originals.map((rect) => ({ ...rect, x: rect.x + offset.x, y: rect.y + offset.y }))
  const cards = cardsIn(zone, board)
  const all = unionRects(copies)
  if (!all) return offset
  const area = zoneRect(zone, geometry)
  const hides = copies.some((copy) => cards.some((card) => rectsIntersect(copy, card)))
  if (!hides && rectHolds(area, all)) return offset

  const otherGroups = (geometry.groups ?? []).filter(
    (box) => !originals.some((rect) => rectContains(box, rectCenter(rect))),
  )
  const room = zone === 'landscape' ? expandRect(area, -ZONE_INSET.x) : area
  const { x, y } = spotNear(
    all,
    room,
    [...cards, ...otherGroups].map((each) => expandRect(each, AIR_AROUND)),
  )
  return { x: offset.x + x - all.x, y: offset.y + y - all.y }
}

/** Makes new elements of the copies, each with a card on the open board. */
export function pasteClipboard(
  { diagram, ids }: OpenBoard,
  payload: ClipboardPayload,
  offset: Point,
): BoardEdit | undefined {
  if (payload.elements.length === 0) return undefined
  const { elements, relations, placements } = remapClipboard(payload, { ids, offset, target: diagram })
  return {
    commands: [
      ...elements.map((element) => ({ type: 'element.create', element })),
      placeOn(diagram.id, placements),
      ...relations.map((relation) => ({ type: 'relation.create', relation })),
    ],
    movesThings: true,
    selection: {
      ...EMPTY_SELECTION,
      elementIds: elements.map(({ id }) => id),
      connectionIds: relations.map(({ id }) => id),
    },
  }
}

function remapClipboard(
  { elements, relations, placements }: ClipboardPayload,
  { ids, offset, target }: { readonly ids: IdPolicy; readonly offset: Point; readonly target: StoredDiagram },
): ClipboardPayload {
  const newId = new Map(elements.map(({ id, name }) => [id, ids.element(name)]))
  const newLineId = new Map(relations.map(({ id }) => [id, ids.connection()]))
  const idOf = (id: string) => newId.get(id) ?? id

  return {
    elements: elements.map((element) => copiedElement(element, newId, target)),
    // A line can only refine one that is there already.
    relations: [
      ...relations.filter(({ refines }) => refines === undefined),
      ...relations.filter(({ refines }) => refines !== undefined),
    ].map(({ refines = '', ...relation }): Relation => {
      const refined = newLineId.get(refines)
      return {
        ...relation,
        id: newLineId.get(relation.id) ?? relation.id,
        sourceId: idOf(relation.sourceId),
        targetId: idOf(relation.targetId),
        ...(refined !== undefined && { refines: refined }),
      }
    }),
    placements: placements.map((card) => {
      const element = elements.find(({ id }) => id === card.id)
      return copiedCard({ ...card, id: idOf(card.id) }, element, offset, target)
    }),
  }
}

/** The copy belongs to this scope, whoever defines the original. */
function copiedElement(
  { ref: _ref, parentId = '', ...element }: Element,
  newId: ReadonlyMap<string, string>,
  { kind, applicationElementId: subject }: StoredDiagram,
): Element {
  const isInSubject = kind === 'container' && element.kind === 'component'
  const parent = newId.get(parentId) ?? (isInSubject ? subject : undefined)
  return {
    ...element,
    id: newId.get(element.id) ?? element.id,
    ...(parent !== undefined && { parentId: parent }),
  }
}

/** On a landscape it belongs to the group in whose box it comes to lie, like a card that is moved there. */
function copiedCard(
  { zone, group: _group, ...card }: Placement,
  element: Element | undefined,
  offset: Point,
  target: StoredDiagram,
): Placement {
  const moved = { ...card, x: card.x + offset.x, y: card.y + offset.y }
  if (target.kind !== 'layer7') return moved
  const middle = element && rectCenter(placementRect(nodeFigure(element, zone), moved))
  const isGrouped = middle && (zone ?? 'landscape') === 'landscape'
  const group = isGrouped && groupAt(target, middle)
  return { ...moved, ...(zone && { zone }), ...(group && { group }) }
}
