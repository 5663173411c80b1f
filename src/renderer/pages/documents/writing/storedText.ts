import type { Stretch } from './textState.ts'

/** A text as a text area shows it, which knows one line break only. */
export function shownText(stored: string): string {
  return stored.replaceAll(/\r\n?/g, '\n')
}

/** The stored text with what was written in the shown one. All else stays as it was, to the byte. */
export function storedText(stored: string, written: string): string {
  if (!stored.includes('\r')) return written

  const shown = shownText(stored)
  const { from, to, words } = changedPart(shown, written)
  const [lineBreak = '\n'] = /\r\n?|\n/.exec(stored) ?? []
  return (
    stored.slice(0, placeInStored(stored, from)) +
    words.replaceAll('\n', lineBreak) +
    stored.slice(placeInStored(stored, to))
  )
}

function placeInStored(stored: string, shown: number): number {
  let place = shown
  let pair = stored.indexOf('\r\n')
  while (pair >= 0 && pair < place) {
    place += 1
    pair = stored.indexOf('\r\n', pair + 2)
  }
  return place
}

/** The one stretch in which two texts differ, and what the later one has there. */
export function changedPart(before: string, after: string): Stretch & { readonly words: string } {
  const shorter = Math.min(before.length, after.length)
  let from = 0
  while (from < shorter && before[from] === after[from]) from += 1
  if (isFirstHalf(before[from - 1])) from -= 1
  let same = 0
  while (same < shorter - from && before.at(-1 - same) === after.at(-1 - same)) same += 1
  if (isFirstHalf(before.at(-1 - same))) same -= 1
  return { from, to: before.length - same, words: after.slice(from, after.length - same) }
}

/** Some characters are written in two halves, of which a browser never selects one alone. */
function isFirstHalf(half: string | undefined): boolean {
  return half !== undefined && half >= '\uD800' && half <= '\uDBFF'
}
