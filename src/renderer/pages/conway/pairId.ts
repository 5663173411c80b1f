/** Two ends of a pair; absent is whoever owns nothing. */
export interface PairEnds {
  readonly a?: string | undefined
  readonly b?: string | undefined
}

/** Names a pair in the address and in lists. */
export function pairId(a = '', b = ''): string {
  return `${a},${b}`
}

export function readPairId(text = ''): PairEnds | undefined {
  const comma = text.indexOf(',')
  const [a, b] = [text.slice(0, Math.max(comma, 0)), text.slice(comma + 1)]
  if (comma < 0 || (a === '' && b === '')) return undefined
  return { ...(a !== '' && { a }), ...(b !== '' && { b }) }
}

/** Whether these are the ends of the pair, whichever comes first. */
export function isPair({ a, b }: PairEnds, one: string | undefined, other: string | undefined): boolean {
  return (a === one && b === other) || (a === other && b === one)
}
