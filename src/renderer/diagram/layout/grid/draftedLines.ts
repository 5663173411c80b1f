import { type Ground, laneBefore, MOST_POINTS, type Standing, wayDrafter } from './draftedWays.ts'
import type { GridBoard } from './gridBoard.ts'
import { COSTS } from './gridCosts.ts'
import { columnGap, roomForLabel } from './gridShapes.ts'

/** Where one line turns off while another runs there or turns too, they cross about every third time. */
const AT_TURNS = 0.35

/** By the index of each line the cards at its ends. */
export interface LineEnds {
  readonly from: Int32Array
  readonly to: Int32Array
}

/** The lines of a board as they will about run, and what they cost with all that they cross. */
export function draftedLines(
  { cards, lines, flow, spacing }: GridBoard,
  { from, to }: LineEnds,
  ground: Ground,
  standing: Standing,
) {
  const { columns, rows, xs, ys } = ground
  const { columnOf, rowOf } = standing
  const againstFlow = flow.isAsked ? COSTS.againstAskedFlow : COSTS.againstFlow
  const draft = wayDrafter(ground, standing)
  /** Each line has two ways, to compare one with the other, and takes the first or the second of them. */
  const taken = new Uint8Array(lines.length)
  const ways = new Int32Array(2 * lines.length * MOST_POINTS)
  const counts = new Int32Array(2 * lines.length)
  const costs = new Float64Array(2 * lines.length)
  /** How much wider the board gets where the label of a line stands between two neighbours. */
  const widening = lines.map(({ label }) =>
    label ? Math.max(0, roomForLabel(label.width) - columnGap(spacing)) : 0,
  )
  const changed: number[] = []
  /** How many lines run level, run upright and turn at each place. */
  const level = new Int32Array(xs.length * ys.length)
  const upright = level.slice()
  const turning = level.slice()

  /** Drafts the lines anew for which it is asked, and answers what that adds to the cost. */
  function redraftWhere(isAsked: (line: number) => boolean): number {
    changed.length = 0
    for (let line = 0; line < lines.length; line++) {
      if (isAsked(line) && redraft(line)) changed.push(line)
    }
    return exchange()
  }

  /** As the way that the line doesn't take, and answers whether that is another. */
  function redraft(line: number): boolean {
    const [source, target] = [from[line]!, to[line]!]
    const { places, count, cost } = draft(source, target)
    const isInside = source < cards.length && target < cards.length
    const ahead = flow.axis === 'x' ? columnOf[target]! - columnOf[source]! : rowOf[target]! - rowOf[source]!
    // Who chose a way for the lines means all of them.
    const isAgainst = ahead < 0 || (flow.isAsked && ahead === 0)
    const isBetweenNeighbours =
      rowOf[source] === rowOf[target] && Math.abs(columnOf[source]! - columnOf[target]!) === 1
    const is = 2 * line + taken[line]!
    const other = is ^ 1
    costs[other] =
      cost + (isInside && isAgainst ? againstFlow : 0) + (isBetweenNeighbours ? widening[line]! : 0)
    counts[other] = count
    let isSame = costs[other] === costs[is] && count === counts[is]
    for (let i = 0; i < count; i++) {
      ways[other * MOST_POINTS + i] = places[i]!
      isSame &&= ways[is * MOST_POINTS + i] === places[i]
    }
    return !isSame
  }

  /** Lets the changed lines take their other way, and answers what that adds to the cost; another time takes it back. */
  function exchange(): number {
    let added = 0
    for (const line of changed) added -= costs[2 * line + taken[line]!]! + passed(line, -1) * COSTS.crossing
    for (const line of changed) {
      taken[line]! ^= 1
      added += costs[2 * line + taken[line]!]! + passed(line, 1) * COSTS.crossing
    }
    return added
  }

  /** Counts a line at the places by which it runs (1), or no longer (-1), and answers how many others it crosses there. */
  function passed(line: number, by: 1 | -1): number {
    let crossed = 0
    const way = 2 * line + taken[line]!
    const last = way * MOST_POINTS + counts[way]! - 1
    for (let i = way * MOST_POINTS; i < last; i++) {
      const end = ways[i + 1]!
      const isLevel = Math.abs(end - ways[i]!) < xs.length
      const step = Math.sign(end - ways[i]!) * (isLevel ? 1 : xs.length)
      if (step === 0) continue
      const own = isLevel ? level : upright
      const across = isLevel ? upright : level
      for (let place = ways[i]! + step; place !== end; place += step) {
        crossed += across[place]! + AT_TURNS * turning[place]!
        own[place]! += by
      }
      if (i + 1 === last) continue
      if (by < 0) turning[end]!--
      crossed += AT_TURNS * (level[end]! + upright[end]! + turning[end]!)
      if (by > 0) turning[end]!++
    }
    return crossed
  }

  /** How many lines share each lane at most, by the column or row after it. */
  function lanes() {
    const most = (along: Int32Array, length: number, placeIn: (at: number) => number) => {
      let found = 0
      for (let at = 0; at < length; at++) {
        const place = placeIn(at)
        found = Math.max(found, along[place]! + turning[place]!)
      }
      return found
    }
    return {
      columns: Array.from({ length: columns }, (_, column) =>
        most(upright, ys.length, (at) => at * xs.length + laneBefore(column)),
      ),
      rows: Array.from({ length: rows }, (_, row) =>
        most(level, xs.length, (at) => laneBefore(row) * xs.length + at),
      ),
    }
  }

  return { redraftWhere, takeBack: exchange, lanes }
}
