/*
 * Computes new places for the cards of a landscape board and has the lines routed around them.
 * Cards are split by zone, and the depths of the bands are settled first because the layout of the
 * middle is given them. The bands are filled last: their targets come from the rectangles of the
 * cards in the middle, and the canvas is the one that the middle ended up with. Swapping those two
 * stages would leave the bands without targets.
 */
import { RESIZABLE_ZONES, type ResizableZone, type Zone } from '#renderer/geometry/boardLimits.ts'
import type { Rect } from '#renderer/geometry/rectangles.ts'
import { DEFAULT_TIDY_OPTIONS, type TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { hoistedLines, preservedRouteIds, titleIn } from '../routing/boardRouting.ts'
import type { TidyResult } from '../routing/tidyResult.ts'
import { bandDepths, bandLength, bandTargets, flowBand } from './flowBand.ts'
import { GROUP_PAD } from './grid/gridBoard.ts'
import { withRoutes } from './tidiedBoard.ts'
import { cardRect, tidyCards } from './tidyCards.ts'
import { tidyLandscape } from './tidyLandscape.ts'

/**
 * The narrowest free strip of a card's top, in board units, that is still aimed at beside a group
 * title.
 */
const ROOM_FOR_LINE = 32

/** Lays a landscape board out: its middle first, then each band beside the cards that it is related to. */
export async function tidyLayer7(
  model: StoredModel,
  diagram: StoredDiagram,
  options: TidyOptions = DEFAULT_TIDY_OPTIONS,
): Promise<TidyResult> {
  const { relations } = model
  const cards = tidyCards(model, diagram)
  const cardsIn = (zone: Zone) => cards.filter(({ placement }) => (placement.zone ?? 'landscape') === zone)
  const stored = diagram.geometry ?? { nodes: [] }
  // Pinned groups keep the stored depths, which may be undefined; the spreads here and in the
  // result then add no zones of their own.
  const zones = options.pinGroups ? stored.zones : bandDepths(stored, cardsIn)
  const geometry = { ...stored, ...(zones && { zones }) }
  const lengthOf = (zone: ResizableZone) => bandLength(zone, cardsIn(zone))

  const landscape = await tidyLandscape({
    relations,
    lines: hoistedLines(model, diagram),
    cards: cardsIn('landscape'),
    bands: RESIZABLE_ZONES.flatMap(cardsIn),
    geometry,
    options,
    // Actors and management share the width, so the longer one counts; their depths add up in the
    // height, along with the longer of the other two bands.
    roomForBands: ({ actors, management }) => ({
      width: Math.max(lengthOf('actors'), lengthOf('management')),
      height: actors + management + Math.max(lengthOf('inputChannels'), lengthOf('externalSystems')),
    }),
  })
  const { canvas, domainGroups } = landscape
  const places = new Map(landscape.cards.map((card) => [card.placement.id, cardRect(card)]))
  const names = new Map(diagram.groups?.map(({ id, name }) => [id, name]))
  const titles = domainGroups.map((group) => titleIn(group, names.get(group.id) ?? ''))
  const fromAbove = new Map([...places].map(([id, card]) => [id, besideTitle(card, titles)]))
  const bands = RESIZABLE_ZONES.flatMap((zone) => {
    // Only actors aim at the narrowed cards; the other bands aim at whole ones.
    const targets = bandTargets(relations, cardsIn(zone), zone === 'actors' ? fromAbove : places, zone)
    return flowBand(zone, cardsIn(zone), { ...geometry, canvas }, targets)
  })

  const placements = [...bands, ...landscape.cards].map(({ placement }) => placement)
  const preserved = preservedRouteIds(diagram, options.pinAnchorPoints)
  return withRoutes(model, diagram, { placements, domainGroups, canvas, ...(zones && { zones }) }, preserved)
}

/** The part of a card that a straight line reaches from above, beside the name of its group. */
function besideTitle(card: Rect, titles: readonly Rect[]): Rect {
  const { x, y, width } = card
  const title = titles.find(
    (each) => each.y < y && each.y > y - GROUP_PAD.top && each.x < x + width && each.x + each.width > x,
  )
  // A card at x 100, 200 wide, under a title from 90 to 210 has 300 - 210 = 90 free, so the answer
  // starts at 210 and is 90 wide. Without a title the card keeps its full width.
  const free = title ? x + width - title.x - title.width : width
  return free < ROOM_FOR_LINE ? card : { ...card, x: x + width - free, width: free }
}
