const LABEL_AT_MOST = 56
const HOW_AT_MOST = 18
/** A blank before this place would leave too little of a long text. */
const SHORTEST_CUT = 20

/** The words of a label, cut between two words where they are long. */
export function labelWords(words: string): string {
  if (words.length <= LABEL_AT_MOST) return words
  const most = LABEL_AT_MOST - 1
  const blank = words.lastIndexOf(' ', most)
  return `${words.slice(0, blank > SHORTEST_CUT ? blank : most)}…`
}

/** How a line speaks, in brackets. */
export function howWords(how: string): string {
  return how.length <= HOW_AT_MOST ? `[${how}]` : `[${how.slice(0, HOW_AT_MOST - 1).trimEnd()}…]`
}
