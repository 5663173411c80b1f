import { useEffectEvent, useLayoutEffect, useRef } from 'react'

import { watchSize } from '#renderer/kit/tabs/watchSize.ts'

import { useChartDrawing, useChartStand } from '../chartDrawing.ts'

/** Measures the drawn chart before it is seen, whenever a box on it may have moved, or other lines are asked for. */
export function useRemeasure(
  stage: HTMLElement | null,
  measure: (stage: HTMLElement) => void,
  lines?: readonly unknown[],
): void {
  const drawing = useChartDrawing()
  const stand = useChartStand()
  const measuredAt = useRef('')
  const measureNow = useEffectEvent((drawn: HTMLElement) => {
    measuredAt.current = sizeOf(drawn)
    measure(drawn)
  })
  useLayoutEffect(() => {
    if (stage) measureNow(stage)
  }, [stage, drawing, stand, lines])
  useLayoutEffect(() => {
    if (!stage) return undefined
    // The size also changes by what was just drawn, and measured.
    return watchSize([stage], () => {
      if (sizeOf(stage) !== measuredAt.current) measureNow(stage)
    })
  }, [stage])
}

const sizeOf = ({ offsetWidth, offsetHeight }: HTMLElement) => `${offsetWidth} ${offsetHeight}`
