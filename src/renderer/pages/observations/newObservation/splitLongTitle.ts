/** Longer titles are cut off on the map. */
export const LONG_TITLE = 80
/** What is shorter says too little alone. */
const SHORT_TITLE = 20

const FIRST_SENTENCE = new RegExp(String.raw`^(.{${SHORT_TITLE},${LONG_TITLE}}?)[.;:,]\s+(\S.*)$`, 's')

/** Parts a title where its first statement ends, else between two words. */
export function splitLongTitle(title: string): { readonly title: string; readonly rest: string } {
  const whole = title.trim()
  const [, first, more] = FIRST_SENTENCE.exec(whole) ?? []
  if (first !== undefined && more !== undefined) return { title: first.trim(), rest: more.trim() }

  const blank = whole.lastIndexOf(' ', LONG_TITLE)
  if (blank < SHORT_TITLE) return { title: whole, rest: '' }
  return { title: whole.slice(0, blank).trim(), rest: whole.slice(blank + 1).trim() }
}
