/*
 * Ties one element to a zoom target. When React hands over the element, listeners are attached and
 * the canvas joins the `live` list; when the element goes, all of that is undone. Between the two,
 * each event asks for the latest target and options at the moment it is handled, so new props take
 * effect without attaching anything again.
 */
import { useInsertionEffect, useRef, useState } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'

import { chordHeld, keyClaimed } from '../keys/keyClaims.ts'
import { isEditableTarget } from '../keys/keyTargets.ts'
import { canvasForZoom, inUse, live, type ZoomCanvas, zoomKeysAreHosts } from './canvasInUse.ts'
import { holdOnScreen } from './holdOnScreen.ts'
import { modZoomKey, plainZoomKey } from './zoomKeys.ts'
import { wheelFactor, type ZoomTarget } from './zoomTarget.ts'

export interface CanvasZoomOptions {
  /** False leaves the wheel to somebody else. */
  readonly wheel?: boolean
  /** False leaves the keys without Cmd or Ctrl to somebody else. */
  readonly plainKeys?: boolean
}

interface Zoomed extends Required<CanvasZoomOptions> {
  readonly target: ZoomTarget
}

/** Zooms a canvas by wheel, pinch, keys and menus. Answers the reference for its element, always the same. */
export function useCanvasZoom(
  target: ZoomTarget,
  { wheel = true, plainKeys = true }: CanvasZoomOptions = {},
): (element: HTMLElement | null) => void {
  const latest = useRef<Zoomed>({ target, wheel, plainKeys })
  // Has no list of dependencies, so it runs at each commit. Written here and not while rendering,
  // the ref never holds the props of a render that React dropped.
  useInsertionEffect(() => {
    latest.current = { target, wheel, plainKeys }
  })
  // Kept in state so that the function stays the same. React calls a changed ref with null and
  // then with the element again, which would drop the pointer and all listeners at each draw.
  const [attach] = useState(() => {
    let detach: (() => void) | undefined
    return (element: HTMLElement | null) => {
      // Undoes the former element first, so a second one never leaves two sets of listeners. Null
      // only undoes.
      detach?.()
      detach = element ? zoomed(element, () => latest.current) : undefined
    }
  })
  return attach
}

/** How Safari tells a pinch. */
interface PinchEvent extends MouseEvent {
  readonly scale: number
}

function zoomed(element: HTMLElement, latest: () => Zoomed): () => void {
  const canvas: ZoomCanvas = { element, target: () => latest().target, pointer: undefined }
  // Measured anew for each event, since the canvas may have moved. With its left edge at 500, a
  // pointer at 510 gives 10.
  const placeOf = ({ clientX, clientY }: MouseEvent): Point => {
    const { left, top } = element.getBoundingClientRect()
    return { x: clientX - left, y: clientY - top }
  }
  const point = (event: PointerEvent) => {
    canvas.pointer = placeOf(event)
  }
  const forget = () => {
    canvas.pointer = undefined
  }
  const turn = (event: WheelEvent) => {
    // Without the held key the event passes untouched and the canvas scrolls. Chromium reports a
    // trackpad pinch as a wheel with Ctrl, so it takes this path too.
    if (!latest().wheel || !chordHeld(event)) return
    event.preventDefault()
    latest().target.by(wheelFactor(event), placeOf(event))
  }
  // A gesture counts its scale from its start, while `by` wants the step since the last event:
  // from 1.2 to 1.5 the factor is 1.5 / 1.2 = 1.25. `gesturestart` only sets the base.
  let pinched = 1
  const pinch = (event: Event) => {
    event.preventDefault()
    const { scale } = event as PinchEvent
    if (event.type === 'gesturechange') latest().target.by(scale / pinched, placeOf(event as PinchEvent))
    pinched = scale
  }
  const press = (event: KeyboardEvent) => {
    // Where the host has the keys they come back as commands, and hearing them here as well could
    // zoom twice for one press.
    const mod = zoomKeysAreHosts() ? undefined : modZoomKey(event)
    const how = mod ?? plainZoomKey(event)
    // Before it is looked up which canvas is seen: that is slow, and most keys are only typed.
    if (!how || keyClaimed(event)) return
    // A key with Cmd or Ctrl may also reach a canvas that is merely the only one seen. A plain key
    // needs the pointer or the focus there, and no field being typed in. `inUse` is asked first
    // because it spares the measuring in `canvasForZoom`.
    const isMeant = mod
      ? inUse(canvas) || canvasForZoom() === canvas
      : latest().plainKeys && !isEditableTarget(event.target) && inUse(canvas)
    if (!isMeant) return
    // Keeps the browser from zooming the whole page as well.
    event.preventDefault()
    latest().target.go(how, canvas.pointer)
  }

  // One signal takes off all listeners, the one on the document included, which would otherwise
  // outlive the element.
  const heard = new AbortController()
  const { signal } = heard
  element.addEventListener('pointermove', point, { signal })
  element.addEventListener('pointerenter', point, { signal })
  element.addEventListener('pointerleave', forget, { signal })
  element.addEventListener('wheel', turn, { signal, passive: false })
  element.addEventListener('gesturestart', pinch, { signal })
  element.addEventListener('gesturechange', pinch, { signal })
  // Before the page's own keys.
  document.addEventListener('keydown', press, { signal, capture: true })
  const letGo = holdOnScreen(element, canvas.target)
  live.add(canvas)
  return () => {
    live.delete(canvas)
    letGo()
    heard.abort()
  }
}
