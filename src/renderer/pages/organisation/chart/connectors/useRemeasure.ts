import { useEffectEvent, useLayoutEffect } from 'react'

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
  const measureNow = useEffectEvent(measure)
  useLayoutEffect(() => {
    if (stage) measureNow(stage)
  }, [stage, drawing, stand, lines])
  useLayoutEffect(() => (stage ? watchSize([stage], () => measureNow(stage)) : undefined), [stage])
}
