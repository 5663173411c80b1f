import { type PointerEvent as ReactPointerEvent, useEffect, useRef, useState } from 'react'

import { claimKey } from '../keys/keyClaims.ts'

/** How far the pointer is from where it was pressed, in pixels of the screen. */
export interface DragDelta {
  readonly dx: number
  readonly dy: number
}

export interface PointerDrag {
  readonly onStart?: ((event: ReactPointerEvent) => void) | undefined
  readonly onMove: (delta: DragDelta, event: PointerEvent) => void
  readonly onEnd?: ((event: PointerEvent) => void) | undefined
  /** Escape was pressed, or the pointer taken away. Nothing may stay of the drag. */
  readonly onCancel?: (() => void) | undefined
}

/** A drag of the primary button that begins on one element and is followed everywhere. */
export function usePointerDrag(drag: PointerDrag) {
  const latest = useRef(drag)
  useEffect(() => {
    latest.current = drag
  })
  const [dragging, setDragging] = useState(false)
  const detach = useRef<() => void>(undefined)
  useEffect(() => () => detach.current?.(), [])

  const onPointerDown = (event: ReactPointerEvent<Element>) => {
    if (event.button !== 0 || detach.current) return
    // The canvas would pan, or drag the card below.
    event.stopPropagation()
    event.preventDefault()

    const { currentTarget: element, pointerId, clientX, clientY } = event
    const heard = new AbortController()
    // The element keeps the pointer until it is let go: after Escape the click would else land on what lies below.
    const end = () => {
      heard.abort()
      detach.current = undefined
      setDragging(false)
    }
    const cancel = () => {
      end()
      latest.current.onCancel?.()
    }
    const on = { signal: heard.signal }
    element.addEventListener(
      'pointermove',
      (move) => {
        const { clientX: x, clientY: y } = move as PointerEvent
        latest.current.onMove({ dx: x - clientX, dy: y - clientY }, move as PointerEvent)
      },
      on,
    )
    element.addEventListener(
      'pointerup',
      (up) => {
        end()
        latest.current.onEnd?.(up as PointerEvent)
      },
      on,
    )
    element.addEventListener('pointercancel', cancel, on)
    window.addEventListener(
      'keydown',
      (key) => {
        if (key.key !== 'Escape') return
        claimKey(key)
        cancel()
      },
      { ...on, capture: true },
    )
    element.setPointerCapture?.(pointerId)
    detach.current = end
    setDragging(true)
    latest.current.onStart?.(event)
  }
  return { onPointerDown, dragging }
}
