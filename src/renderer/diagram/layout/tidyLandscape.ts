import { clampCanvasSize } from '#renderer/geometry/boardLimits.ts'
import { type Rect, type Size, unionRects } from '#renderer/geometry/rectangles.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'

import { type BandSizes, INSET_X, INSET_Y, LEAST_INSET_X, LEAST_INSET_Y, settleBoard } from './canvasFit.ts'
import { READABLE_SIZES } from './grid/gridShapes.ts'
import { landscapeInGrid } from './landscapeInGrid.ts'
import { landscapeInRows } from './landscapeInRows.ts'
import { cardsAndGroups, groupsAsLeaves, groupsInPlace, type Landscape } from './landscapeLayouts.ts'
import { DENSITY_SPACING } from './layoutSettings.ts'
import { cardAt, cardRect, type LaidOut } from './tidyCards.ts'

/** Between rows all lines run in the few lanes that these leave. */
const ROOM_FOR_LINES = 3

interface BoardLandscape extends Landscape {
  /** How large the canvas must be for what stands in the bands. */
  roomForBands(bands: BandSizes): Size
}

/** Lays out the middle of a landscape board, as far as the settings let it move, with the canvas that it needs. */
export async function tidyLandscape(landscape: BoardLandscape): Promise<LaidOut & { readonly canvas: Size }> {
  const { cards, geometry, options } = landscape
  if (options.pinGroups) {
    const stays = options.pinGroupContents
    const laid = stays ? { cards, domainGroups: geometry.groups ?? [] } : await groupsInPlace(landscape)
    return { ...laid, canvas: canvasFor(landscape, laid, 'tidyLandscape/pinned') }
  }
  const keepsContents =
    options.pinGroupContents && cards.some(({ placement }) => placement.group !== undefined)
  const laid = keepsContents
    ? fittedToBoard(landscape, await groupsAsLeaves(landscape))
    : ((await landscapeInGrid(landscape)) ?? fittedToBoard(landscape, await cardsAndGroups(landscape)))
  return inTheMiddle(landscape, laid)
}

/**
 * With many lines the cards flow far past the end of the largest canvas, and over its bands. Then the groups stand in
 * rows; where that is not enough their cards do too, and at last closer together than was asked.
 */
function fittedToBoard({ geometry, options }: Landscape, laid: LaidOut): LaidOut {
  const canvas = clampCanvasSize({ width: Infinity, height: Infinity })
  const zone = zoneRect('landscape', { ...geometry, canvas })
  const room = { width: zone.width - 2 * INSET_X, height: zone.height - 2 * INSET_Y }
  const { compact, [options.density]: asked } = DENSITY_SPACING
  const rows = (gap: number, keepsContents: boolean) => landscapeInRows(laid, { room, gap, keepsContents })

  const ways = [
    laid,
    rows(ROOM_FOR_LINES * asked, true),
    rows(asked, true),
    rows(asked, options.pinGroupContents),
  ]
  const fits = (way: LaidOut) => {
    const { width, height } = blockOf(way) ?? room
    return width <= room.width && height <= room.height
  }
  return ways.find(fits) ?? rows(compact, options.pinGroupContents)
}

function blockOf({ cards, domainGroups }: LaidOut): Rect | undefined {
  return unionRects([...domainGroups, ...cards.map(cardRect)])
}

/** Centred in the landscape of the canvas that it needs, never closer to the bands than the insets. */
function inTheMiddle(landscape: BoardLandscape, laid: LaidOut): LaidOut & { readonly canvas: Size } {
  const { geometry } = landscape
  const block = blockOf(laid)
  if (!block) return { ...laid, canvas: canvasFor(landscape, laid, 'tidyLandscape/empty') }

  const { canvas } = settleBoard(
    (bands) =>
      atLeast(
        landscape.roomForBands(bands),
        withInsets({
          width: block.width + bands.inputChannels + bands.externalSystems,
          height: block.height + bands.actors + bands.management,
        }),
      ),
    geometry,
    'tidyLandscape/centring-estimate',
  )
  const zone = zoneRect('landscape', { ...geometry, canvas })
  const dx = zone.x + Math.max((zone.width - block.width) / 2, LEAST_INSET_X) - block.x
  const dy = zone.y + Math.max((zone.height - block.height) / 2, LEAST_INSET_Y) - block.y
  return {
    cards: laid.cards.map((card) => cardAt(card, { x: card.placement.x + dx, y: card.placement.y + dy })),
    domainGroups: laid.domainGroups.map((group) => ({ ...group, x: group.x + dx, y: group.y + dy })),
    canvas,
  }
}

/** Around the cards there is less room where a screen can then show the board whole. */
function withInsets({ width, height }: Size): Size {
  const shown = READABLE_SIZES.find(
    (screen) => width + 2 * LEAST_INSET_X <= screen.width && height + 2 * LEAST_INSET_Y <= screen.height,
  )
  return {
    width: Math.min(width + 2 * INSET_X, shown?.width ?? Infinity),
    height: Math.min(height + 2 * INSET_Y, shown?.height ?? Infinity),
  }
}

function canvasFor(landscape: BoardLandscape, laid: LaidOut, path: string): Size {
  const { x, y, width, height } = blockOf(laid) ?? { x: 0, y: 0, width: 0, height: 0 }
  const needed = (bands: BandSizes) => ({
    width: x + width + bands.externalSystems + INSET_X,
    height: y + height + bands.management + INSET_Y,
  })
  return settleBoard(
    (bands) => atLeast(landscape.roomForBands(bands), needed(bands)),
    landscape.geometry,
    path,
  ).canvas
}

function atLeast(least: Size, { width, height }: Size): Size {
  return { width: Math.max(least.width, width), height: Math.max(least.height, height) }
}
