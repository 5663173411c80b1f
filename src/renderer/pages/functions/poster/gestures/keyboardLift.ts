/*
 * Lets a block or free item be moved or resized by keys, within the same limits as a pointer drag.
 * Calling it lifts the thing at once; arrows then change a working rectangle and draw it on the
 * node, Space records it and Escape puts the old one back. A false answer from a press means the
 * lift is over.
 */
import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'

import { ARROW_WAYS } from '../arrowWalk.ts'
import { cornerFor, drawAt, type HeldThing, leastSize, placeThing } from './blockDrag.ts'
import { MOVING, type ReadGround } from './posterGround.ts'
import { GRID } from './snapping.ts'

type KeyPress = Parameters<typeof claimKey>[0] & {
  readonly key: string
  readonly altKey: boolean
  readonly shiftKey: boolean
}

export interface Lift {
  readonly node: HTMLElement
  /** Answers whether it is still lifted. */
  press(press: KeyPress): boolean
  putBack(): void
}

/** A block or free item in the hand of somebody who moves it by keys. */
export function keyboardLift(ground: ReadGround, { id, node, rect }: HeldThing): Lift {
  let now = rect
  const { design, say, t } = ground()
  const name = design.nameOf(id)
  node.setAttribute(MOVING, '')
  say(t('sheet.poster.lifted', { name }))

  const letGo = () => {
    node.removeAttribute(MOVING)
    drawAt(node, rect)
  }
  const putBack = () => {
    letGo()
    say(t('sheet.poster.putBack', { name }))
  }
  const step = ({ x, y }: Point, { altKey, shiftKey }: KeyPress): Rect => {
    // Steps are added to the current place without aligning it: from x = 33 an arrow leads to 41,
    // or to 34 with Alt.
    const by = altKey ? 1 : GRID
    if (shiftKey) {
      const width = Math.max(leastSize(ground(), id, now.width).width, now.width + x * by)
      // Measured at the new width, as a narrower block may need more height.
      const least = leastSize(ground(), id, width).height
      return { ...now, width, height: Math.max(least, now.height + y * by) }
    }
    const corner = cornerFor(ground(), id)
    return { ...now, x: Math.max(corner.x, now.x + x * by), y: Math.max(corner.y, now.y + y * by) }
  }
  return {
    node,
    press(press) {
      if (press.key === 'Escape') {
        claimKey(press)
        putBack()
        return false
      }
      if (press.key === ' ') {
        claimKey(press)
        // The old rectangle is drawn back before placing, so a refusal leaves nothing behind; now
        // still holds the target.
        letGo()
        if (placeThing(ground(), id, now)) say(t('sheet.poster.dropped', { name, ...rounded(now) }))
        return false
      }
      const way = ARROW_WAYS[press.key]
      if (way) {
        claimKey(press)
        now = step(way, press)
        drawAt(node, now)
        // Must come after drawing, since the camera measures the node where it stands.
        ground().camera.follow(node)
        say(press.shiftKey ? t('sheet.poster.nowSized', rounded(now)) : t('sheet.poster.nowAt', rounded(now)))
      }
      return true
    },
    putBack,
  }
}

/**
 * For the spoken words; the working rectangle keeps its fractions.
 */
function rounded({ x, y, width, height }: Rect) {
  return { x: Math.round(x), y: Math.round(y), width: Math.round(width), height: Math.round(height) }
}
