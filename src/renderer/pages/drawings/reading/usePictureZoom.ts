import { useEffect, useState } from 'react'

import type { Size } from '#renderer/geometry/rectangles.ts'
import { FIT_GAP } from '#renderer/kit/zoom/frameInRoom.ts'
import { useCanvasZoom } from '#renderer/kit/zoom/useCanvasZoom.ts'
import { ZOOM_HOME } from '#renderer/kit/zoom/zoomSteps.ts'
import { steppedZoomTarget } from '#renderer/kit/zoom/zoomTarget.ts'

/** What the controls at the foot of the canvas take of it. */
const DOCK = 64

/** How large a picture is drawn: whole, until the person asks for another size. */
export function usePictureZoom(frame: Size | undefined) {
  const [canvas, setCanvas] = useState<HTMLElement | null>(null)
  const [asked, ask] = useState<number>()
  const room = useRoom(canvas)
  const fitted =
    frame && room && frame.width > 0 && frame.height > 0
      ? Math.min(ZOOM_HOME, room.width / frame.width, room.height / frame.height)
      : ZOOM_HOME
  const zoom = asked ?? fitted
  const target = steppedZoomTarget({ zoom: () => zoom, to: ask, fit: () => ask(undefined) })
  const attachZoom = useCanvasZoom(target)
  const [attach] = useState(() => (element: HTMLElement | null) => {
    setCanvas(element)
    attachZoom(element)
  })
  return { attach, zoom, go: target.go }
}

function useRoom(canvas: HTMLElement | null): Size | undefined {
  const [room, setRoom] = useState<Size>()
  useEffect(() => {
    if (!canvas) return
    const measured = new ResizeObserver(() =>
      setRoom({
        width: Math.max(canvas.clientWidth - 2 * FIT_GAP, 0),
        height: Math.max(canvas.clientHeight - FIT_GAP - DOCK, 0),
      }),
    )
    measured.observe(canvas)
    return () => measured.disconnect()
  }, [canvas])
  return room
}
