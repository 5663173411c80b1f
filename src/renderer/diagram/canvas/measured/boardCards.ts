const ACROSS = 25
const LINES_A_CARD = 1.2

export interface Placed {
  readonly id: string
  readonly x: number
  readonly y: number
}

/** The same cards and lines for a board of ours and for the canvas kit alone. */
export function boardCards(count: number) {
  const id = (at: number) => `card-${at % count}`
  const cards = Array.from({ length: count }, (_, at): Placed => ({
    id: id(at),
    x: 312 + (at % ACROSS) * 234,
    y: 208 + Math.floor(at / ACROSS) * 182,
  }))
  const lines = Array.from({ length: count * LINES_A_CARD }, (_, at) => ({
    id: `line-${at}`,
    sourceId: id(at),
    targetId: id(at < count ? at + 1 : at * 7 + 3),
  }))
  return { cards, lines }
}
