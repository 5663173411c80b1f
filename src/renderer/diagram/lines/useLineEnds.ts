import { type RefObject, useLayoutEffect, useRef } from 'react'

import { distanceBetween } from '#renderer/geometry/rectangles.ts'
import type { ArrowPlace } from '#renderer/kit/lines/Line.tsx'

import type { LineWay } from './linePath.ts'

/**
 * The canvas draws the grips by which an end is moved to another card beside the line, at the middle of a side of the
 * card. By these variables they stand where the line ends. Nobody takes a grip while a card of the line is dragged, so
 * that they follow when it is let go.
 */
export function useLineEnds({ start, end }: LineWay, isOnTheWay: boolean) {
  const root = useRef<SVGGElement>(null)
  const apart = distanceBetween(start, end)
  usePlace(root, 'from', start, isOnTheWay)
  usePlace(root, 'to', end, isOnTheWay)
  useLayoutEffect(() => {
    if (!isOnTheWay) root.current?.parentElement?.style.setProperty('--bk-apart', `${apart}px`)
  }, [root, apart, isOnTheWay])
  return root
}

function usePlace(
  root: RefObject<SVGGElement | null>,
  name: 'from' | 'to',
  { x, y, angle }: ArrowPlace,
  isOnTheWay: boolean,
) {
  useLayoutEffect(() => {
    if (isOnTheWay) return
    const style = root.current?.parentElement?.style
    const outwards = ((angle + 180) * Math.PI) / 180
    style?.setProperty(`--bk-${name}-x`, `${x}px`)
    style?.setProperty(`--bk-${name}-y`, `${y}px`)
    style?.setProperty(`--bk-${name}-dx`, Math.cos(outwards).toFixed(3))
    style?.setProperty(`--bk-${name}-dy`, Math.sin(outwards).toFixed(3))
  }, [root, name, x, y, angle, isOnTheWay])
}
