/** Nobody nests lists and quotes as deep as this, but a text from outside could, and end the page. */
const DEEPEST = 50
/** As much as a browser draws within a few seconds: some 8,000 rows of a table or items of a list. */
const MOST_WORK = 50_000

const BARS = /\|/g
const CONTAINERS = /^(?:[ \t]*(?:>|(?:[-*+]|\d{1,9}[.)])(?=\s|$)))+/
const CONTAINER = />|[-*+]|\d+[.)]/g
const RULE = /^\s*([-*])(?:\s*\1)+\s*$/

/** Parts a text into what can be drawn without holding up the page, and the rest. */
export function drawnPart(markdown: string): { drawn: string; rest: string } {
  let work = 0
  let at = 0
  for (const line of markdown.split('\n')) {
    const depth = depthOf(line)
    const bars = countOf(BARS, line)
    work += line.length / 10 + depth * 5 + (bars && bars + 3)
    if (depth > DEEPEST || work > MOST_WORK) break
    at += line.length + 1
  }
  return { drawn: markdown.slice(0, at), rest: markdown.slice(at) }
}

/** In how many lists and quotes a line may stand. */
function depthOf(line: string): number {
  const [opening] = CONTAINERS.exec(line) ?? []
  if (!opening || RULE.test(line)) return 0
  // Two columns are enough to be one list deeper.
  return countOf(CONTAINER, opening) + Math.floor(countOf(/ /g, opening.replaceAll('\t', '    ')) / 2)
}

const countOf = (mark: RegExp, text: string) => text.match(mark)?.length ?? 0
