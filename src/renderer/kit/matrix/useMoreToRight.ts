/*
 * Measures on mount, on scroll and when watchSize reports the area or its children.
 */
import { type RefObject, useEffect, useState } from 'react'

import { watchSize } from '../tabs/watchSize.ts'

/** Whether a grid goes on beyond the right edge of its scrolling area. */
export function useMoreToRight(scroller: RefObject<HTMLElement | null>): boolean {
  const [more, setMore] = useState(false)
  useEffect(() => {
    const area = scroller.current
    if (!area) return
    // Rounding up and one pixel of slack absorb fractions: 300.4 + 500 becomes 801, not below 801
    // - 1, so the end is reached.
    const measure = () => setMore(Math.ceil(area.scrollLeft + area.clientWidth) < area.scrollWidth - 1)
    area.addEventListener('scroll', measure, { passive: true })
    const unwatch = watchSize([area, ...area.children], measure)
    return () => {
      area.removeEventListener('scroll', measure)
      unwatch()
    }
  }, [scroller])
  return more
}
