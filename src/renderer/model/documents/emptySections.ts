import { linesOf } from './textLines.ts'

/** A text to be read, with words in the place of what its empty sections don't say. */
export function fillEmptySections(text: string, words: string): string {
  const written: string[] = []
  /** Where the text of a section begins of which nothing is written yet. */
  let empty: number | undefined
  const fill = () => {
    if (empty !== undefined) written.splice(empty, Infinity, '', `*${words}*`, '')
  }
  for (const { text: line, isFenced } of linesOf(text)) {
    const isHeading = !isFenced && /^\s{0,3}#{1,6}\s/.test(line)
    if (isHeading) fill()
    written.push(line)
    if (isHeading) empty = written.length
    else if (line.trim() !== '') empty = undefined
  }
  fill()
  return (empty === undefined ? written : written.slice(0, -1)).join('\n')
}
