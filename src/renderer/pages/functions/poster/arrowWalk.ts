import { type Point, type Rect, rectCenter } from '#renderer/geometry/rectangles.ts'

/** Where each arrow key points. */
export const ARROW_WAYS: Readonly<Record<string, Point>> = {
  ArrowLeft: { x: -1, y: 0 },
  ArrowRight: { x: 1, y: 0 },
  ArrowUp: { x: 0, y: -1 },
  ArrowDown: { x: 0, y: 1 },
}

/** What lies across the way counts for so much more than what lies along it. */
const ACROSS = 2.5
const AHEAD_PX = 1

/** What the arrow keys lead to: every press and every free item. */
const WALKED = 'button:enabled, [data-item-id]'

/** Where an arrow key leads from what has the focus. Other keys, and the edge of the poster, lead nowhere. */
export function nextByArrow(stage: HTMLElement, focused: Element, key: string): HTMLElement | undefined {
  const way = ARROW_WAYS[key]
  const from = focused.closest(WALKED)
  if (!way || !from) return undefined
  const others = [...stage.querySelectorAll<HTMLElement>(WALKED)].filter(
    (node) => node !== from && node.checkVisibility({ visibilityProperty: true }),
  )
  const next = nextThatWay(
    from.getBoundingClientRect(),
    others.map((node) => node.getBoundingClientRect()),
    way,
  )
  return next === undefined ? undefined : others[next]
}

/** The place in the list of what lies nearest in a direction. */
export function nextThatWay(from: Rect, others: readonly Rect[], way: Point): number | undefined {
  const start = rectCenter(from)
  let best: { readonly at: number; readonly score: number } | undefined
  others.forEach((other, at) => {
    const { x, y } = rectCenter(other)
    const [dx, dy] = [x - start.x, y - start.y]
    const along = dx * way.x + dy * way.y
    if (along <= AHEAD_PX) return
    const score = along + ACROSS * (Math.abs(dx * way.y) + Math.abs(dy * way.x))
    if (!best || score < best.score) best = { at, score }
  })
  return best?.at
}
