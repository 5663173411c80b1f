/** A card that is to stand as near as it can to a place along one side of a board. */
export interface Standing {
  readonly length: number
  /** Where its middle is wanted. */
  readonly wanted: number
}

/** The middles of cards that stand one after another without touching, together as near as can be to where each is wanted. */
export function nearestInRow(cards: readonly Standing[], gap: number): readonly number[] {
  const order = [...cards.keys()].toSorted((a, b) => cards[a]!.wanted - cards[b]!.wanted || a - b)
  /** Cards that touch move as one, to the mean of what they want. */
  const runs: { readonly cards: number[]; readonly offsets: number[]; length: number; at: number }[] = []
  for (const card of order) {
    const { length, wanted } = cards[card]!
    runs.push({ cards: [card], offsets: [length / 2], length, at: wanted - length / 2 })
    while (runs.length > 1) {
      const [before, last] = [runs.at(-2)!, runs.at(-1)!]
      if (before.at + before.length + gap <= last.at) break
      const offsets = [...before.offsets, ...last.offsets.map((offset) => offset + before.length + gap)]
      const held = [...before.cards, ...last.cards]
      const at = held.reduce((sum, each, i) => sum + cards[each]!.wanted - offsets[i]!, 0) / held.length
      runs.splice(-2, 2, { cards: held, offsets, length: before.length + gap + last.length, at })
    }
  }
  const middles = cards.map(() => 0)
  for (const run of runs) run.cards.forEach((card, i) => (middles[card] = run.at + run.offsets[i]!))
  return middles
}
