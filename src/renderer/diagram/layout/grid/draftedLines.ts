import { type Ground, type Standing, WAY_LENGTH, wayDrafter } from './draftedWays.ts'
import type { GridBoard } from './gridBoard.ts'
import { COSTS } from './gridCosts.ts'

/** Lines that share a lane, or turn in it, cross about every fourth time. */
const MEETING = 0.25

/** By the index of each line the cards at its ends. */
export interface LineEnds {
  readonly from: Int32Array
  readonly to: Int32Array
}

/** The lines of a board as they will about run, and what they cost with all that they cross. */
export function draftedLines(
  { cards, lines, flow }: GridBoard,
  { from, to }: LineEnds,
  ground: Ground,
  standing: Standing,
) {
  const { columns, rows, columnAt, rowAt } = ground
  const { x, y } = standing
  const againstFlow = flow.isAsked ? COSTS.againstAskedFlow : COSTS.againstFlow
  const draft = wayDrafter(ground, standing)
  /** The drafted way of each line: its points, how many they are, what it costs, and its bounds. */
  const ways = new Float64Array(lines.length * WAY_LENGTH)
  const counts = new Int32Array(lines.length)
  const costs = new Float64Array(lines.length)
  const [ways2, counts2, costs2] = [ways.slice(), counts.slice(), costs.slice()]
  const lowX = new Float64Array(lines.length)
  const highX = new Float64Array(lines.length)
  const lowY = new Float64Array(lines.length)
  const highY = new Float64Array(lines.length)
  const changed: number[] = []
  const isChanged = new Uint8Array(lines.length)

  /** Drafts the lines anew for which it is asked, and answers what that adds to the cost. */
  function redraftWhere(isAsked: (line: number) => boolean): number {
    changed.length = 0
    for (let line = 0; line < lines.length; line++) {
      if (!isAsked(line) || !redraft(line)) continue
      changed.push(line)
      isChanged[line] = 1
    }
    const before = changedCost()
    for (const line of changed) keepDraft(line)
    const added = changedCost() - before
    for (const line of changed) isChanged[line] = 0
    return added
  }

  /** Takes the last drafts back. */
  function takeBack(): void {
    for (const line of changed) keepDraft(line)
  }

  /** Into the second set, so that both ways can be compared. */
  function redraft(line: number): boolean {
    const [source, target] = [from[line]!, to[line]!]
    const way = draft(source, target)
    const isInside = source < cards.length && target < cards.length
    const ahead = flow.axis === 'x' ? x[target]! - x[source]! : y[target]! - y[source]!
    // Who chose a way for the lines means all of them.
    const isAgainst = ahead < 0 || (flow.isAsked && ahead === 0)
    costs2[line] = way.cost + (isInside && isAgainst ? againstFlow : 0)
    counts2[line] = way.count
    let isSame = costs2[line] === costs[line] && way.count === counts[line]
    const at = line * WAY_LENGTH
    for (let i = 0; i < 2 * way.count; i++) {
      ways2[at + i] = way.points[i]!
      isSame &&= ways[at + i] === way.points[i]
    }
    return !isSame
  }

  /** Exchanges both sets for the line; a second time takes that back. */
  function keepDraft(line: number): void {
    ;[costs[line], costs2[line]] = [costs2[line]!, costs[line]!]
    ;[counts[line], counts2[line]] = [counts2[line]!, counts[line]!]
    const at = line * WAY_LENGTH
    let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity]
    for (let i = at; i < at + WAY_LENGTH; i++) {
      const held = ways[i]!
      const next = ways2[i]!
      ways[i] = next
      ways2[i] = held
      if (i >= at + 2 * counts[line]!) continue
      if ((i & 1) === 0) {
        if (next < left) left = next
        if (next > right) right = next
      } else {
        if (next < top) top = next
        if (next > bottom) bottom = next
      }
    }
    lowX[line] = left
    highX[line] = right
    lowY[line] = top
    highY[line] = bottom
  }

  /** Lines that meet in a lane cross there at times. */
  function crossings(one: number, other: number): number {
    let found = 0
    const endA = one * WAY_LENGTH + 2 * counts[one]! - 2
    const startB = other * WAY_LENGTH
    const endB = startB + 2 * counts[other]! - 2
    for (let i = one * WAY_LENGTH; i < endA; i += 2) {
      const x1 = ways[i]!
      const y1 = ways[i + 1]!
      const x2 = ways[i + 2]!
      const y2 = ways[i + 3]!
      for (let j = startB; j < endB; j += 2) {
        const x3 = ways[j]!
        const y3 = ways[j + 1]!
        const x4 = ways[j + 2]!
        const y4 = ways[j + 3]!
        if ((y1 === y2) !== (y3 === y4)) {
          const acrossX = y1 === y2 ? (x1 - x3) * (x2 - x3) : (x3 - x1) * (x4 - x1)
          const acrossY = y1 === y2 ? (y3 - y1) * (y4 - y1) : (y1 - y3) * (y2 - y3)
          if (acrossX > 0 || acrossY > 0) continue
          if (acrossX < 0 && acrossY < 0) found += 1
          else if (acrossX < 0 || acrossY < 0) found += MEETING
        } else if (y1 === y2) {
          if (y1 === y3 && Math.max(x1, x2) > Math.min(x3, x4) && Math.max(x3, x4) > Math.min(x1, x2))
            found += MEETING
        } else if (x1 === x3 && Math.max(y1, y2) > Math.min(y3, y4) && Math.max(y3, y4) > Math.min(y1, y2)) {
          found += MEETING
        }
      }
    }
    return found
  }

  /** Of the changed lines, with all that they cross. */
  function changedCost(): number {
    let cost = 0
    for (const line of changed) {
      cost += costs[line]!
      const left = lowX[line]!
      const right = highX[line]!
      const top = lowY[line]!
      const bottom = highY[line]!
      for (let other = 0; other < lines.length; other++) {
        if (isChanged[other] && other <= line) continue
        if (right < lowX[other]! || highX[other]! < left || bottom < lowY[other]! || highY[other]! < top)
          continue
        cost += crossings(line, other) * COSTS.crossing
      }
    }
    return cost
  }

  /** How many lines share each lane at most, by the column or row after it. */
  function lanes() {
    const legs = counts.reduce<{ isLevel: boolean; at: number; from: number; to: number }[]>(
      (found, points, line) => {
        for (let i = line * WAY_LENGTH; i < line * WAY_LENGTH + 2 * points - 2; i += 2) {
          const [x1, y1, x2, y2] = [ways[i]!, ways[i + 1]!, ways[i + 2]!, ways[i + 3]!]
          const isLevel = y1 === y2
          const [a, b] = isLevel ? [x1, x2] : [y1, y2]
          found.push({ isLevel, at: isLevel ? y1 : x1, from: Math.min(a, b), to: Math.max(a, b) })
        }
        return found
      },
      [],
    )
    const most = (isLevel: boolean, after: number, before: number) => {
      const inLane = legs.filter((leg) => leg.isLevel === isLevel && leg.at > before && leg.at < after)
      return Math.max(
        0,
        ...inLane.map(
          ({ from: start }) => inLane.filter((leg) => leg.from <= start && leg.to > start).length,
        ),
      )
    }
    return {
      columns: Array.from({ length: columns }, (_, column) =>
        most(false, columnAt(column), columnAt(column - 1)),
      ),
      rows: Array.from({ length: rows }, (_, row) => most(true, rowAt(row), rowAt(row - 1))),
    }
  }

  return { redraftWhere, takeBack, lanes }
}
