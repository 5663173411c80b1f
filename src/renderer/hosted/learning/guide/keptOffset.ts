import type { Point, Size } from '#renderer/geometry/rectangles.ts'
import { recordIn } from '#shared/files/jsonRecord.ts'

import { MARGIN } from './cardPlace.ts'

const keyOf = (step: string) => `tolmar.hosted.learn.offset:${step}`

/** How far the person has moved the card of a step, for as long as this tab is open. */
export function readOffset(step: string): Point | undefined {
  try {
    const { x, y } = recordIn(sessionStorage.getItem(keyOf(step)) ?? undefined) ?? {}
    return typeof x === 'number' && typeof y === 'number' ? { x, y } : undefined
  } catch {
    return undefined
  }
}

export function keepOffset(step: string, { x, y }: Point): void {
  try {
    sessionStorage.setItem(keyOf(step), JSON.stringify({ x, y }))
  } catch {
    // It comes back to where it belongs.
  }
}

/** The card cannot leave the window, also after that has become smaller. */
export function keptOnScreen({ x, y }: Point, card: Size, view: Size): Point {
  const kept = (at: number, size: number, room: number) =>
    Math.min(MARGIN, Math.max(at, 2 * MARGIN + size - room))
  return { x: kept(x, card.width, view.width), y: kept(y, card.height, view.height) }
}
