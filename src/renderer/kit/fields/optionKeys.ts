export interface Option {
  /** Unique in its list. */
  readonly value: string
  readonly label: string
  /** Options of one group stand together. */
  readonly group?: string | undefined
}

const PAGE = 8

const MOVES: Readonly<Record<string, (active: number, last: number) => number>> = {
  ArrowDown: (active) => active + 1,
  ArrowUp: (active) => active - 1,
  PageDown: (active) => active + PAGE,
  PageUp: (active) => active - PAGE,
  Home: () => 0,
  End: (_, last) => last,
}

/** The option to which a key leads, never past either end; nothing for a key that does not move. */
export function movedBy(key: string, active: number, count: number): number | undefined {
  const move = Object.hasOwn(MOVES, key) ? MOVES[key] : undefined
  return move && Math.max(0, Math.min(move(active, count - 1), count - 1))
}

/** The next option whose label begins with the typed letter, after the last one from the top again. */
export function typedTo(
  letter: string,
  active: number,
  options: readonly Option[],
  locale: string,
): number | undefined {
  const begin = letter.toLocaleLowerCase(locale)
  const order = options.map((_, step) => (active + 1 + step) % options.length)
  return order.find((index) => options[index]?.label.trimStart().toLocaleLowerCase(locale).startsWith(begin))
}
