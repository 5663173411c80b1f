import { type Rect, rectsIntersect, type Size, unionRects } from '#renderer/geometry/rectangles.ts'
import { DENSITIES, type TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'

import { GROUP_PAD } from './grid/gridBoard.ts'
import { rowGap } from './grid/gridShapes.ts'
import { layoutGrid } from './grid/layoutGrid.ts'
import { cardInMiddle, flowOf, gridCard, gridLines } from './gridInputs.ts'
import { DENSITY_SPACING } from './layoutSettings.ts'
import { cardRect, type TidyCard } from './tidyCards.ts'

export function groupBoxAround({ x, y, width, height }: Rect): Rect {
  return {
    x: x - GROUP_PAD.side,
    y: y - GROUP_PAD.top,
    width: width + 2 * GROUP_PAD.side,
    height: height + GROUP_PAD.top + GROUP_PAD.bottom,
  }
}

/** Where a group lies, and the most that it may take. */
interface GroupPlace extends Rect {
  readonly id: string
  readonly most?: Size
}

export interface LaidOutGroup {
  readonly cards: readonly TidyCard[]
  readonly rect: Rect
}

/**
 * Lays the cards of a group out in a box whose corner stays, and which becomes as large as they need, in about the shape
 * that it has. They come closer together than was asked where the box would else grow over one of the others. Nothing
 * where they need more than the most that they may take.
 */
export async function layoutGroupInPlace(
  lines: readonly Relation[],
  members: readonly TidyCard[],
  group: GroupPlace,
  options: TidyOptions,
  others: readonly Rect[],
): Promise<LaidOutGroup | undefined> {
  if (members.length === 0) return undefined
  const beside = others.filter((other) => !rectsIntersect(other, group))
  const [closest, ...wider] = DENSITIES.slice(0, DENSITIES.indexOf(options.density) + 1)
  for (const density of wider.toReversed()) {
    const laid = await laidOutGroup(lines, members, group, { ...options, density })
    if (laid && !beside.some((other) => rectsIntersect(other, laid.rect))) return laid
  }
  return laidOutGroup(lines, members, group, { ...options, density: closest! })
}

async function laidOutGroup(
  lines: readonly Relation[],
  members: readonly TidyCard[],
  group: GroupPlace,
  options: TidyOptions,
): Promise<LaidOutGroup | undefined> {
  const spacing = DENSITY_SPACING[options.density]
  // The padding of the box, less the gap after the last column and row.
  const around = { width: -spacing, height: -rowGap(spacing) }
  const { width: widest, height: highest } = group.most ?? { width: Infinity, height: Infinity }
  const places = await layoutGrid({
    // With cells to spare the group would take another shape.
    cards: members.map((member) => ({ ...gridCard(member), group: group.id })),
    beside: [],
    lines: gridLines(lines, members),
    spacing,
    flow: flowOf(options),
    around,
    proportion: group.width > 0 && group.height > 0 ? group.width / group.height : 1,
    room: { width: widest - around.width, height: highest - around.height },
  })
  if (!places) return undefined

  const laid = members.map((card) => cardInMiddle(card, places.get(card.placement.id)!))
  const { x, y, width, height } = groupBoxAround(unionRects(laid.map(cardRect))!)
  if (width > widest || height > highest) return undefined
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
