import { type RefObject, useLayoutEffect, useState } from 'react'

import { watchSize } from '#renderer/kit/tabs/watchSize.ts'

/** The width of an element in pixels; 0 until it is measured. */
export function useMeasuredWidth(element: RefObject<HTMLElement | null>): number {
  const [width, setWidth] = useState(0)
  useLayoutEffect(() => {
    const here = element.current
    if (!here) return undefined
    const measure = () => setWidth(here.getBoundingClientRect().width)
    measure()
    return watchSize([here], measure)
  }, [element])
  return width
}
