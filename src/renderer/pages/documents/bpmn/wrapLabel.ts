import type { Size } from '#renderer/geometry/rectangles.ts'

/** From one line of a label to the next. */
export const LINE = 14
/** About as wide as a character is in a drawing; measuring each text would cost more than it is worth. */
const CHARACTER = 6.4

/** The lines of a label that is to fit a width. A word that is longer stands unbroken. */
export function wrapLabel(text: string, width: number): string[] {
  const most = Math.max(Math.floor(width / CHARACTER), 1)
  const lines: string[] = []
  for (const paragraph of text.split('\n')) {
    let line = ''
    for (const word of paragraph.split(/\s+/)) {
      if (line !== '' && line.length + 1 + word.length > most) {
        lines.push(line)
        line = ''
      }
      line = `${line} ${word}`.trim()
    }
    if (line !== '') lines.push(line)
  }
  return lines
}

export function labelSize(text: string, width: number): Size {
  const lines = wrapLabel(text, width)
  return { width: Math.max(...lines.map((line) => line.length)) * CHARACTER, height: lines.length * LINE }
}
