import { EdgeLabelRenderer } from '@xyflow/react'
import { type CSSProperties, type MouseEvent, useRef } from 'react'

import { dragSegment, dragStraight } from '#renderer/geometry/dragSegment.ts'
import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import type { FixedSides, Side } from '#renderer/geometry/sides.ts'
import { moveWaypoint } from '#renderer/geometry/waypoints.ts'

import { useRouteEditing } from '../canvas/routeEditingContext.ts'
import type { Pill } from './labelPlaces.ts'
import type { LineWay } from './linePath.ts'
import { useThresholdDrag } from './useThresholdDrag.ts'

interface LineHandlesProps {
  readonly id: string
  readonly way: LineWay
  /** The bends as they are drawn now. */
  readonly bends: readonly Point[]
  readonly sides: FixedSides
  readonly pills: readonly Pill[]
  readonly from: Rect
  readonly to: Rect
  /** Shows the line with other bends, or with its own again. */
  readonly onDrag: (bends: readonly Point[] | undefined) => void
}

/** What a chosen line is bent by: a pill on each leg, a square on each bend, and a mark where a side is fixed. */
export function LineHandles({ way, bends, sides, pills, ...line }: LineHandlesProps) {
  return (
    <EdgeLabelRenderer>
      {sides.sourceSide && <SideMark side={sides.sourceSide} at={way.points[0]!} />}
      {sides.targetSide && <SideMark side={sides.targetSide} at={way.points.at(-1)!} />}
      {pills.map((pill, index) => (
        <SegmentPill key={`leg-${index}`} {...line} way={way} pill={pill} index={index} />
      ))}
      {bends.map((at, index) => (
        <BendHandle key={`bend-${index}`} {...line} bends={bends} at={at} index={index} />
      ))}
    </EdgeLabelRenderer>
  )
}

function SideMark({ side, at }: { readonly side: Side; readonly at: Point }) {
  return <div className="bk-side-mark" data-side={side} style={{ left: at.x, top: at.y }} />
}

type LineOfHandle = Pick<LineHandlesProps, 'from' | 'id' | 'onDrag' | 'to'>

/** Shows what a drag makes of the line, and stores it when the pointer is let go. */
function useBendDrag(
  { id, onDrag }: LineOfHandle,
  bendsAt: (event: PointerEvent) => readonly Point[] | undefined,
) {
  const { setWaypoints } = useRouteEditing()
  const made = useRef<readonly Point[]>(undefined)
  return {
    onMove(_: unknown, event: PointerEvent) {
      made.current = bendsAt(event)
      onDrag(made.current)
    },
    onDrop() {
      onDrag(undefined)
      if (made.current) setWaypoints(id, made.current)
    },
    onCancel: () => onDrag(undefined),
  }
}

interface SegmentPillProps extends LineOfHandle {
  readonly way: LineWay
  readonly pill: Pill
  readonly index: number
}

function SegmentPill({ way, pill, index, ...line }: SegmentPillProps) {
  const { toFlowPosition, openEdgeMenu } = useRouteEditing()
  // The line is drawn anew while it is dragged; the drag goes by how it was when it was pressed.
  const pressed = useRef({ way, at: pill.at })
  const drag = useBendDrag(line, ({ clientX, clientY }) => {
    const { points, exitAxis, labelAt } = pressed.current.way
    const now = toFlowPosition({ x: clientX, y: clientY })
    const delta = { x: now.x - pressed.current.at.x, y: now.y - pressed.current.at.y }
    if (!exitAxis) return dragSegment(points, index, delta, line.from, line.to)
    const [from, to] = [points[0]!, points.at(-1)!]
    // The drag goes by the middle between the cards; the line may step over beside it.
    const aside = { x: labelAt.x - (from.x + to.x) / 2, y: labelAt.y - (from.y + to.y) / 2 }
    const sum = { x: delta.x + aside.x, y: delta.y + aside.y }
    return dragStraight(from, to, exitAxis, sum, line.from, line.to)
  })
  const onPointerDown = useThresholdDrag({
    ...drag,
    onStart: ({ clientX, clientY }) => {
      pressed.current = { way, at: toFlowPosition({ x: clientX, y: clientY }) }
    },
  })
  return (
    <div
      className="bk-edge-pill nodrag nopan"
      data-axis={pill.axis}
      data-hidden={!pill.isShown || undefined}
      style={{ left: pill.at.x, top: pill.at.y, '--bk-turn': `${pill.angle}deg` } as CSSProperties}
      onPointerDown={onPointerDown}
      onContextMenu={opens((screen) => openEdgeMenu(line.id, screen))}
    >
      <span />
    </div>
  )
}

interface BendHandleProps extends LineOfHandle {
  readonly bends: readonly Point[]
  readonly at: Point
  readonly index: number
}

function BendHandle({ bends, at, index, ...line }: BendHandleProps) {
  const { toFlowPosition, openWaypointMenu } = useRouteEditing()
  const drag = useBendDrag(line, ({ clientX, clientY }) =>
    moveWaypoint(bends, index, toFlowPosition({ x: clientX, y: clientY })),
  )
  return (
    <div
      className="bk-bend nodrag nopan"
      style={{ left: at.x, top: at.y }}
      onPointerDown={useThresholdDrag(drag)}
      onContextMenu={opens((screen) => openWaypointMenu(line.id, index, screen))}
    >
      <span />
    </div>
  )
}

function opens(menu: (screen: Point) => void) {
  return (event: MouseEvent) => {
    event.preventDefault()
    event.stopPropagation()
    menu({ x: event.clientX, y: event.clientY })
  }
}
