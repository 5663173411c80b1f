import { type Rect, unionRects } from '#renderer/geometry/rectangles.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'
import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import type { StoredGeometry } from '#renderer/model/kinds/diagram.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'

import { type LayoutBox, layoutGraph } from './layoutGraph.ts'
import { groupBoxAround, layoutGroupInPlace } from './layoutGroupInPlace.ts'
import { layoutOptionsFor } from './layoutSettings.ts'
import { boxOf, cardAt, cardRect, edgesBetween, type LaidOut, type TidyCard } from './tidyCards.ts'

/** The middle of a landscape board, as it is to be tidied. */
export interface Landscape {
  readonly relations: readonly Relation[]
  /** As the board draws them, between its cards. */
  readonly lines: readonly Relation[]
  /** Those of the landscape only. */
  readonly cards: readonly TidyCard[]
  readonly bands: readonly TidyCard[]
  readonly geometry: StoredGeometry
  readonly options: TidyOptions
}

/** The ids of groups and of elements may be alike. */
const GROUP_PREFIX = 'group:'

/** Everything is laid out anew, the groups around their cards. */
export async function cardsAndGroups({ relations, cards, geometry, options }: Landscape): Promise<LaidOut> {
  const groups = groupsOf(cards, geometry)
  const groupOf = new Map(cards.map(({ placement: { id, group } }) => [id, group]))
  const boxes = groups.map(({ id, members, box }): LayoutBox => {
    const size = members.length > 0 ? { width: 0, height: 0, children: members.map(boxOf) } : box
    return { ...size, id: GROUP_PREFIX + id }
  })
  const edges = edgesBetween(relations, (id, otherId) => {
    if (!groupOf.has(id)) return undefined
    const group = groupOf.get(id)
    // Groups that are laid out one by one know only the lines between groups, not those between their cards.
    const isLifted = options.direction === 'hybrid' && group !== groupOf.get(otherId)
    return isLifted && group !== undefined ? GROUP_PREFIX + group : id
  })
  const room = zoneRect('landscape', geometry)
  const { positions } = await layoutGraph(
    [...boxes, ...looseCards(cards).map(boxOf)],
    edges,
    layoutOptionsFor(options, room, cards.length),
  )

  const laid = cards.map((card) => cardAt(card, positions.get(card.placement.id) ?? card.placement))
  const domainGroups = groups.map(({ id, box }) => {
    const held = unionRects(laid.filter(({ placement }) => placement.group === id).map(cardRect))
    return { ...(held ? groupBoxAround(held) : { ...box, ...positions.get(GROUP_PREFIX + id) }), id }
  })
  return { cards: laid, domainGroups }
}

/** Each group moves as it is, with all that lies in it. */
export async function groupsAsLeaves({ relations, cards, geometry, options }: Landscape): Promise<LaidOut> {
  const groups = groupsOf(cards, geometry)
  const boxes = [
    ...groups.map(({ id, box: { width, height } }) => ({ id: GROUP_PREFIX + id, width, height })),
    ...looseCards(cards).map(boxOf),
  ]
  const boxOfCard = new Map(
    cards.map(({ placement: { id, group } }) => [id, group === undefined ? id : GROUP_PREFIX + group]),
  )
  const room = zoneRect('landscape', geometry)
  const { positions } = await layoutGraph(
    boxes,
    edgesBetween(relations, (id) => boxOfCard.get(id)),
    layoutOptionsFor(options, room, boxes.length),
  )

  const moved = groups.map(({ id, members, box }) => {
    const at = positions.get(GROUP_PREFIX + id) ?? box
    const follow = (card: TidyCard) => {
      const { x, y } = card.placement
      return cardAt(card, { x: x + at.x - box.x, y: y + at.y - box.y })
    }
    return { cards: members.map(follow), group: { ...box, x: at.x, y: at.y, id } }
  })
  return {
    cards: [
      ...moved.flatMap((group) => group.cards),
      ...looseCards(cards).map((card) => cardAt(card, positions.get(card.placement.id) ?? card.placement)),
    ],
    domainGroups: moved.map(({ group }) => group),
  }
}

/** The corner of every group stays, and so do the cards in none. */
export async function groupsInPlace({ lines, cards, geometry, options }: Landscape): Promise<LaidOut> {
  const groups = groupsOf(cards, geometry)
  const loose = looseCards(cards)
  const boxes = new Map(groups.map(({ id, box }) => [id, box]))
  const laid: TidyCard[] = []
  for (const { id, members, box } of groups) {
    const others = [...boxes].flatMap(([otherId, other]) => (otherId === id ? [] : [other]))
    const inPlace = await layoutGroupInPlace(lines, members, { ...box, id }, options, [
      ...others,
      ...loose.map(cardRect),
    ])
    if (!inPlace) continue
    boxes.set(id, inPlace.rect)
    laid.push(...inPlace.cards)
  }
  return {
    cards: [...loose, ...laid],
    domainGroups: [...boxes].map(([id, box]) => ({ ...box, id })),
  }
}

function looseCards(cards: readonly TidyCard[]): readonly TidyCard[] {
  return cards.filter(({ placement }) => placement.group === undefined)
}

/** The groups in the order of their cards, then those without cards, which would else be left behind. */
function groupsOf(cards: readonly TidyCard[], { groups = [] }: StoredGeometry) {
  const stored = new Map(groups.map((group) => [group.id, group]))
  const ids = new Set([...cards.flatMap(({ placement: { group } }) => group ?? []), ...stored.keys()])
  return [...ids].flatMap((id) => {
    const members = cards.filter(({ placement }) => placement.group === id)
    const box = stored.get(id)
    const around = unionRects(members.map(cardRect))
    const drawn = box && box.width > 0 && box.height > 0 ? box : around && groupBoxAround(around)
    return drawn ? [{ id, members, box: drawn as Rect }] : []
  })
}
