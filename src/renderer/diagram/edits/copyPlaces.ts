import type { Zone } from '#renderer/geometry/boardLimits.ts'
import { nodeFigure, placementRect } from '#renderer/geometry/cardFigures.ts'
import { AIR_AROUND, ZONE_INSET } from '#renderer/geometry/cascade.ts'
import { containerBoxSize } from '#renderer/geometry/containerBoxes.ts'
import {
  expandRect,
  type Point,
  type Rect,
  rectCenter,
  rectHolds,
  rectsIntersect,
  unionRects,
} from '#renderer/geometry/rectangles.ts'
import { spotNear } from '#renderer/geometry/spotNear.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import { boundaryRect, isSubject } from '#renderer/model/boards/applicationBoundary.ts'
import { cardsIn } from '#renderer/model/boards/cardsIn.ts'
import type { BoardOfModel } from '#renderer/model/boards/followedRoutes.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Placement } from '#renderer/model/kinds/placements.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'

import { drawnRects } from '../items/drawnRects.ts'
import { besideAll } from '../landscape/besideAll.ts'
import { type CardLanding, groupAt, landingAt } from '../landscape/landingAt.ts'
import type { ClipboardPayload } from './boardClipboard.ts'

/** A copy, moved as far as asked. */
interface Copy {
  readonly card: Placement
  readonly rect: Rect
  readonly isContainer: boolean
}

/** How far copies are moved so that their top left corner comes to the point. */
export function pasteOffsetFor({ placements }: ClipboardPayload, point: Point): Point {
  if (placements.length === 0) return { x: 0, y: 0 }
  return {
    x: point.x - Math.min(...placements.map(({ x }) => x)),
    y: point.y - Math.min(...placements.map(({ y }) => y)),
  }
}

/** Copies that a person puts down: like cards that are moved there they take the band and the group in which they land. */
export function copiesPutDown(
  diagram: StoredDiagram,
  copied: ClipboardPayload,
  offset: Point,
): ClipboardPayload {
  const payload = copiedInto(diagram, copied)
  const placements = copiesOf(diagram, payload, offset).map(({ card, rect }) =>
    inPlace(card, landingAt(diagram, rectCenter(rect))),
  )
  return { ...payload, placements }
}

/**
 * Copies that nobody gave a place: moved as asked, or as near to it as they hide no card. Those of one band of a
 * landscape stay together there, also on a smaller board, and so do the containers of an application.
 */
export function copiesAside(board: BoardOfModel, copied: ClipboardPayload, offset: Point): ClipboardPayload {
  const { diagram } = board
  const payload = copiedInto(diagram, copied)
  const copies = copiesOf(diagram, payload, offset)
  if (diagram.kind !== 'layer7') {
    const placements = [true, false].flatMap((isContainer) => {
      const alike = copies.filter((copy) => copy.isContainer === isContainer)
      return movedBy(alike, shiftAtApplication(board, isContainer, alike)).map(({ card }) => inPlace(card))
    })
    return { ...payload, placements }
  }

  const zoneOf = ({ card }: Copy) => card.zone ?? 'landscape'
  const placements = [...new Set(copies.map(zoneOf))].flatMap((zone) => {
    const inBand = copies.filter((copy) => zoneOf(copy) === zone)
    return movedBy(inBand, shiftInBand(board, zone, inBand)).map(({ card, rect }) => {
      const group = zone === 'landscape' ? groupAt(diagram, rectCenter(rect)) : undefined
      return inPlace(card, { zone, ...(group !== undefined && { group }) })
    })
  })
  return { ...payload, placements }
}

/** On the board of an application, containers come to lie in that one, without the application that they come from. */
function copiedInto({ kind }: StoredDiagram, payload: ClipboardPayload): ClipboardPayload {
  const parents = new Set(payload.elements.map(({ parentId }) => parentId))
  const left = payload.elements.filter((element) => element.kind === 'application' && parents.has(element.id))
  if (kind !== 'container' || left.length === 0) return payload
  const isLeft = (id: string) => left.some((element) => element.id === id)
  return {
    elements: payload.elements.filter(({ id }) => !isLeft(id)),
    relations: payload.relations.filter(({ sourceId, targetId }) => !isLeft(sourceId) && !isLeft(targetId)),
    placements: payload.placements.filter(({ id }) => !isLeft(id)),
  }
}

function copiesOf(
  { kind }: StoredDiagram,
  { elements, placements }: ClipboardPayload,
  { x, y }: Point,
): readonly Copy[] {
  const byId = recordsById(elements)
  return placements.flatMap((placement) => {
    const element = byId.get(placement.id)
    if (!element) return []
    const card = { ...placement, x: placement.x + x, y: placement.y + y }
    const figure = nodeFigure(element, card.zone)
    const size = kind === 'container' ? containerBoxSize(figure, card) : undefined
    return [{ card, rect: { ...placementRect(figure, card), ...size }, isContainer: figure === 'component' }]
  })
}

function inPlace({ zone: _zone, group: _group, ...card }: Placement, landing: CardLanding = {}): Placement {
  return { ...card, ...landing }
}

function shiftInBand(board: BoardOfModel, zone: Zone, copies: readonly Copy[]): Point {
  const { diagram } = board
  const { geometry = { nodes: [] } } = diagram
  const isLandscape = zone === 'landscape'
  const area = zoneRect(zone, geometry)
  const cards = cardsIn(zone, board)
  const groups = new Set(copies.map(({ card }) => card.group))
  const taken = [
    ...cards,
    ...(isLandscape ? (geometry.groups ?? []).filter(({ id }) => !groups.has(id)) : []),
  ]
  return shiftInto(copies, cards, area, (all) => {
    const near = {
      ...all,
      ...spotNear(all, isLandscape ? expandRect(area, -ZONE_INSET.x) : area, withAir(taken)),
    }
    const isFull = cards.some((card) => rectsIntersect(card, near))
    return (isLandscape && isFull && besideAll(all, diagram, taken)) || near
  })
}

/** An application grows around its containers, and what stands beside it gives way. */
function shiftAtApplication(
  { model, diagram }: BoardOfModel,
  areContainers: boolean,
  copies: readonly Copy[],
): Point {
  const elements = recordsById(model.elements)
  const boundary = boundaryRect(diagram, elements)
  const cards = [...drawnRects(diagram, elements)].flatMap(([id, rect]) =>
    isSubject(diagram, id) || (areContainers && elements.get(id)?.kind !== 'component') ? [] : [rect],
  )
  const taken = areContainers ? cards : [...cards, boundary]
  return shiftInto(copies, taken, undefined, (all) => {
    const held = unionRects([boundary, ...taken]) ?? boundary
    return spotNear(all, expandRect(held, Math.max(all.width, all.height) + 2 * AIR_AROUND), withAir(taken))
  })
}

/** How far copies still have to move, all together; they stay where they lie in the area and hide no card. */
function shiftInto(
  copies: readonly Copy[],
  cards: readonly Rect[],
  area: Rect | undefined,
  placeFor: (all: Rect) => Point,
): Point {
  const all = unionRects(copies.map(({ rect }) => rect))
  const hides = copies.some(({ rect }) => cards.some((card) => rectsIntersect(rect, card)))
  if (!all || (!hides && (!area || rectHolds(area, all)))) return { x: 0, y: 0 }
  const { x, y } = placeFor(all)
  return { x: x - all.x, y: y - all.y }
}

function movedBy(copies: readonly Copy[], { x, y }: Point): readonly Copy[] {
  const moved = <At extends Point>(at: At): At => ({ ...at, x: at.x + x, y: at.y + y })
  return copies.map((copy) => ({ ...copy, card: moved(copy.card), rect: moved(copy.rect) }))
}

const withAir = (rects: readonly Rect[]) => rects.map((rect) => expandRect(rect, AIR_AROUND))
