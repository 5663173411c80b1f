import { type Rect, unionRects } from '#renderer/geometry/rectangles.ts'
import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'

import { layoutGraph } from './layoutGraph.ts'
import { layoutOptionsFor } from './layoutSettings.ts'
import { boxOf, cardAt, cardRect, edgesBetween, type TidyCard } from './tidyCards.ts'

/** Between a group's box and its cards; the group's name stands above them. */
const GROUP_PAD = { top: 48, side: 28, bottom: 28 }

export function groupBoxAround({ x, y, width, height }: Rect): Rect {
  return {
    x: x - GROUP_PAD.side,
    y: y - GROUP_PAD.top,
    width: width + 2 * GROUP_PAD.side,
    height: height + GROUP_PAD.top + GROUP_PAD.bottom,
  }
}

/** Lays the cards of a group out in a box whose corner stays, and which becomes as large as they need. */
export async function layoutGroupInPlace(
  relations: readonly Relation[],
  members: readonly TidyCard[],
  group: Rect & { readonly id: string },
  options: TidyOptions,
): Promise<{ readonly cards: readonly TidyCard[]; readonly rect: Rect } | undefined> {
  if (members.length === 0) return undefined
  const ids = new Set(members.map(({ placement: { id } }) => id))
  const { positions } = await layoutGraph(
    members.map(boxOf),
    edgesBetween(relations, (id) => (ids.has(id) ? id : undefined)),
    layoutOptionsFor(options, group, members.length),
  )
  const laid = members.map((card) => cardAt(card, positions.get(card.placement.id) ?? card.placement))
  const bounds = unionRects(laid.map(cardRect))
  if (!bounds) return undefined

  const { x, y, width, height } = groupBoxAround(bounds)
  const cards = laid.map(({ placement, size }) => ({
    placement: {
      ...placement,
      group: group.id,
      x: placement.x + group.x - x,
      y: placement.y + group.y - y,
    },
    size,
  }))
  return { cards, rect: { x: group.x, y: group.y, width, height } }
}
