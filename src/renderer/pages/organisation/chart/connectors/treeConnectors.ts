import type { Rect } from '#renderer/geometry/rectangles.ts'

import type { GroupShape } from '../tree/groupShape.ts'

/** How far inside the left edge of its owner the rail of a list runs. */
const RAIL_IN = 10

/** The lines from a box to those below it, as the text of an SVG path. */
export function treeConnectors(owner: Rect, children: readonly Rect[], shape: GroupShape): string {
  if (children.length === 0) return ''
  const foot = owner.y + owner.height
  if (shape === 'hanging') {
    const rail = owner.x + RAIL_IN
    const stubs = children.map((child) => `M${at(rail, middleY(child))}H${rounded(child.x)}`)
    return [`M${at(rail, foot)}V${rounded(Math.max(...children.map(middleY)))}`, ...stubs].join('')
  }

  const top = Math.min(...children.map(({ y }) => y))
  // Further rows of a grid are read with the first.
  const joined = children.filter(({ y }) => shape === 'across' || y < top + 1)
  const bus = (foot + top) / 2
  const centre = middleX(owner)
  const ends = [centre, ...joined.map(middleX)]
  return [
    `M${at(centre, foot)}V${rounded(bus)}`,
    `M${at(Math.min(...ends), bus)}H${rounded(Math.max(...ends))}`,
    ...joined.map((child) => `M${at(middleX(child), bus)}V${rounded(child.y)}`),
  ].join('')
}

const middleX = ({ x, width }: Rect) => x + width / 2
const middleY = ({ y, height }: Rect) => y + height / 2

const rounded = (value: number) => Math.round(value * 100) / 100
const at = (x: number, y: number) => `${rounded(x)},${rounded(y)}`
