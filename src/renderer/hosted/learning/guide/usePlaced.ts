import { useState } from 'react'

import type { Point, Rect, Size } from '#renderer/geometry/rectangles.ts'

import { cardPlace, restingPlace } from './cardPlace.ts'
import { keepOffset, keptOnScreen, readOffset } from './keptOffset.ts'
import { type Layout, layoutNow } from './layoutNow.ts'
import { useLooked } from './useLooked.ts'

const TAG_GUESS: Size = { width: 80, height: 20 }
const CARD_GUESS: Size = { width: 340, height: 240 }

/** Where card and tag stand: beside the control, or in the corner while there is none to stand beside. */
export function usePlaced(step: string, control: Rect | undefined, isAtHome: boolean) {
  const layout = useLooked(layoutNow)
  const [moved, setMoved] = useState(() => readOffset(step))
  const [tag, setTag] = useState(TAG_GUESS)
  // Once the control was pressed and is gone, the card stays under the pointer.
  const [last, setLast] = useState(control)
  if (control && control !== last) setLast(control)

  const { view, card } = layout
  const placed = last && card && cardPlace(last, { ...layout, card, tag })
  const follows = moved || isAtHome ? undefined : placed
  // The word stands by itself while the card is elsewhere, but not past the edge of the window.
  const right = control && { x: control.x + control.width + 8, y: control.y - 4 }
  const isCutOff = right !== undefined && right.x + tag.width > view.width
  const tagAt = follows || isCutOff ? placed?.tag : right
  const offset = moved ? keptOnScreen(moved, card ?? CARD_GUESS, view) : offsetTo(follows?.card, card)
  return {
    offset,
    isBeside: follows?.isBeside === true,
    card: card && { x: card.home.x + offset.x, y: card.home.y + offset.y },
    tag: tagAt && { left: tagAt.x, top: tagAt.y },
    measureTag(element: HTMLElement | null) {
      const { offsetWidth: width = 0, offsetHeight: height = 0 } = element ?? {}
      if (width > 0 && (width !== tag.width || height !== tag.height)) setTag({ width, height })
    },
    move(next: Point) {
      const kept = keptOnScreen(next, card ?? CARD_GUESS, view)
      setMoved(kept)
      keepOffset(step, kept)
    },
  }
}

/** How far a card that the person cannot move gives way to the panels in its corner. */
export function useResting(): Point {
  const layout = useLooked(layoutNow)
  const { card } = layout
  return offsetTo(card && restingPlace(card.home, { ...layout, card }), card)
}

function offsetTo(at: Point | undefined, card: Layout['card']): Point {
  return at && card
    ? { x: Math.round(at.x - card.home.x), y: Math.round(at.y - card.home.y) }
    : { x: 0, y: 0 }
}
