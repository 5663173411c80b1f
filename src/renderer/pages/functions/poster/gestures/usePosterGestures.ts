import { type FocusEvent, type KeyboardEvent, type PointerEvent, useEffect, useRef } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { chordHeld, claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { ADD_MARK, RESIZE_MARK } from '../posterMarks.ts'
import type { PickKind, PosterDesign } from '../posterTypes.ts'
import { MOVED_PX } from '../usePan.ts'
import { blockDrag, blockResize, thingAround } from './blockDrag.ts'
import { keyboardLift, type Lift } from './keyboardLift.ts'
import type { PosterGesture, PosterGround, ReadGround } from './posterGround.ts'
import { rubberBand } from './rubberBand.ts'
import { tileDrag } from './tileDrop.ts'

const TYPED = 'textarea, input'
/** They act on their own press, and on Space. */
const OWN_PRESS = `[${ADD_MARK}], .unit-label`
const TILE = '.poster-tile'
const PICKS: ReadonlyMap<string, PickKind> = new Map([
  ['l', 'team'],
  ['a', 'application'],
])

interface Held {
  /** Absent once it was broken off, until the pointer is let go. */
  readonly gesture: PosterGesture | undefined
  readonly from: Point
  readonly pointerId: number
  readonly hasMoved: boolean
}

interface Given extends Omit<PosterGround, 'design' | 'stage'> {
  readonly design: PosterDesign | undefined
  readonly stage: { readonly current: HTMLElement | null }
}

/** Moves what stands on a poster, by pointer and by keys, while the poster is designed. */
export function usePosterGestures(given: Given) {
  const latest = useLatest(given)
  const held = useRef<Held>(undefined)
  const lift = useRef<Lift>(undefined)
  const isDesigned = given.design !== undefined

  const ground: ReadGround = () => {
    const { stage, design, ...rest } = latest.current
    return { ...rest, stage: stage.current!, design: design! }
  }
  const cancel = () => {
    if (!held.current?.gesture) return
    const { gesture, hasMoved } = held.current
    held.current = { ...held.current, gesture: undefined }
    if (hasMoved) gesture.cancel()
  }
  useEffect(() => {
    if (!isDesigned) return undefined
    // The keyboard may be anywhere while something is dragged.
    const hear = (press: globalThis.KeyboardEvent) => {
      if (press.key !== 'Escape' || !held.current?.gesture || !held.current.hasMoved) return
      claimKey(press)
      cancel()
    }
    window.addEventListener('keydown', hear, true)
    return () => {
      window.removeEventListener('keydown', hear, true)
      held.current = undefined
      lift.current = undefined
    }
  }, [isDesigned])

  return {
    /** Answers whether the press is taken, so that it does not move the whole poster. */
    press({ button, clientX, clientY, pointerId, shiftKey, target, currentTarget }: PointerEvent): boolean {
      held.current = undefined
      const pressed = target as Element
      if (!isDesigned || button !== 0) return false
      if (pressed.closest(`${TYPED}, [${ADD_MARK}]`)) return true
      const { x, y, zoom } = latest.current.camera.at()
      const pane = currentTarget.getBoundingClientRect()
      const start = { x: (clientX - pane.x - x) / zoom, y: (clientY - pane.y - y) / zoom }
      const gesture = gestureFor(pressed, ground, shiftKey ? start : undefined)
      if (!gesture) return false
      held.current = { gesture, from: { x: clientX, y: clientY }, pointerId, hasMoved: false }
      return true
    },
    move(event: PointerEvent): void {
      if (!held.current?.gesture) return
      const { gesture, from, pointerId, hasMoved } = held.current
      const by = { x: event.clientX - from.x, y: event.clientY - from.y }
      if (!hasMoved) {
        if (Math.hypot(by.x, by.y) < MOVED_PX) return
        event.currentTarget.setPointerCapture(pointerId)
        held.current = { ...held.current, hasMoved: true }
      }
      const { zoom } = latest.current.camera.at()
      gesture.move({ x: by.x / zoom, y: by.y / zoom }, event)
    },
    /** Answers whether something was dragged, even if it was put back. */
    end(): boolean {
      const { gesture, hasMoved = false } = held.current ?? {}
      held.current = undefined
      if (hasMoved) gesture?.finish()
      return hasMoved
    },
    cancel,
    /** Answers whether the key was meant for what is designed. */
    key(event: KeyboardEvent): boolean {
      const focused = event.target as Element
      if (!isDesigned || focused.matches(TYPED)) return false
      if (lift.current) {
        const before = lift.current
        lift.current = undefined
        if (before.press(event)) lift.current = before
        return true
      }
      const tile = focused.closest<HTMLElement>(TILE)
      const kind = chordHeld(event) ? undefined : PICKS.get(event.key.toLowerCase())
      if (tile && kind) {
        event.preventDefault()
        ground().design.pickAt(kind, tile)
        return true
      }
      if (event.key !== ' ' || tile || focused.closest(OWN_PRESS)) return false
      const thing = thingAround(focused, ground())
      if (!thing) return false
      event.preventDefault()
      lift.current = keyboardLift(ground, thing)
      return true
    },
    /** What is lifted goes back when the keyboard leaves it. */
    leave({ relatedTarget }: FocusEvent): void {
      const lifted = lift.current
      if (!lifted || lifted.node.contains(relatedTarget)) return
      lift.current = undefined
      lifted.putBack()
    },
  }
}

/** With Shift held, a press beside everything starts a box there. */
function gestureFor(
  pressed: Element,
  ground: ReadGround,
  boxFrom: Point | undefined,
): PosterGesture | undefined {
  const tile = pressed.closest<HTMLElement>(TILE)
  if (tile) return tileDrag(ground, tile)
  const thing = pressed.closest(OWN_PRESS) ? undefined : thingAround(pressed, ground())
  if (thing)
    return pressed.closest(`[${RESIZE_MARK}]`) ? blockResize(ground, thing) : blockDrag(ground, thing)
  return boxFrom && rubberBand(ground, boxFrom)
}
