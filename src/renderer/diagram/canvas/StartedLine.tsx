import { useInternalNode, useReactFlow, ViewportPortal } from '@xyflow/react'
import { useEffect, useState } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'

/** A line that was started from the menu of a card, and follows the pointer until a card is pressed. */
export function StartedLine({ startedFrom }: { readonly startedFrom: string | undefined }) {
  return startedFrom === undefined ? null : <FollowingLine key={startedFrom} from={startedFrom} />
}

function FollowingLine({ from }: { readonly from: string }) {
  const card = useInternalNode(from)
  const { screenToFlowPosition } = useReactFlow()
  const [to, setTo] = useState<Point>()
  useEffect(() => {
    const follow = ({ clientX: x, clientY: y }: PointerEvent) =>
      setTo(screenToFlowPosition({ x, y }, { snapToGrid: false }))
    window.addEventListener('pointermove', follow)
    return () => window.removeEventListener('pointermove', follow)
  }, [screenToFlowPosition])
  if (!card || !to) return null

  const { x, y } = card.internals.positionAbsolute
  const start = { x: x + (card.measured.width ?? 0), y: y + (card.measured.height ?? 0) / 2 }
  return (
    <ViewportPortal>
      <svg className="bk-started" aria-hidden>
        <path d={`M ${start.x},${start.y} H ${to.x} V ${to.y}`} />
      </svg>
    </ViewportPortal>
  )
}
