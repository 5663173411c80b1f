import type { Zone } from '#renderer/geometry/boardLimits.ts'
import { type Rect, unionRects } from '#renderer/geometry/rectangles.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'

import type { BoardNode } from './boardItems.ts'

const ZONES: readonly Zone[] = ['actors', 'inputChannels', 'landscape', 'externalSystems', 'management']

/** What is read together: the cards of one domain group, or a card that stands in none. */
interface Block extends Rect {
  readonly cards: readonly BoardNode[]
}

/** The cards as a person reads them, which is how the Tab key and a screen reader go through them. */
export function inReadingOrder(nodes: readonly BoardNode[]): BoardNode[] {
  return ZONES.flatMap((zone) => {
    const cards = nodes.filter(({ data }) => (data.placement.zone ?? 'landscape') === zone)
    return byRows(blocksOf(cards)).flatMap((block) => block.cards)
  })
}

function blocksOf(cards: readonly BoardNode[]): Block[] {
  const blocks = grouped(cards, ({ id, data }) => [data.placement.group ?? `card ${id}`])
  return [...blocks.values()].map((held) => {
    const placed = held.map((card) => ({ ...rectOf(card), cards: [card] }))
    return { ...unionRects(placed)!, cards: byRows(placed).flatMap((block) => block.cards) }
  })
}

function rectOf({ position, width = 0, height = 0 }: BoardNode): Rect {
  return { ...position, width, height }
}

/** What begins beside the upper half of the first in a row stands in that row, also where it was drawn by hand. */
function byRows(blocks: readonly Block[]): Block[] {
  const rows: Block[][] = []
  for (const block of blocks.toSorted((one, other) => one.y - other.y)) {
    const first = rows.at(-1)?.[0]
    if (first && block.y < first.y + first.height / 2) rows.at(-1)!.push(block)
    else rows.push([block])
  }
  return rows.flatMap((row) => row.toSorted((one, other) => one.x - other.x))
}
