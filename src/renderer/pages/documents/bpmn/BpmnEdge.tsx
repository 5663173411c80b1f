/*
 * Draws one connection of a diagram as a polyline with its arrowhead, its marks at the start and
 * its name. The arrowheads are defined once by the surrounding drawing, and an edge refers to them
 * by id. Marks are drawn as if the line ran to the right from the origin, then moved to the first
 * waypoint and turned along the first segment.
 */
import { polylineMidpoint } from '#renderer/geometry/polyline.ts'
import { type Point, rectCenter } from '#renderer/geometry/rectangles.ts'

import type { BpmnEdge } from './bpmnDrawing.ts'
import { PAPER } from './glyphs.tsx'
import { Label } from './Label.tsx'

const DASHES: Readonly<Record<BpmnEdge['kind'], string | undefined>> = {
  association: '2 3',
  dataAssociation: '2 3',
  message: '6 4',
  sequence: undefined,
}

interface EdgeViewProps {
  edge: BpmnEdge
  /** The ids of the drawing's arrowheads. */
  heads: { readonly filled: string; readonly open: string }
}

export function EdgeView({ edge, heads }: EdgeViewProps) {
  const { kind, waypoints, label, name, isDefault, conditional, directed } = edge
  const [first, second] = waypoints
  // With fewer than two points there is no direction to turn the marks to, so nothing is drawn.
  if (!first || !second) return null

  // Only an association may lack its arrowhead; for the other kinds the flag isn't consulted.
  const isDirected = kind !== 'association' || directed
  const head = kind === 'message' ? heads.open : heads.filled
  const middle = polylineMidpoint(waypoints)
  return (
    <g data-edge={kind}>
      <polyline
        points={waypoints.map(({ x, y }) => `${x},${y}`).join(' ')}
        strokeDasharray={DASHES[kind]}
        markerEnd={isDirected ? `url(#${head})` : undefined}
      />
      {kind === 'message' && <circle cx={first.x} cy={first.y} r={4} fill={PAPER} strokeWidth={1.2} />}
      <g transform={`translate(${first.x} ${first.y}) rotate(${degrees(first, second)})`}>
        {isDefault && <path d="M8 5L16 -5" data-mark="default" />}
        {conditional && (
          <path d="M0 0L7 -4L14 0L7 4z" fill={PAPER} strokeWidth={1.2} data-mark="conditional" />
        )}
      </g>
      <g fontSize={11}>
        <Label text={name} at={label ? rectCenter(label) : { x: middle.x, y: middle.y - 8 }} />
      </g>
    </g>
  )
}

/**
 * SVG's y axis points down, so positive angles turn clockwise, as rotate expects: from (0, 0) to
 * (0, 10) gives 90.
 */
const degrees = (from: Point, to: Point) => (Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI
