import type { Zone } from '#renderer/geometry/boardLimits.ts'
import type { Rect } from '#renderer/geometry/rectangles.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'

import type { BoardNode } from './boardItems.ts'

/** As they are read. */
export const ZONES: readonly Zone[] = [
  'actors',
  'inputChannels',
  'landscape',
  'externalSystems',
  'management',
]

/** What is read together: the cards of one domain group, or a card that stands in none. */
interface Block extends Pick<Rect, 'height' | 'x' | 'y'> {
  readonly cards: readonly BoardNode[]
}

/** The cards as a person reads them, which is how the Tab key and a screen reader go through them. */
export function inReadingOrder(nodes: readonly BoardNode[], previous?: readonly BoardNode[]): BoardNode[] {
  const before = orderBefore(nodes, previous)
  if (before) return before
  return ZONES.flatMap((zone) => {
    const cards = nodes.filter(({ data }) => (data.placement.zone ?? 'landscape') === zone)
    return byRows(blocksOf(cards)).flatMap((block) => block.cards)
  })
}

/** Most edits move nothing, and to work the order out takes longer than the rest of them. */
function orderBefore(nodes: readonly BoardNode[], previous: readonly BoardNode[] = []) {
  if (nodes.length !== previous.length) return undefined
  const now = new Map(nodes.map((node) => [node.id, node]))
  const order = previous.flatMap((before) => {
    const node = now.get(before.id)
    return node && standsAs(node, before) ? [node] : []
  })
  return order.length === nodes.length ? order : undefined
}

function standsAs(node: BoardNode, before: BoardNode): boolean {
  if (node === before) return true
  const [one, other] = [node.data.placement, before.data.placement]
  return (
    one.zone === other.zone &&
    one.group === other.group &&
    node.position.x === before.position.x &&
    node.position.y === before.position.y &&
    node.width === before.width &&
    node.height === before.height
  )
}

function blocksOf(cards: readonly BoardNode[]): Block[] {
  const blocks = grouped(cards, ({ id, data }) => [data.placement.group ?? `card ${id}`])
  return [...blocks.values()].map((held) => {
    const alone = held.map(blockOf)
    if (alone.length === 1) return alone[0]!
    const x = Math.min(...alone.map((card) => card.x))
    const y = Math.min(...alone.map((card) => card.y))
    const bottom = Math.max(...alone.map((card) => card.y + card.height))
    return { x, y, height: bottom - y, cards: byRows(alone).flatMap((block) => block.cards) }
  })
}

function blockOf(card: BoardNode): Block {
  const { position, height = 0 } = card
  return { x: position.x, y: position.y, height, cards: [card] }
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
