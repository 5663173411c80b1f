/*
 * Decides whether an element may become another kind and writes the change for the open board. One
 * function finds the ground for refusal, and the check, the list of offered kinds and the edit all
 * rest on it, so they cannot disagree. An accepted change gives three steps in one edit: the new
 * kind, the card refitted to its new figure and band, and the lines that have to follow the card.
 * The refit works on plain values and the commands are built last.
 */
import {
  HOME_ZONE,
  nodeFigure,
  type NodeFigure,
  nodeMaxSize,
  nodeMinSize,
  placementRect,
} from '#renderer/geometry/cardFigures.ts'
import { clamp, type Rect, rectsIntersect } from '#renderer/geometry/rectangles.ts'
import { clampPlacementIntoZone } from '#renderer/geometry/refitBand.ts'
import { spotNear } from '#renderer/geometry/spotNear.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import { placeOn } from '#renderer/model/boards/boardCommands.ts'
import { cardsIn } from '#renderer/model/boards/cardsIn.ts'
import { followedRoutes } from '#renderer/model/boards/followedRoutes.ts'
import { routeCommands } from '#renderer/model/boards/routeCommands.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { ElementKind } from '#renderer/model/kinds/elementKinds.ts'
import { type Placement, placedNode } from '#renderer/model/kinds/placements.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { allowedKindsOn } from '../palette/allowedKindsOn.ts'
import type { BoardEdit, OpenBoard } from './boardEdit.ts'

/**
 * Each value is a word key that tells the user why the change is refused.
 */
type KindChangeRefusal =
  | 'kindChange.hasComponents'
  | 'kindChange.hasContainerDiagram'
  | 'kindChange.hasParent'
  | 'kindChange.notAllowedHere'
  | 'kindChange.notOnThisDiagram'
  | 'kindChange.sameKind'

export function canChangeKind(
  model: StoredModel,
  diagram: StoredDiagram,
  elementId: string,
  kind: ElementKind,
): { readonly ok: true } | { readonly ok: false; readonly reason: KindChangeRefusal } {
  const reason = kindChangeRefusal(model, diagram, elementId, kind)
  return reason ? { ok: false, reason } : { ok: true }
}

/**
 * Gives the first ground that applies, so the order decides what is told. An element of the same
 * kind that has no card here answers sameKind, not notOnThisDiagram.
 */
function kindChangeRefusal(
  { elements, diagrams }: StoredModel,
  diagram: StoredDiagram,
  elementId: string,
  kind: ElementKind,
): KindChangeRefusal | undefined {
  const element = elements.find(({ id }) => id === elementId)
  if (!element) return 'kindChange.notOnThisDiagram'
  if (element.kind === kind) return 'kindChange.sameKind'
  if (!diagram.members.some(({ id }) => id === elementId)) return 'kindChange.notOnThisDiagram'
  if (!allowedKindsOn(diagram).some((each) => each === kind)) return 'kindChange.notAllowedHere'
  // An application may be what other records hang on: a container diagram is about it, or
  // components have it as their parent. All diagrams are searched, not just the open one.
  if (element.kind === 'application') {
    const isSubject = diagrams.some(
      (each) => each.kind === 'container' && each.applicationElementId === elementId,
    )
    if (isSubject) return 'kindChange.hasContainerDiagram'
    if (elements.some(({ parentId }) => parentId === elementId)) return 'kindChange.hasComponents'
  }
  // A component without a parent is free to change; one with a parent would leave that link on a
  // kind that may not carry it.
  return element.kind === 'component' && element.parentId ? 'kindChange.hasParent' : undefined
}

/** The kinds that an element may become on a board, in the order of its palette. */
export function changeableKinds(
  model: StoredModel,
  diagram: StoredDiagram,
  elementId: string,
): readonly ElementKind[] {
  return allowedKindsOn(diagram).filter((kind) => canChangeKind(model, diagram, elementId, kind).ok)
}

export function changeElementKind(open: OpenBoard, id: string, kind: ElementKind): BoardEdit | undefined {
  const { model, diagram } = open
  const element = model.elements.find((each) => each.id === id)
  const placement = placedNode(diagram, id)
  // The placement is asked for separately, since the check looks at members and the edit needs the
  // card.
  if (!element || !placement || !canChangeKind(model, diagram, id, kind).ok) return undefined
  const changed = { ...element, kind }
  const next = placementForKind(placement, changed, diagram, model)
  // The lines are followed against a model in which the kind has already changed, as the card's
  // size is derived from the kind.
  const elements = model.elements.map((each) => (each === element ? changed : each))
  return {
    commands: [
      { type: 'element.update', id, patch: { kind } },
      placeOn(diagram.id, [next]),
      // A card of another kind has another size, which its lines have to meet.
      ...routeCommands(diagram.id, followedRoutes(open, [next], { ...model, elements })),
    ],
  }
}

/** Where a card stands once its element is of another kind: in the band of its new figure, hiding no other card. */
function placementForKind(
  placement: Placement,
  becoming: Pick<Element, 'kind' | 'outside'>,
  diagram: StoredDiagram,
  model?: StoredModel,
): Placement {
  const figure = nodeFigure(becoming)
  // The other kinds of view have no band to come home to, so the card is just fitted to its new
  // size limits.
  if (diagram.kind !== 'layer7') return clampSize(placement, figure, diagram)

  const held = placement.zone ?? 'landscape'
  // A card in the landscape stays there whatever it becomes. From any other band it goes to the
  // home of its new figure, which may be the band it is in: a card among the actors that becomes
  // an actor does not move.
  const zone = held === 'landscape' ? held : HOME_ZONE[figure]
  const area = zoneRect(zone, diagram.geometry ?? {})
  // The zone is written only when it changes, so a card stored without one stays without one. It
  // has to be set before clamping, which reads the band from the placement.
  const next = clampSize(zone === held ? placement : { ...placement, zone }, figure, diagram)
  const drawn = placementRect(figure, next)
  // The landscape lets cards stand anywhere, so one that comes home to it has to be brought there.
  const rect = zone === held ? drawn : broughtInto(area, drawn)
  // Compared with the stored position, so a card that did not move is left alone even where it
  // already overlapped another.
  const isMoved = rect.x !== placement.x || rect.y !== placement.y
  const others = model && isMoved ? cardsIn(zone, { model, diagram }, placement.id) : []
  // A new spot is looked for only when the card would hide another one; otherwise it stands where
  // it was brought.
  const { x, y } = others.some((other) => rectsIntersect(rect, other)) ? spotNear(rect, area, others) : rect
  // Takes the position alone from the drawn rectangle. Its width and height are derived, and
  // storing them would fix a size nobody set.
  return { ...next, x, y }
}

/**
 * Moves the rectangle the shortest way into the area. In an area from x 200 that is 1000 wide, a
 * card 200 wide at x 1100 goes back to 1000. One wider than the area starts at its left edge, as
 * the room left counts as 0 and not as negative.
 */
function broughtInto(area: Rect, rect: Rect): Rect {
  const x = clamp(rect.x, area.x, area.x + Math.max(0, area.width - rect.width))
  const y = clamp(rect.y, area.y, area.y + Math.max(0, area.height - rect.height))
  return { ...rect, x, y }
}

/** The card within the sizes of its figure, and within its band. */
function clampSize(placement: Placement, figure: NodeFigure, diagram: StoredDiagram): Placement {
  const geometry = diagram.geometry ?? {}
  const least = nodeMinSize(figure)
  const most = nodeMaxSize(figure, placement.zone, geometry)
  const { width, height } = placement
  // Only sizes that were set are clamped; a missing width or height stays missing, so the figure's
  // own size goes on applying.
  const sized: Placement = {
    ...placement,
    ...(width !== undefined && { width: clamp(width, least.width, most.width) }),
    ...(height !== undefined && { height: clamp(height, least.height, most.height) }),
  }
  // Without an answer for the band, the card keeps its place and takes just the clamped size.
  return clampPlacementIntoZone(sized, figure, geometry) ?? sized
}
