export interface Option {
  /** Unique in its list. */
  readonly value: string
  readonly label: string
  /** Options of one group stand together. */
  readonly group?: string | undefined
  /** It cannot be chosen; its label says why. */
  readonly disabled?: boolean | undefined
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

/**
 * The option whose label begins as typed. A letter alone, or typed again, goes on to the next such option, after the
 * last one from the top again.
 */
export function typedTo(
  typed: string,
  active: number,
  options: readonly Option[],
  locale: string,
): number | undefined {
  const [letter = '', ...more] = typed.toLocaleLowerCase(locale)
  const beginsWith = (begin: string, from: number) =>
    options
      .map((_, step) => (from + step) % options.length)
      .find((index) => options[index]?.label.trimStart().toLocaleLowerCase(locale).startsWith(begin))
  const found = more.length > 0 ? beginsWith([letter, ...more].join(''), active) : undefined
  return found ?? (more.every((next) => next === letter) ? beginsWith(letter, active + 1) : undefined)
}
