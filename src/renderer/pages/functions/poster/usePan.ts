import { type PointerEvent, type RefObject, useEffect, useRef } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { chordHeld } from '#renderer/kit/keys/keyClaims.ts'

import type { PosterCamera } from './camera/usePosterCamera.ts'

/** A pointer that moves less, in pixels of the screen, only presses. */
export const MOVED_PX = 4

interface Drag {
  readonly last: Point
  readonly moved: boolean
}

/** Moves the poster by the wheel, and by dragging it. A shorter pull is still a click. */
export function usePan(pane: RefObject<HTMLElement | null>, { panBy }: Pick<PosterCamera, 'panBy'>) {
  const drag = useRef<Drag>(undefined)
  useEffect(() => {
    const element = pane.current!
    const turn = (event: WheelEvent) => {
      if (chordHeld(event)) return
      event.preventDefault()
      panBy(-event.deltaX, -event.deltaY)
    }
    element.addEventListener('wheel', turn, { passive: false })
    return () => element.removeEventListener('wheel', turn)
  }, [pane, panBy])

  const end = ({ currentTarget }: PointerEvent<HTMLElement>) => {
    const moved = drag.current?.moved ?? false
    drag.current = undefined
    currentTarget.removeAttribute('data-panning')
    return moved
  }
  return {
    press({ clientX: x, clientY: y }: PointerEvent) {
      drag.current = { last: { x, y }, moved: false }
    },
    move({ clientX: x, clientY: y, currentTarget, pointerId }: PointerEvent<HTMLElement>) {
      if (!drag.current) return
      const { last, moved } = drag.current
      const [dx, dy] = [x - last.x, y - last.y]
      if (!moved) {
        if (Math.hypot(dx, dy) < MOVED_PX) return
        currentTarget.setPointerCapture(pointerId)
        currentTarget.setAttribute('data-panning', '')
      }
      drag.current = { last: { x, y }, moved: true }
      panBy(dx, dy)
    },
    /** Answers whether the poster was moved. */
    end,
  }
}
