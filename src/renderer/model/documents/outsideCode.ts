import { linesOf } from './textLines.ts'

type Change = (words: string) => string

/** Changes a text, but not its code: in Mermaid, for one, double brackets draw a shape. */
export function outsideCode(text: string, change: Change): string {
  const written: string[] = []
  let paragraph: string[] = []
  const endParagraph = () => {
    if (paragraph.length > 0) written.push(outsideBackticks(paragraph.join('\n'), change))
    paragraph = []
  }
  for (const line of linesOf(text)) {
    if (!line.isFenced && line.text.trim() !== '') {
      paragraph.push(line.text)
      continue
    }
    endParagraph()
    written.push(line.text)
  }
  endParagraph()
  return written.join('\n')
}

/** Code ends at as many backticks as it began with; those that nothing answers are plain text. */
function outsideBackticks(paragraph: string, change: Change): string {
  const parts = paragraph.split(/(`+)/)
  const lastPlaces = new Map(parts.map((part, at) => [part, at]))
  let changed = ''
  let words = ''
  for (let at = 0; at < parts.length; at += 1) {
    const part = parts[at] ?? ''
    const isAnswered = at % 2 === 1 && (lastPlaces.get(part) ?? 0) > at
    if (!isAnswered) {
      words += part
      continue
    }
    const end = parts.indexOf(part, at + 1)
    changed += change(words) + parts.slice(at, end + 1).join('')
    words = ''
    at = end
  }
  return changed + change(words)
}
