/** Nobody nests lists and quotes as deep as this, but a text from outside could, and end the page. */
const DEEPEST = 50
/** As much as a browser draws within a few seconds: some 8,000 rows of a table or items of a list. */
const MOST_WORK = 50_000

const BARS = /\|/g
const CONTAINERS = /^(?:[ \t]*(?:>|(?:[-*+]|\d{1,9}[.)])(?=\s|$)))+/
const CONTAINER = />|[-*+]|\d+[.)]/g
const RULE = /^\s*([-*])(?:\s*\1)+\s*$/
const UNDERLINE = /^[ \t>]*(?:=+|-+)\s*$/

/** Parts a text into what can be drawn without holding up the page, and the rest. */
export function drawnPart(markdown: string): { drawn: string; rest: string } {
  let work = 0
  let at = 0
  let above = { isQuote: false, level: 0 }
  for (const [row, line] of markdown.split('\n').entries()) {
    const opening = openingOf(line)
    const depth = depthOf(opening)
    const bars = countOf(BARS, line)
    work += line.length / 10 + depth * 5 + (bars && bars + 3)

    const isBlank = line.trim() === ''
    const level = isBlank ? above.level : depth || levelsIn(line.slice(0, line.search(/\S/)))
    const isEnd = isBlank ? above.isQuote : level < above.level
    // Where a list or quote ends, and below a heading, the reader goes again through all that stands above.
    if (isEnd || UNDERLINE.test(line)) work += row / 60
    above = { isQuote: opening.includes('>'), level }

    if (depth > DEEPEST || work > MOST_WORK) break
    at += line.length + 1
  }
  return { drawn: markdown.slice(0, at), rest: markdown.slice(at) }
}

function openingOf(line: string): string {
  const [opening = ''] = CONTAINERS.exec(line) ?? []
  return opening && RULE.test(line) ? '' : opening
}

/** In how many lists and quotes a line with this opening may stand. */
const depthOf = (opening: string) => (opening === '' ? 0 : countOf(CONTAINER, opening) + levelsIn(opening))

/** Two columns are enough to be one list deeper. */
const levelsIn = (opening: string) => Math.floor(countOf(/ /g, opening.replaceAll('\t', '    ')) / 2)

const countOf = (mark: RegExp, text: string) => text.match(mark)?.length ?? 0
