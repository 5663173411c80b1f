import './lines.css'
import type { SVGProps } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'

/** A place with the direction in which an arrow points there, in degrees. */
export interface ArrowPlace extends Point {
  readonly angle: number
}

export interface LineProps extends Omit<SVGProps<SVGGElement>, 'd' | 'ref'> {
  /** The way of the line, as the text of an SVG path. */
  readonly d: string
  readonly ink?: 'quiet' | 'signal' | 'ink' | 'exception'
  /** "focus" and "faded" while one thing of the picture is looked at. */
  readonly state?: 'faded' | 'focus' | 'picked' | 'rest'
  readonly pattern?: 'solid' | 'functional' | 'implied' | 'planned'
  readonly arrow?: ArrowPlace | undefined
  readonly title?: string | undefined
}

/** A line of a chart or a map. */
export function Line({
  d,
  ink = 'quiet',
  state = 'rest',
  pattern = 'solid',
  arrow,
  title,
  className,
  ...attributes
}: LineProps) {
  return (
    <g
      {...attributes}
      className={className ? `kit-line ${className}` : 'kit-line'}
      data-ink={ink}
      data-state={state}
    >
      {title && <title>{title}</title>}
      <path className="kit-line__hit" d={d} />
      <path className="kit-line__path" d={d} data-pattern={pattern} />
      {arrow && <LineHead at={arrow} />}
    </g>
  )
}

/** The tip lies on the point, and the head keeps its size on the screen. */
function LineHead({ at: { x, y, angle } }: { readonly at: ArrowPlace }) {
  const transform = `translate(${x}px, ${y}px) rotate(${angle}deg) scale(calc(1 / var(--canvas-zoom, 1)))`
  return <path className="kit-line__head" d="M0,0L-8,3.5L-8,-3.5Z" style={{ transform }} />
}

export function arrowAt(from: Point, to: Point): ArrowPlace {
  const angle = (Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI
  return { x: to.x, y: to.y, angle }
}
