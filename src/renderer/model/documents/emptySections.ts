import { linesOf } from './textLines.ts'

/** A text to be read, with words in the place of what its empty sections don't say. */
export function fillEmptySections(text: string, words: string): string {
  const written: string[] = []
  /** Where the text of a section begins of which nothing is written yet. */
  let empty: number | undefined
  let level = 0
  const fill = () => {
    if (empty !== undefined) written.splice(empty, Infinity, '', `*${words}*`, '')
  }
  for (const { text: line, isFenced } of linesOf(text)) {
    const marks = isFenced ? undefined : /^\s{0,3}(#{1,6})\s/.exec(line)?.[1]
    // What stands under a deeper heading is the section's own.
    if (marks && marks.length <= level) fill()
    written.push(line)
    if (marks) [empty, level] = [written.length, marks.length]
    else if (line.trim() !== '') empty = undefined
  }
  fill()
  return (empty === undefined ? written : written.slice(0, -1)).join('\n')
}
