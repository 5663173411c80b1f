import type { Point } from '#renderer/geometry/rectangles.ts'

import { LINE, wrapLabel } from './wrapLabel.ts'

interface LabelProps {
  text: string | undefined
  /** The middle of all its lines in height, and along them that of the anchor. */
  at: Point
  /** Without a width it stays on one line. */
  width?: number
  anchor?: 'middle' | 'start'
  bold?: boolean
}

export function Label({ text, at, width, anchor = 'middle', bold }: LabelProps) {
  if (text === undefined) return null
  const lines = width === undefined ? [text] : wrapLabel(text, width)
  const top = at.y - ((lines.length - 1) * LINE) / 2
  return (
    <text
      textAnchor={anchor}
      dominantBaseline="central"
      fontWeight={bold ? 600 : 400}
      fill="currentColor"
      stroke="none"
    >
      {lines.map((line, index) => (
        <tspan key={index} x={at.x} y={top + index * LINE}>
          {line}
        </tspan>
      ))}
    </text>
  )
}
