import type { Box } from './laneLines.ts'

interface End {
  readonly x: number
  readonly y: number
}

const middle = (box: Box) => (box.top + box.bottom) / 2
const centre = (box: Box) => (box.left + box.right) / 2

/** Over each other, with room between them. */
function stacked(one: Box, other: Box): boolean {
  const overlap = one.left < other.right && other.left < one.right
  return overlap && (one.bottom <= other.top || other.bottom <= one.top)
}

/** Where the line to a role meets it. */
export function roleLineEnd(from: Box, to: Box, within: boolean): End {
  if (within) {
    return stacked(from, to) ? { x: to.right, y: middle(to) } : { x: centre(to), y: to.bottom }
  }
  return { x: to.left >= centre(from) ? to.left : to.right, y: middle(to) }
}

/** From one role to another, out of the side that faces it. */
export function roleLinePath(from: Box, to: Box, within: boolean): string {
  const end = roleLineEnd(from, to, within)
  if (within && stacked(from, to)) {
    const out = Math.max(from.right, to.right) + 16
    return curve({ x: from.right, y: middle(from) }, { x: out, y: middle(from) }, { x: out, y: end.y }, end)
  }
  if (within) {
    const low = Math.max(from.bottom, to.bottom) + 16
    return curve({ x: centre(from), y: from.bottom }, { x: centre(from), y: low }, { x: end.x, y: low }, end)
  }
  const start = { x: end.x === to.left ? from.right : from.left, y: middle(from) }
  const turn = (start.x + end.x) / 2
  return curve(start, { x: turn, y: start.y }, { x: turn, y: end.y }, end)
}

function curve(...[start, out, back, end]: readonly [End, End, End, End]): string {
  const at = ({ x, y }: End) => `${x},${y}`
  return `M${at(start)}C${at(out)} ${at(back)} ${at(end)}`
}
