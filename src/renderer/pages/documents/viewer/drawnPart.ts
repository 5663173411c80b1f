/** Nobody nests lists and quotes as deep as this, but a text from outside could, and end the page. */
const DEEPEST = 50
/** How long a text may take, in microseconds of a usual machine. */
const MOST_WORK = 3_000_000

/** What its parts take to read and draw, as measured with the worst texts that a stranger could write. */
const LETTER = 0.25
const LINE = 20
const MARK = 12
/** An address or the end of a line that is kept. Also keeps their number within what one paragraph can hold. */
const PIECE = 80
/** To stand one list or quote deeper. */
const LEVEL = 60
/** Where a list or quote ends, the reader goes again through every line and level above; below a heading twice. */
const AGAIN = 0.05
/** Where a mark stands, it does so through the lines above in that paragraph. */
const AGAIN_IN_PARAGRAPH = 0.01

const MARKS = /[!&*<[\\\]_`|~]/g
const PIECES = /@|:\/\/|www\.|(?: {2}|\\)$/gi
const CONTAINERS = /^(?:[ \t]*(?:>|(?:[-*+]|\d{1,9}[.)])(?=\s|$)|\[\^[^\]]+\]:))+/
const CONTAINER = />|[-*+]|\d+[.)]|\[\^/g
const RULE = /^\s*([-*])(?:\s*\1)+\s*$/
const UNDERLINE = /^[ \t>]*(?:=+|-+)\s*$/

/** Parts a text into what can be drawn without holding up the page, and the rest. */
export function drawnPart(markdown: string): { drawn: string; rest: string } {
  let work = 0
  let at = 0
  let passed = 0
  let inParagraph = 0
  let above = { isQuote: false, level: 0 }
  for (const line of markdown.split('\n')) {
    const opening = openingOf(line)
    const depth = depthOf(opening)
    const marks = countOf(MARKS, line)
    work += LINE + line.length * LETTER + depth * LEVEL + marks * MARK + countOf(PIECES, line) * PIECE

    const isQuote = opening.includes('>')
    const isBlank = line.trim() === ''
    const level = isBlank ? above.level : depth || levelsIn(line.slice(0, line.search(/\S/)))
    const isEnd = isBlank ? above.isQuote : level < above.level
    if (isEnd) work += passed * AGAIN
    if (inParagraph > 0 && UNDERLINE.test(line)) work += 2 * passed * AGAIN
    passed += 1 + depth
    above = { isQuote, level }

    if (isBlank) inParagraph = 0
    else if (depth > 0 && !isQuote) inParagraph = 1
    else inParagraph += 1
    if (marks > 0) work += inParagraph * AGAIN_IN_PARAGRAPH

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
