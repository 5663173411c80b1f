import { nodeFigure, placementSize } from '#renderer/geometry/cardFigures.ts'
import type { Point, Rect, Size } from '#renderer/geometry/rectangles.ts'
import type { PlacedBox, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { type Placement, placedNodes } from '#renderer/model/kinds/placements.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { edgeLabelSize } from '../routing/labelSpots.ts'
import type { LayoutBox, LayoutEdge } from './layoutGraph.ts'

/** A card of a board with the size in which it is drawn. */
export interface TidyCard {
  readonly placement: Placement
  readonly size: Size
}

/** Cards and groups in places of their own, wherever on the board these come to lie. */
export interface LaidOut {
  readonly cards: readonly TidyCard[]
  readonly domainGroups: readonly PlacedBox[]
}

/** A card without its element is not drawn, and keeps its place. */
export function tidyCards({ elements }: StoredModel, diagram: StoredDiagram): readonly TidyCard[] {
  const byId = new Map(elements.map((element) => [element.id, element]))
  return placedNodes(diagram).flatMap((placement) => {
    const element = byId.get(placement.id)
    return element ? [{ placement, size: placementSize(nodeFigure(element, placement.zone), placement) }] : []
  })
}

export function cardRect({ placement: { x, y }, size }: TidyCard): Rect {
  return { x, y, ...size }
}

/** Not in one of the bands around it. */
export function isInLandscape({ placement: { zone = 'landscape' } }: TidyCard): boolean {
  return zone === 'landscape'
}

export function cardAt({ placement, size }: TidyCard, { x, y }: Point): TidyCard {
  return { placement: { ...placement, x, y }, size }
}

export function boxOf({ placement: { id }, size: { width, height } }: TidyCard): LayoutBox {
  return { id, width, height }
}

/** The relations as lines between boxes; `boxFor` answers in which box an end lies, seen from the other end. */
export function edgesBetween(
  relations: readonly Relation[],
  boxFor: (id: string, otherId: string) => string | undefined,
): readonly LayoutEdge[] {
  return relations.flatMap((relation) => {
    const source = boxFor(relation.sourceId, relation.targetId)
    const target = boxFor(relation.targetId, relation.sourceId)
    if (source === undefined || target === undefined || source === target) return []
    const label = edgeLabelSize(relation)
    return [{ id: relation.id, source, target, ...(label && { labels: [label] }) }]
  })
}
