/** A part of a picture, in the pixels that it is laid out in. */
export interface Box {
  readonly x: number
  readonly y: number
  readonly width: number
  readonly height: number
}

interface Span {
  readonly from: number
  readonly to: number
}

/** Below this, edges are at the same place. */
export const EPS = 0.5
/** Room between a cut and the nearest words. */
const GAP = 6
const PASSES = 20

/** The smallest cut that holds the start and runs through no line of text. */
export function cutAtLines(
  start: Box,
  lines: readonly Box[],
  whole: { readonly width: number; readonly height: number },
  most = Infinity,
): Box {
  const left = Math.max(0, start.x)
  const top = Math.max(0, start.y)
  const right = Math.min(whole.width, start.x + start.width)
  const bottom = Math.min(whole.height, start.y + start.height)
  let cut = boxOf({ from: left, to: right }, { from: top, to: bottom })
  // Which lines matter in one direction depends on the cut in the other, so both settle together.
  for (let pass = 0; pass < PASSES; pass++) {
    const across = lines.filter((line) => overlap(columns(line), columns(cut)) > EPS)
    const tall = spanAtLines(top, bottom, across.map(rows), whole.height)
    const level = lines.filter((line) => overlap(rows(line), tall) > EPS)
    const wide = spanAtLines(left, right, level.map(columns), whole.width, most)
    const next = boxOf(wide, tall)
    if (sameBox(next, cut)) break
    cut = next
  }
  return cut
}

export function sameBox(a: Box, b: Box): boolean {
  return a.x === b.x && a.y === b.y && a.width === b.width && a.height === b.height
}

const columns = ({ x, width }: Box): Span => ({ from: x, to: x + width })
const rows = ({ y, height }: Box): Span => ({ from: y, to: y + height })
const overlap = (a: Span, b: Span) => Math.min(a.to, b.to) - Math.max(a.from, b.from)
const lengthOf = ({ from, to }: Span) => to - from

function boxOf(wide: Span, tall: Span): Box {
  return { x: wide.from, y: tall.from, width: lengthOf(wide), height: lengthOf(tall) }
}

/** A span around the wanted one whose ends lie between the words, no longer than `most` where that is possible. */
export function spanAtLines(
  from: number,
  to: number,
  spans: readonly Span[],
  extent: number,
  most = Infinity,
): Span {
  const runs = runsOf(spans)
  const ends = freeEnds(from, to, runs, extent)
  const before = ends.filter((end) => end <= from + EPS)
  const after = ends.filter((end) => end >= to - EPS)

  const nearestStart = Math.max(...before)
  const nearestEnd = Math.min(...after)
  const nearest = {
    from: runs.some((run) => run.to <= nearestStart + EPS) ? nearestStart : 0,
    to: runs.some((run) => run.from >= nearestEnd - EPS) ? nearestEnd : extent,
  }
  if (lengthOf(nearest) <= most + EPS) return nearest

  let longest: Span | undefined
  for (const start of before) {
    for (const end of after) {
      const span = { from: start, to: end }
      if (lengthOf(span) <= most + EPS && (!longest || lengthOf(span) > lengthOf(longest))) longest = span
    }
  }
  return longest ?? nearest
}

/** The places where a cut may end: clear of words, or halfway between two that stand close. */
function freeEnds(from: number, to: number, runs: readonly Span[], extent: number): number[] {
  const isClear = (at: number) =>
    runs.every((run) => Math.abs(at - run.from) >= GAP - EPS && Math.abs(at - run.to) >= GAP - EPS)
  const isFree = (at: number) => !runs.some((run) => at > run.from + EPS && at < run.to - EPS)
  const beside = runs.flatMap((run, index) => [
    Math.max(run.from - GAP, ((runs[index - 1]?.to ?? 0) + run.from) / 2),
    Math.min(run.to + GAP, (run.to + (runs[index + 1]?.from ?? extent)) / 2),
  ])
  return [0, extent, ...[from, to].filter(isClear), ...beside].filter(isFree)
}

function runsOf(spans: readonly Span[]): Span[] {
  const runs: Span[] = []
  for (const span of spans.toSorted((a, b) => a.from - b.from)) {
    const last = runs.at(-1)
    if (last && span.from <= last.to + EPS) {
      runs[runs.length - 1] = { from: last.from, to: Math.max(last.to, span.to) }
    } else runs.push(span)
  }
  return runs
}
