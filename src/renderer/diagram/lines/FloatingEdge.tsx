import './boardLines.css'
import { type EdgeProps, type InternalNode, useInternalNode, useViewportStore } from '@xyflow/react'
import { type CSSProperties, memo, useId, useState } from 'react'

import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import { routeMeanwhile } from '#renderer/model/boards/followedRoutes.ts'
import { given } from '#shared/given.ts'

import { useRouteEditing } from '../canvas/routeEditingContext.ts'
import { useLineDimmed, useLineInFocus } from '../focus/useBoardFocus.ts'
import type { BoardEdge, BoardNode, LineData } from '../items/boardItems.ts'
import { HeadMarker } from './HeadMarker.tsx'
import { chipClearOfPills, pillsOn } from './labelPlaces.ts'
import { LineChip } from './LineChip.tsx'
import { LineHandles } from './LineHandles.tsx'
import { labelOn, lineWay } from './linePath.ts'
import { useChipSize } from './useChipSize.ts'
import { useLabelEditing } from './useLabelEditing.ts'
import { useLineEnds } from './useLineEnds.ts'
import { useLineHover } from './useLineHover.ts'

type FloatingEdgeProps = Pick<EdgeProps<BoardEdge>, 'id' | 'source' | 'target' | 'selected' | 'data'>

/** A line of a board, which runs between two cards wherever they are now. */
export const FloatingEdge = memo(function FloatingEdge({ source, target, data, ...line }: FloatingEdgeProps) {
  const [start, end] = [useInternalNode<BoardNode>(source), useInternalNode<BoardNode>(target)]
  const [from, to] = [rectOf(start), rectOf(end)]
  if (!from || !to || !data) return null
  const isOnTheWay = Boolean(start?.dragging || end?.dragging)
  const drawn = isOnTheWay ? meanwhile(data, from, to) : data
  return <DrawnLine {...line} data={drawn} from={from} to={to} isOnTheWay={isOnTheWay} />
})

function meanwhile(data: LineData, from: Rect, to: Rect): LineData {
  const { sourceSide, targetSide, routeSource: source, waypoints } = data
  const route = { relationId: '', source, waypoints, ...given({ sourceSide, targetSide }) }
  return { ...data, waypoints: routeMeanwhile(route, [from, to]).waypoints }
}

function rectOf(node: InternalNode<BoardNode> | undefined): Rect | undefined {
  if (!node) return undefined
  const { measured, internals, width = 0, height = 0 } = node
  return {
    ...internals.positionAbsolute,
    width: measured.width ?? width,
    height: measured.height ?? height,
  }
}

/** What a drag has moved so far; nothing of it is stored yet. */
interface Dragged {
  readonly bends?: readonly Point[] | undefined
  readonly label?: Point | undefined
}

const AT_REST: Dragged = {}

interface DrawnLineProps extends Omit<FloatingEdgeProps, 'source' | 'target'> {
  readonly data: LineData
  readonly from: Rect
  readonly to: Rect
  /** One of its cards is being dragged. */
  readonly isOnTheWay: boolean
}

function DrawnLine({ id, selected = false, data, from, to, isOnTheWay }: DrawnLineProps) {
  const heads = useId()
  const editing = useRouteEditing()
  const inFocus = useLineInFocus(id)
  const dimmed = useLineDimmed(id)
  const [dragged, setDragged] = useState(AT_REST)
  const { hovered, hover } = useLineHover()
  const label = useLabelEditing(id, data.label)
  const { ref: chipRef, size } = useChipSize(selected)

  const isEditable = selected && !editing.readOnly && !editing.manyLines
  const scale = useViewportStore(({ transform }) => (isEditable ? 1 / transform[2] : 1))
  const drawn: LineData = dragged.bends ? { ...data, waypoints: dragged.bends, routeSource: 'manual' } : data
  const way = lineWay(drawn, from, to)
  const root = useLineEnds(way, isOnTheWay)

  const labelAt = dragged.label ?? labelOn(data, way)
  const chip = { at: labelAt, size }
  const pills = isEditable ? pillsOn(way, chip, [from, to], scale) : []
  const chipAt =
    isEditable && !dragged.label ? chipClearOfPills(chip, way, pills, [from, to], scale) : labelAt
  const isUp = hovered || selected || label.isOpen || (inFocus && editing.showLabels)
  const isWanted = Boolean(data.label || data.protocol) || label.isOpen || isEditable

  return (
    <>
      <g
        ref={root}
        className="kit-line bk-line"
        data-on-the-way={isOnTheWay || undefined}
        data-state={selected ? 'picked' : inFocus ? 'focus' : 'rest'}
        data-pattern={data.lineStyle ?? (data.unlanded ? 'dashed' : 'solid')}
        style={data.color === undefined ? undefined : ({ '--bk-line-colour': data.color } as CSSProperties)}
        {...hover}
      >
        <path className="react-flow__edge-interaction kit-line__hit" d={way.d} />
        {data.arrowAtSource && <HeadMarker id={`${heads}-start`} angle={way.start.angle} />}
        {data.arrowAtTarget && <HeadMarker id={`${heads}-end`} angle={way.end.angle} />}
        <path
          className="react-flow__edge-path kit-line__path"
          d={way.d}
          markerStart={data.arrowAtSource ? `url(#${heads}-start)` : undefined}
          markerEnd={data.arrowAtTarget ? `url(#${heads}-end)` : undefined}
        />
      </g>
      {isWanted && (editing.showLabels || isUp) && (
        <LineChip
          ref={chipRef}
          id={id}
          data={data}
          at={chipAt}
          picked={selected}
          dimmed={dimmed}
          inFocus={inFocus}
          raised={isUp}
          label={label}
          hover={hover}
          onDrag={(at) => setDragged(at ? { label: at } : AT_REST)}
        />
      )}
      {isEditable && (
        <LineHandles
          id={id}
          way={way}
          sides={data}
          bends={drawn.waypoints}
          pills={pills}
          from={from}
          to={to}
          onDrag={(bends) => setDragged(bends ? { bends } : AT_REST)}
        />
      )}
    </>
  )
}
