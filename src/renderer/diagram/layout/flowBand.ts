import type { BoardGeometry, ResizableZone } from '#renderer/geometry/boardLimits.ts'
import { NODE_SIZES } from '#renderer/geometry/cardFigures.ts'
import { BAND_INSET } from '#renderer/geometry/cascade.ts'
import { type Rect, rectCenter } from '#renderer/geometry/rectangles.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'

import { nearestInRow } from './nearestInRow.ts'
import { cardAt, cardRect, type TidyCard } from './tidyCards.ts'

const BAND_GAP = 22
const SETTLE_ROUNDS = 8

/** Actors and management run from left to right, the columns from top to bottom. */
const ROW = { along: 'x', length: 'width', across: 'y', depth: 'height', aroundCards: 34 } as const
const COLUMN = { along: 'y', length: 'height', across: 'x', depth: 'width', aroundCards: 30 } as const
const AXES = { actors: ROW, management: ROW, inputChannels: COLUMN, externalSystems: COLUMN } as const

/** What usually stands in each band, and is to fit in when it is added. */
const USUAL_CARD = {
  actors: NODE_SIZES.actor,
  management: NODE_SIZES.managementTool,
  inputChannels: NODE_SIZES.inputChannel,
  externalSystems: NODE_SIZES.externalSystem,
} as const
/** So much above a card leaves the name of its band legible; with less the cards begin after the longest name. */
const BELOW_NAME = 32
const LONGEST_NAME = 230

/** As deep as a person made them where that holds their cards, else no deeper than these need. */
export function bandDepths(
  { zones }: BoardGeometry,
  cardsIn: (zone: ResizableZone) => readonly TidyCard[],
): NonNullable<BoardGeometry['zones']> {
  const depthOf = (zone: ResizableZone) => {
    const { depth, aroundCards } = AXES[zone]
    const deepest = Math.max(0, ...cardsIn(zone).map(({ size }) => size[depth]))
    const stored = zones?.[zone]
    if (stored && stored.size >= deepest) return stored
    return { size: Math.max(deepest, USUAL_CARD[zone][depth]) + aroundCards }
  }
  return {
    actors: depthOf('actors'),
    management: depthOf('management'),
    inputChannels: depthOf('inputChannels'),
    externalSystems: depthOf('externalSystems'),
  }
}

/** Where a card of a band would best stand: beside the cards of the landscape that it is related to. */
interface BandTarget {
  readonly along: number
  readonly across: number
}

export function bandTargets(
  relations: readonly Relation[],
  cards: readonly TidyCard[],
  landscape: ReadonlyMap<string, Rect>,
  zone: ResizableZone,
): ReadonlyMap<string, BandTarget> {
  const { along, across } = AXES[zone]
  return new Map(
    cards.flatMap(({ placement: { id } }) => {
      const related = relations.flatMap(({ sourceId, targetId }) => {
        const rect = landscape.get(sourceId === id ? targetId : sourceId)
        return rect && (sourceId === id || targetId === id) ? [rectCenter(rect)] : []
      })
      if (related.length === 0) return []
      const mean = (axis: 'x' | 'y') => related.reduce((sum, at) => sum + at[axis], 0) / related.length
      return [[id, { along: mean(along), across: mean(across) }]]
    }),
  )
}

/**
 * The cards one after another along their band, together as near to their targets as can be. One that is pushed past
 * another's target would change places with it the next time, so the order is settled here.
 */
export function flowBand(
  zone: ResizableZone,
  cards: readonly TidyCard[],
  geometry: BoardGeometry,
  targets: ReadonlyMap<string, BandTarget>,
): readonly TidyCard[] {
  let placed = cards
  for (let round = 0; round < SETTLE_ROUNDS; round++) {
    const before = new Map(placed.map(({ placement }) => [placement.id, placement]))
    placed = flowedOnce(zone, placed, geometry, targets)
    const isSettled = placed.every(({ placement: { id, x, y } }) => {
      const held = before.get(id)
      return held?.x === x && held.y === y
    })
    if (isSettled) break
  }
  return placed
}

function flowedOnce(
  zone: ResizableZone,
  cards: readonly TidyCard[],
  geometry: BoardGeometry,
  targets: ReadonlyMap<string, BandTarget>,
): readonly TidyCard[] {
  const { along, length, across, depth } = AXES[zone]
  const band = zoneRect(zone, geometry)
  const inOrder = cards
    .map((card) => {
      const target = targets.get(card.placement.id)
      const centre = target?.along ?? rectCenter(cardRect(card))[along]
      return {
        card,
        desired: centre - card.size[length] / 2,
        distance: target ? Math.abs(target.across - rectCenter(band)[across]) : 0,
      }
    })
    .toSorted((a, b) => Math.round(a.desired) - Math.round(b.desired) || a.distance - b.distance)

  const related = inOrder.filter(({ card }) => targets.has(card.placement.id))
  const middles = nearestInRow(
    related.map(({ card: { size }, desired }) => ({
      length: size[length],
      wanted: Math.round(desired) + size[length] / 2,
    })),
    BAND_GAP,
  )
  const starts = new Map(related.map(({ card }, i) => [card, middles[i]! - card.size[length] / 2]))

  const isBesideName = along === 'x' && cards.some(({ size }) => (band[depth] - size[depth]) / 2 < BELOW_NAME)
  const first = band[along] + (isBesideName ? LONGEST_NAME : BAND_INSET[along])
  const last = band[along] + band[length] - BAND_INSET[along]
  let [next, least] = [first, first]
  const swept = inOrder.map(({ card, desired }) => {
    const taken = card.size[length] + BAND_GAP
    const place = { card, start: Math.max(starts.get(card) ?? desired, next), least }
    next = place.start + taken
    least += taken
    return place
  })
  const overflow = next - BAND_GAP - last
  // Beside cards that keep to their targets the others would move on with every tidy.
  const back = related.length > 0 ? 0 : Math.max(0, Math.min(overflow, (swept[0]?.start ?? first) - first))

  // What still lies past the end closes the gaps before it; only cards that are too many for the band stay beyond it.
  let end = last
  const placed = swept.toReversed().map(({ card, start, least: packed }) => {
    const at = Math.max(packed, Math.min(start - back, end - card.size[length]))
    end = at - BAND_GAP
    const middle = band[across] + (band[depth] - card.size[depth]) / 2
    return cardAt(card, along === 'x' ? { x: at, y: middle } : { x: middle, y: at })
  })
  return placed.toReversed()
}

/** How long a band must be for its cards. */
export function bandLength(zone: ResizableZone, cards: readonly TidyCard[]): number {
  const { along, length } = AXES[zone]
  const around = BAND_INSET[along] + (along === 'x' ? LONGEST_NAME : BAND_INSET[along])
  return cards.reduce((sum, { size }) => sum + size[length] + BAND_GAP, around - BAND_GAP)
}
