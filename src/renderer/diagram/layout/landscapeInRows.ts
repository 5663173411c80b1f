import { type Rect, type Size, unionRects } from '#renderer/geometry/rectangles.ts'

import { groupBoxAround } from './layoutGroupInPlace.ts'
import { cardAt, cardRect, type LaidOut, type TidyCard } from './tidyCards.ts'

/** How much wider than high the whole becomes, unless it must fill the room. */
const PROPORTION = 1.5

interface Rows {
  readonly room: Size
  readonly gap: number
  /** The cards of a group stay where they are in it. */
  readonly keepsContents: boolean
}

/** A card, or a group with its cards. */
interface Block {
  readonly group?: string
  readonly rect: Rect
  readonly cards: readonly TidyCard[]
}

/** Groups and cards close together, in about the order in which one reads them where they lie now. */
export function landscapeInRows({ cards, domainGroups }: LaidOut, rows: Rows): LaidOut {
  const groups = domainGroups.map(({ id, ...rect }): Block => {
    const held = cards.filter(({ placement }) => placement.group === id)
    if (rows.keepsContents || held.length === 0) return { group: id, rect, cards: held }
    const members = inRows(held.map(blockOf), squareWidth(held.map(cardRect), rows.gap), rows.gap)
    const around = unionRects(members.map((member) => member.rect)) ?? rect
    return { group: id, rect: groupBoxAround(around), cards: members.flatMap((member) => member.cards) }
  })
  const loose = cards.filter(({ placement }) => placement.group === undefined).map(blockOf)

  const blocksIn = (width: number) => {
    const above = inRows(groups, width, rows.gap)
    const lowest = Math.max(-rows.gap, ...above.map(({ rect }) => rect.y + rect.height))
    return [...above, ...inRows(loose, width, rows.gap, lowest + rows.gap)]
  }
  const rects = [...groups, ...loose].map(({ rect }) => rect)
  const readable = blocksIn(Math.min(rows.room.width, squareWidth(rects, rows.gap) * Math.sqrt(PROPORTION)))
  const isTooHigh = readable.some(({ rect }) => rect.y + rect.height > rows.room.height)
  const blocks = isTooHigh ? blocksIn(rows.room.width) : readable
  return {
    cards: blocks.flatMap((block) => block.cards),
    domainGroups: blocks.flatMap(({ group, rect }) => (group === undefined ? [] : [{ ...rect, id: group }])),
  }
}

function blockOf(card: TidyCard): Block {
  return { rect: cardRect(card), cards: [card] }
}

function inRows(blocks: readonly Block[], width: number, gap: number, top = 0): readonly Block[] {
  let [x, y, below] = [0, top, top]
  return blocks
    .toSorted(({ rect: one }, { rect: other }) => one.x + one.y - other.x - other.y)
    .map(({ rect, cards, ...block }) => {
      if (x > 0 && x + rect.width > width) [x, y] = [0, below]
      const [dx, dy] = [x - rect.x, y - rect.y]
      x += rect.width + gap
      below = Math.max(below, y + rect.height + gap)
      return {
        ...block,
        rect: { ...rect, x: rect.x + dx, y: rect.y + dy },
        cards: cards.map((card) => cardAt(card, { x: card.placement.x + dx, y: card.placement.y + dy })),
      }
    })
}

/** With rows of this width the whole is about as high as wide. */
function squareWidth(rects: readonly Rect[], gap: number): number {
  const area = rects.reduce((sum, { width, height }) => sum + (width + gap) * (height + gap), 0)
  return Math.max(Math.sqrt(area), ...rects.map(({ width }) => width))
}
