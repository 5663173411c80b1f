import { onLargestCanvas, type ResizableZone, zoneSizes } from '#renderer/geometry/boardLimits.ts'
import { type Rect, unionRects } from '#renderer/geometry/rectangles.ts'
import type { Side } from '#renderer/geometry/sides.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'

import { INSET_X, INSET_Y, LEAST_INSET_X, LEAST_INSET_Y } from './canvasFit.ts'
import { layoutGrid } from './grid/layoutGrid.ts'
import { cardInMiddle, flowOf, gridCard, gridLines } from './gridInputs.ts'
import type { Landscape } from './landscapeLayouts.ts'
import { groupBoxAround } from './layoutGroupInPlace.ts'
import { DENSITY_SPACING } from './layoutSettings.ts'
import { cardRect, type LaidOut } from './tidyCards.ts'

const SIDE_OF: Readonly<Record<ResizableZone, Side>> = {
  actors: 'top',
  management: 'bottom',
  inputChannels: 'left',
  externalSystems: 'right',
}

/** Between the groups with cards and those without. */
const BELOW = 40

/** All cards in one grid that the groups share; nothing where no canvas can hold it. */
export async function landscapeInGrid({
  lines,
  cards,
  bands,
  geometry,
  options,
}: Landscape): Promise<LaidOut | undefined> {
  const largest = onLargestCanvas(geometry)
  const room = zoneRect('landscape', largest)
  const depth = zoneSizes(largest)
  const bandDepth = {
    width: depth.inputChannels + depth.externalSystems,
    height: depth.actors + depth.management,
  }
  const places = await layoutGrid({
    cards: cards.map(gridCard),
    beside: bands.map(({ placement: { id, zone }, size }) => ({
      id,
      ...size,
      side: SIDE_OF[zone as ResizableZone],
    })),
    lines: gridLines(lines, [...cards, ...bands]),
    spacing: DENSITY_SPACING[options.density],
    flow: flowOf(options),
    around: { width: bandDepth.width + 2 * INSET_X, height: bandDepth.height + 2 * INSET_Y },
    leastAround: { width: bandDepth.width + 2 * LEAST_INSET_X, height: bandDepth.height + 2 * LEAST_INSET_Y },
    room: { width: room.width - 2 * INSET_X, height: room.height - 2 * INSET_Y },
  })
  if (!places) return undefined

  const laid = cards.map((card) => cardInMiddle(card, places.get(card.placement.id)!))
  const held = [...new Set(laid.flatMap(({ placement: { group } }) => group ?? []))].map((id) => {
    const members = laid.filter(({ placement }) => placement.group === id)
    return { ...groupBoxAround(unionRects(members.map(cardRect))!), id }
  })
  const empty = (geometry.groups ?? []).filter(({ id }) => !held.some((group) => group.id === id))
  return {
    cards: laid,
    domainGroups: [...held, ...inRowBelow(empty, unionRects([...held, ...laid.map(cardRect)]))],
  }
}

function inRowBelow<Box extends Rect>(boxes: readonly Box[], above: Rect | undefined): Box[] {
  const { x: left, y, height } = above ?? { x: 0, y: 0, height: -BELOW }
  let x = left
  return boxes.map((box) => {
    const placed = { ...box, x, y: y + height + BELOW }
    x += box.width + BELOW
    return placed
  })
}
