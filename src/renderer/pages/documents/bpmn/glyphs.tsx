/*
 * Holds the small marks drawn inside tasks, events and gateways. Task glyphs are fixed drawings
 * that are only moved into place, while event and gateway glyphs are functions of a size taken
 * from the radius of their shape. Those are drawn around the origin and then moved to the centre
 * by their group. Each table is reached through a component that copes with a missing type.
 */
import type { ReactNode } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'

import type { BpmnShape, EventTrigger } from './bpmnDrawing.ts'

/** The ground of a drawing, on which its fills lie. */
export const PAPER = 'var(--page)'

/**
 * Both paths begin with an absolute move, so they can be joined into one or drawn apart with
 * different strokes.
 */
const ENVELOPE = 'M1 3h12v8H1z'
const FLAP = 'M1 3l6 4.5L13 3'

/** On a square of 14. */
const TASK_GLYPHS: ReadonlyMap<string, ReactNode> = new Map(
  Object.entries({
    businessRuleTask: <path d="M1 2.5h12v9H1zM1 5.5h12M5 5.5v6" />,
    manualTask: <path d="M1 6.5l3-3h5.5M4.5 6.5h8M4.5 8.5h8M5 10.5h6.5M1 10l2 2.5h7" />,
    receiveTask: <path d={ENVELOPE + FLAP} />,
    scriptTask: <path d="M2 3h10M2 7h10M2 11h6" />,
    sendTask: (
      <>
        <path d={ENVELOPE} fill="currentColor" />
        <path d={FLAP} stroke={PAPER} />
      </>
    ),
    serviceTask: (
      <>
        <circle cx={7} cy={7} r={3} />
        <circle cx={7} cy={7} r={6} strokeDasharray="2.5 2.2" />
      </>
    ),
    userTask: (
      <>
        <circle cx={7} cy={4} r={3} />
        <path d="M1.5 13a5.5 5.5 0 0 1 11 0z" />
      </>
    ),
  }),
)

/**
 * A type without a glyph, such as a plain task, leaves the group empty.
 */
export function TaskGlyph({ type, at }: { type: string | undefined; at: Point }) {
  return (
    <g transform={`translate(${at.x} ${at.y})`} strokeWidth={1.2}>
      {TASK_GLYPHS.get(type ?? '')}
    </g>
  )
}

interface EventGlyphProps {
  trigger: EventTrigger | undefined
  centre: Point
  radius: number
  throwing: boolean | undefined
}

/** What starts an event, or what it sends: filled where it sends. */
export function EventGlyph({ trigger, centre, radius, throwing }: EventGlyphProps) {
  if (!trigger) return null
  // Half the extent of the glyph, which leaves it clear of the inner ring: a radius of 18 gives
  // 9.9, against a ring at 15.
  const s = 0.55 * radius
  return (
    <g transform={`translate(${centre.x} ${centre.y})`} strokeWidth={1.2} data-trigger={trigger}>
      {EVENT_GLYPHS[trigger](s, throwing ? { fill: 'currentColor' } : {}, throwing)}
    </g>
  )
}

/**
 * The fill is an empty object for an event that doesn't throw, so spreading it leaves the
 * inherited lack of fill in place.
 */
type DrawnEvent = (s: number, fill: { fill?: string }, throwing: boolean | undefined) => ReactNode

/**
 * The conditional, terminate and timer glyphs take no notice of the fill: a terminate circle is
 * solid either way, the other two stay outlines.
 */
const EVENT_GLYPHS: Readonly<Record<EventTrigger, DrawnEvent>> = {
  conditional: (s) => (
    <path
      d={`M${-0.8 * s} ${-s}h${1.6 * s}v${2 * s}h${-1.6 * s}z${[-0.5, 0, 0.5].map((at) => `M${-0.5 * s} ${at * s}h${s}`).join('')}`}
    />
  ),
  error: (s, fill) => (
    <path
      d={`M${-s} ${s}L${-0.4 * s} ${-s}L${0.3 * s} ${0.3 * s}L${s} ${-s}L${0.4 * s} ${s}L${-0.3 * s} ${-0.2 * s}z`}
      {...fill}
    />
  ),
  escalation: (s, fill) => <path d={`M0 ${-s}L${0.8 * s} ${s}L0 ${0.2 * s}L${-0.8 * s} ${s}z`} {...fill} />,
  // On a filled envelope the flap would vanish in the same colour, so it is then drawn in that of
  // the paper.
  message: (s, fill, throwing) => (
    <>
      <path d={`M${-s} ${-0.7 * s}h${2 * s}v${1.4 * s}h${-2 * s}z`} {...fill} />
      <path d={`M${-s} ${-0.7 * s}L0 ${0.1 * s}L${s} ${-0.7 * s}`} stroke={throwing ? PAPER : undefined} />
    </>
  ),
  signal: (s, fill) => <path d={`M0 ${-s}L${s} ${0.8 * s}H${-s}z`} {...fill} />,
  terminate: (s) => <circle r={s} fill="currentColor" />,
  timer: (s) => (
    <>
      <circle r={s} />
      <path d={`M0 ${-0.7 * s}V0H${0.5 * s}`} />
    </>
  ),
}

interface GatewayGlyphProps {
  type: BpmnShape['gatewayType']
  centre: Point
  radius: number
}

/**
 * A gateway without a type stays a bare diamond. Otherwise the size is 0.45 of the radius, so 25
 * gives 11.25.
 */
export function GatewayGlyph({ type, centre, radius }: GatewayGlyphProps) {
  if (!type) return null
  return (
    <g transform={`translate(${centre.x} ${centre.y})`} strokeWidth={2} data-gateway={type}>
      {GATEWAY_GLYPHS[type](0.45 * radius)}
    </g>
  )
}

const plus = (s: number) => `M0 ${-s}V${s}M${-s} 0H${s}`
const cross = (s: number) => `M${-s} ${-s}L${s} ${s}M${s} ${-s}L${-s} ${s}`

const GATEWAY_GLYPHS: Readonly<Record<NonNullable<BpmnShape['gatewayType']>, (s: number) => ReactNode>> = {
  // The ends of the diagonals lie at 0.7 times the root of 2, about 0.99 of the size, so all eight
  // arms look equally long.
  complex: (s) => <path d={plus(s) + cross(0.7 * s)} />,
  // The outer ring reaches 1.2 times the size, or 0.54 of the gateway's radius, which still lies
  // within a square diamond.
  eventBased: (s) => (
    <g strokeWidth={1.2}>
      <circle r={1.2 * s} />
      <circle r={0.9 * s} />
      <polygon points={pentagon(0.55 * s)} />
    </g>
  ),
  exclusive: (s) => <path d={cross(s)} />,
  inclusive: (s) => <circle r={s} />,
  parallel: (s) => <path d={plus(s)} strokeWidth={2.5} />,
}

/** The corners of a regular pentagon, one of them straight up. */
function pentagon(radius: number): string {
  // The quarter turn taken off puts the first corner at -90 degrees, which is up because y grows
  // downwards; the others follow in steps of 72 degrees.
  const corners = Array.from({ length: 5 }, (_, index) => (index / 5 - 1 / 4) * 2 * Math.PI)
  return corners.map((angle) => `${radius * Math.cos(angle)},${radius * Math.sin(angle)}`).join(' ')
}
