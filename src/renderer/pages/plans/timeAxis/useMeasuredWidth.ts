import { type RefObject, useLayoutEffect, useState } from 'react'

import { watchSize } from '#renderer/kit/tabs/watchSize.ts'
import { usePrinting } from '#renderer/shell/preferences/usePrinting.ts'

/**
 * The width of an element in pixels; 0 until it is measured. Paper is laid out too late to be measured: there it is at
 * most the other width.
 */
export function useMeasuredWidth(element: RefObject<HTMLElement | null>, onPaper: number): number {
  const isPrinting = usePrinting()
  const [width, setWidth] = useState(0)
  useLayoutEffect(() => {
    const here = element.current
    if (!here) return undefined
    const measure = () => setWidth(here.getBoundingClientRect().width)
    measure()
    return watchSize([here], measure)
  }, [element])
  return isPrinting ? Math.min(width, onPaper) : width
}
