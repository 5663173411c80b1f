import {
  type BoardGeometry,
  canvasRect,
  clampCanvasSize,
  clampZoneSize,
  RESIZABLE_ZONES,
  type Zone,
} from '#renderer/geometry/boardLimits.ts'
import { nodeFigure, placementRect } from '#renderer/geometry/cardFigures.ts'
import { ZONE_INSET } from '#renderer/geometry/cascade.ts'
import { type Rect, rectHolds, type Size } from '#renderer/geometry/rectangles.ts'
import { refitBand } from '#renderer/geometry/refitBand.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'

import type { Command } from '../commands/command.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import { nodeGeometryOf, type Placement, placedNodes } from '../kinds/placements.ts'
import { type BoardOfModel, followedRoutes } from './followedRoutes.ts'
import { placeCards } from './placeCards.ts'
import { routeCommands } from './routeCommands.ts'
import { type FigureOf, seedPlacement } from './seedPlacement.ts'

/** A landscape on a canvas of another size. */
interface ResizedSheet {
  readonly patch: Pick<BoardGeometry, 'canvas' | 'zones'>
  /** The cards that go along with their bands. */
  readonly moved: readonly Placement[]
}

export function resizedSheet(diagram: StoredDiagram, size: Size, figureOf: FigureOf): ResizedSheet {
  const { geometry: before = {} }: { geometry?: BoardGeometry } = diagram
  const canvas = clampCanvasSize(size)
  const zones = Object.fromEntries(
    RESIZABLE_ZONES.flatMap((zone) => {
      const held = before.zones?.[zone]
      return held ? [[zone, { size: clampZoneSize(zone, held.size, { ...before, canvas }) }]] : []
    }),
  )
  const patch = { canvas, ...(before.zones && { zones }) }
  const cards = placedNodes(diagram).flatMap((placement) => {
    const figure = figureOf(placement.id, placement.zone)
    return figure ? [{ placement, figure }] : []
  })
  return { patch, moved: refitBand(cards, before, { ...before, ...patch }) }
}

export function sheetCommands(board: BoardOfModel, { patch, moved }: ResizedSheet): readonly Command[] {
  const { id: diagramId } = board.diagram
  const nodes = moved.map(nodeGeometryOf)
  return [
    { type: 'board.set', diagramId, patch },
    ...(nodes.length > 0 ? [{ type: 'node.set', diagramId, nodes }] : []),
    ...routeCommands(diagramId, followedRoutes(board, moved)),
  ]
}

/** The landscape grown so that its middle holds a card or a group that reaches past its lower or its right edge. */
export function sheetAround(
  diagram: StoredDiagram,
  held: Rect,
  figureOf: FigureOf,
): ResizedSheet | undefined {
  const { geometry = {} }: { geometry?: BoardGeometry } = diagram
  const { right, below } = reachPast(geometry, held)
  if (right <= 0 && below <= 0) return undefined
  const { width, height } = canvasRect(geometry)
  const size = {
    width: right > 0 ? width + right + ZONE_INSET.x : width,
    height: below > 0 ? height + below + ZONE_INSET.y : height,
  }
  return resizedSheet(diagram, size, figureOf)
}

/** How far something reaches past the lower and the right edge of the landscape's middle; less than nothing inside. */
export function reachPast(
  geometry: BoardGeometry,
  held: Rect,
): { readonly right: number; readonly below: number } {
  const band = zoneRect('landscape', geometry)
  return {
    right: held.x + held.width - (band.x + band.width),
    below: held.y + held.height - (band.y + band.height),
  }
}

/** How the canvas gives a full band more room, in the order in which it is tried. */
const GROWS: Readonly<Record<Zone, readonly (keyof Size)[]>> = {
  actors: ['width'],
  management: ['width'],
  inputChannels: ['height'],
  externalSystems: ['height'],
  landscape: ['height', 'width'],
}

interface NewCard {
  readonly placement: Placement
  /** The landscape as it grows for the card, where its part of it was full. */
  readonly sheet?: ResizedSheet
}

/** The first place of a new card. Where its band or the middle is full the landscape grows, so that it covers no other. */
export function placeForNewCard(...asked: Parameters<typeof seedPlacement>): NewCard {
  const [seed, diagram, id, figureOf = () => undefined, avoid] = asked
  const placement = seedPlacement(...asked)
  const { zone } = placement
  if (diagram.kind !== 'layer7' || seed.position || !zone) return { placement }

  let [next, board]: [Placement, StoredDiagram] = [placement, diagram]
  let sheet: ResizedSheet | undefined
  for (;;) {
    const rect = placementRect(nodeFigure(seed, zone), next)
    if (isWithin(zoneRect(zone, board.geometry ?? {}), rect)) {
      return { placement: next, ...(sheet && { sheet }) }
    }
    const { width, height } = canvasRect(board.geometry ?? {})
    const more = { width: width + rect.width + ZONE_INSET.x, height: height + rect.height + ZONE_INSET.y }
    const grown = GROWS[zone]
      .map((side) => clampCanvasSize({ width, height, [side]: more[side] }))
      .find((size) => size.width > width || size.height > height)
    // The largest canvas has no more room to give, but for the groups.
    if (!grown) {
      return { placement: seedPlacement(seed, diagram, id, figureOf, { lines: avoid?.lines ?? [] }) }
    }
    sheet = resizedSheet(diagram, grown, figureOf)
    board = { ...diagram, geometry: { nodes: [], ...diagram.geometry, ...sheet.patch } }
    next = seedPlacement(seed, board, id, figureOf, avoid)
  }
}

export function newCardCommands(board: BoardOfModel, { placement, sheet }: NewCard): readonly Command[] {
  return [...(sheet ? sheetCommands(board, sheet) : []), ...placeCards(board, [placement])]
}

/** A shallow band may be less deep than its cards. */
function isWithin(zone: Rect, card: Rect): boolean {
  const { x, y } = card
  return rectHolds(zone, {
    x,
    y,
    width: Math.min(card.width, zone.width),
    height: Math.min(card.height, zone.height),
  })
}
