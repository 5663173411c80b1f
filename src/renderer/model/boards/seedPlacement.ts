import type { Zone } from '#renderer/geometry/boardLimits.ts'
import { HOME_ZONE, nodeFigure, type NodeFigure, placementRect } from '#renderer/geometry/cardFigures.ts'
import { containerBoxes, defaultContainerPosition } from '#renderer/geometry/containerBoxes.ts'
import { freeZonePosition, type SlotObstacles } from '#renderer/geometry/freeSlots.ts'
import { type Point, type Rect, rectCenter } from '#renderer/geometry/rectangles.ts'

import type { StoredDiagram } from '../kinds/diagram.ts'
import { type Placement, placedNodes } from '../kinds/placements.ts'
import type { Relation } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { StoredModel } from '../kinds/workingModel.ts'

/** The figure of a card of the board; nothing for an element that is not known. */
export type FigureOf = (id: string, zone?: Zone) => NodeFigure | undefined

/** The figures in which cards of the model's elements are drawn. */
export function figuresIn({ elements }: StoredModel): FigureOf {
  const byId = recordsById(elements)
  return (id, zone) => {
    const element = byId.get(id)
    return element && nodeFigure(element, zone)
  }
}

/** An element that joins a board, with what was said of its place there. */
export interface CardSeed {
  readonly kind: string
  readonly outside?: boolean
  readonly zone?: Zone
  readonly group?: string
  readonly position?: Point
}

/** The first place of a new card: where it was put, else a free one. */
export function seedPlacement(
  seed: CardSeed,
  diagram: StoredDiagram,
  elementId: string,
  figureOf: FigureOf = () => undefined,
  avoid?: SlotObstacles,
): Placement {
  const ownFigure = nodeFigure(seed)
  if (diagram.kind !== 'layer7') {
    const occupied = drawnContainerBoxes(diagram, (id) => figureOf(id) ?? ownFigure, elementId)
    // What stands beside the containers takes none of their places, and they take none of its.
    const isContainer = (figure: NodeFigure) => figure === 'component'
    const alike = diagram.members.filter(
      ({ id }) => isContainer(figureOf(id) ?? ownFigure) === isContainer(ownFigure),
    )
    const position = seed.position ?? defaultContainerPosition(ownFigure, alike.length, occupied)
    return { id: elementId, x: position.x, y: position.y }
  }

  const zone = seed.zone ?? HOME_ZONE[ownFigure]
  const figure = nodeFigure(seed, zone)
  const cards = placedNodes(diagram)
    .filter((placement) => placement.id !== elementId && (placement.zone ?? 'landscape') === zone)
    .map((placement) => placementRect(figureOf(placement.id, zone) ?? figure, placement))
  // In the box of a group it would look like one of its cards.
  const occupied = seed.group === undefined ? [...cards, ...(avoid?.groups ?? [])] : cards
  const { x, y } = seed.position ?? freeZonePosition(zone, figure, occupied, diagram.geometry ?? {}, avoid)
  return { id: elementId, zone, ...(seed.group !== undefined && { group: seed.group }), x, y }
}

/** What a new card should keep clear of: the lines as they run now, about, and the edges of groups. */
export function slotObstaclesOn(
  diagram: StoredDiagram,
  relations: Iterable<Relation>,
  figureOf: FigureOf,
  drawn: readonly (readonly Point[])[] = [],
): SlotObstacles {
  const centers = new Map(rectsOn(diagram, figureOf).map(([id, rect]) => [id, rectCenter(rect)]))
  const bends = new Map(diagram.geometry?.routes?.map((route) => [route.relationId, route.waypoints]))
  const lines = [...relations].flatMap(({ id, sourceId, targetId }) => {
    const [source, target] = [centers.get(sourceId), centers.get(targetId)]
    return source && target ? [[source, ...(bends.get(id) ?? []), target]] : []
  })
  return { lines: [...lines, ...drawn], groups: diagram.geometry?.groups ?? [] }
}

/** The cards of a container board as drawn, without the boundary of its application. */
function drawnContainerBoxes(diagram: StoredDiagram, figureOf: FigureOf, except?: string): readonly Rect[] {
  const boxes = rectsOn(diagram, figureOf).filter(
    ([id]) => id !== except && id !== diagram.applicationElementId,
  )
  return [...containerBoxes(new Map(boxes)).values()]
}

function rectsOn(diagram: StoredDiagram, figureOf: FigureOf): (readonly [id: string, rect: Rect])[] {
  return placedNodes(diagram).flatMap((placement) => {
    const figure = figureOf(placement.id, placement.zone)
    return figure ? [[placement.id, placementRect(figure, placement)] as const] : []
  })
}
