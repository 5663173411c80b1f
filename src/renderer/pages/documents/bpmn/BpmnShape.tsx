/*
 * Draws one element of a process as SVG, in the coordinates of the whole drawing. The shape's kind
 * picks a component from a table, and that component draws the outline from the bounds, then any
 * glyph and the name. Names that fit inside are wrapped to the width of the shape; events,
 * gateways and data shapes leave the place of theirs to a shared helper. Closed forms mostly have
 * a paper fill that covers what was drawn earlier, so the result depends on the order in which the
 * caller renders the shapes.
 */
import type { ComponentType } from 'react'

import { type Rect, expandRect, rectCenter } from '#renderer/geometry/rectangles.ts'

import type { BpmnShape } from './bpmnDrawing.ts'
import { EventGlyph, GatewayGlyph, PAPER, TaskGlyph } from './glyphs.tsx'
import { Label } from './Label.tsx'
import { nameOutside } from './nameOutside.ts'

/** The strip of a pool or lane that bears its name. */
const BAND = 30

interface ShapeProps {
  shape: BpmnShape
}

export function ShapeView({ shape }: ShapeProps) {
  const Drawn = SHAPES[shape.kind]
  return (
    <g data-shape={shape.kind}>
      <Drawn shape={shape} />
    </g>
  )
}

/**
 * A kind without an entry doesn't compile. Lanes and pools share one component, which tells them
 * apart by kind.
 */
const SHAPES: Readonly<Record<BpmnShape['kind'], ComponentType<ShapeProps>>> = {
  annotation: Annotation,
  dataObject: DataObject,
  dataStore: DataStore,
  event: Event,
  gateway: Gateway,
  group: Group,
  lane: Pool,
  participant: Pool,
  subProcess: SubProcess,
  task: Task,
  unknown: Unknown,
}

function Pool({ shape: { kind, bounds, name, vertical } }: ShapeProps) {
  const isPool = kind === 'participant'
  // The strip lies along the top of a vertical pool and along the left side of any other.
  const band: Rect = vertical ? { ...bounds, height: BAND } : { ...bounds, width: BAND }
  // A horizontal pool's name is turned about this point to read upwards, so its room is the pool's
  // height: one 200 high wraps its name at 192.
  const centre = rectCenter(band)
  return (
    <g strokeWidth={isPool ? undefined : 1}>
      <rect {...bounds} fill={isPool ? PAPER : undefined} />
      {name !== undefined && (
        <>
          <rect {...band} />
          <g transform={vertical ? undefined : `rotate(-90 ${centre.x} ${centre.y})`}>
            <Label
              text={name}
              at={centre}
              width={(vertical ? bounds.width : bounds.height) - 8}
              bold={isPool}
            />
          </g>
        </>
      )}
    </g>
  )
}

function Group({ shape: { bounds, name } }: ShapeProps) {
  const { x, y, width } = bounds
  return (
    <>
      <rect {...bounds} rx={8} strokeDasharray="8 3 1 3" />
      <Label text={name} at={{ x: x + 8, y: y + 12 }} width={width - 16} anchor="start" />
    </>
  )
}

function Task({ shape: { bounds, name, taskType } }: ShapeProps) {
  const { x, y, width } = bounds
  return (
    <>
      <rect {...bounds} rx={10} fill={PAPER} />
      {taskType === 'callActivity' && <rect {...inside(bounds, 1.5)} rx={8} />}
      <TaskGlyph type={taskType} at={{ x: x + 6, y: y + 6 }} />
      <Label text={name} at={rectCenter(bounds)} width={width - 12} />
    </>
  )
}

/** A size below 0 would be refused by the browser. */
function inside(bounds: Rect, by: number): Rect {
  // Each side moves in by the given amount, so a width of 2 taken in by 1.5 would become -1 and
  // ends as 0.
  const inner = expandRect(bounds, -by)
  return { ...inner, width: Math.max(inner.width, 0), height: Math.max(inner.height, 0) }
}

function SubProcess({ shape: { bounds, name, expanded } }: ShapeProps) {
  const { x, y, width, height } = bounds
  const centre = rectCenter(bounds)
  // Left without a fill, so that what was drawn before it, such as its lane, still shows through.
  // The name goes to the top left corner, out of the way of the contents.
  if (expanded) {
    return (
      <>
        <rect {...bounds} rx={10} />
        <Label text={name} at={{ x: x + 10, y: y + 12 }} width={width - 20} anchor="start" />
      </>
    )
  }
  // The box with the plus is 14 high and starts 18 above the lower edge, which leaves 4 beneath
  // it. The name moves up by 6 to make room.
  return (
    <>
      <rect {...bounds} rx={10} fill={PAPER} />
      <path d="M0 0h14v14H0zM7 3v8M3 7h8" transform={`translate(${centre.x - 7} ${y + height - 18})`} />
      <Label text={name} at={{ x: centre.x, y: centre.y - 6 }} width={width - 12} />
    </>
  )
}

/**
 * The smaller side counts, so a circle stays within bounds that aren't square: 36 by 30 gives a
 * radius of 15.
 */
const halfOf = ({ width, height }: Rect) => Math.min(width, height) / 2

function OutsideName({ shape }: ShapeProps) {
  // Kinds that bear their name inside have no place here, and then nothing is rendered.
  const place = nameOutside(shape)
  return place && <Label text={shape.name} {...place} />
}

function Event({ shape }: ShapeProps) {
  const { bounds, eventPosition, eventTrigger, throwing } = shape
  const centre = rectCenter(bounds)
  const radius = halfOf(bounds)
  // These two positions get a second ring, 3 inside the first; its radius stops at 0 for very
  // small events.
  const isDouble = eventPosition === 'intermediate' || eventPosition === 'boundary'
  const [cx, cy] = [centre.x, centre.y]
  return (
    <>
      <circle cx={cx} cy={cy} r={radius} fill={PAPER} strokeWidth={eventPosition === 'end' ? 3 : undefined} />
      {isDouble && <circle cx={cx} cy={cy} r={Math.max(radius - 3, 0)} />}
      <EventGlyph trigger={eventTrigger} centre={centre} radius={radius} throwing={throwing} />
      <OutsideName shape={shape} />
    </>
  )
}

function Gateway({ shape }: ShapeProps) {
  const { bounds, gatewayType } = shape
  const { x, y, width, height } = bounds
  // The corners of the diamond are the midpoints of the four sides of the bounds.
  const centre = rectCenter(bounds)
  return (
    <>
      <path
        d={`M${centre.x} ${y}L${x + width} ${centre.y}L${centre.x} ${y + height}L${x} ${centre.y}z`}
        fill={PAPER}
      />
      <GatewayGlyph type={gatewayType} centre={centre} radius={halfOf(bounds)} />
      <OutsideName shape={shape} />
    </>
  )
}

function DataObject({ shape }: ShapeProps) {
  // The upper right corner is cut by 10 each way, and a second path draws the fold into the cut.
  const { x, y, width, height } = shape.bounds
  return (
    <>
      <path d={`M${x} ${y}h${width - 10}l10 10v${height - 10}h${-width}z`} fill={PAPER} />
      <path d={`M${x + width - 10} ${y}v10h10`} />
      <OutsideName shape={shape} />
    </>
  )
}

function DataStore({ shape }: ShapeProps) {
  const { x, y, width, height } = shape.bounds
  // The curve of the lid takes at most a sixth of the height, so the straight sides keep at least
  // two thirds: a height of 30 gives 5, one of 60 or more gives 8.
  const cap = Math.min(8, height / 6)
  // Radii, rotation and large-arc flag of an elliptical arc; each use adds the sweep flag and the
  // end point. From left to right, sweep 1 bulges upwards and sweep 0 downwards, which makes the
  // front rim of the lid.
  const half = `${width / 2} ${cap} 0 0`
  return (
    <>
      <path
        d={`M${x} ${y + cap}a${half} 1 ${width} 0v${height - 2 * cap}a${half} 1 ${-width} 0z`}
        fill={PAPER}
      />
      <path d={`M${x} ${y + cap}a${half} 0 ${width} 0`} />
      <OutsideName shape={shape} />
    </>
  )
}

function Annotation({ shape: { bounds, name } }: ShapeProps) {
  // Only a bracket on the left is drawn, open to the right and without a fill.
  const { x, y, width, height } = bounds
  return (
    <>
      <path d={`M${x + 12} ${y}h-12v${height}h12`} />
      <Label text={name} at={{ x: x + 8, y: y + height / 2 }} width={width - 12} anchor="start" />
    </>
  )
}

function Unknown({ shape: { bounds, name } }: ShapeProps) {
  return (
    <>
      <rect {...bounds} fill={PAPER} strokeWidth={1} strokeDasharray="4 3" />
      <Label text={name} at={rectCenter(bounds)} width={bounds.width - 12} />
    </>
  )
}
