import { type RefObject, useEffect } from 'react'

import { watchSize } from '../tabs/watchSize.ts'

/** Marks a scrolling area while its grid goes on beyond the right edge. */
export function useMarksMore(scroller: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const area = scroller.current
    if (!area) return
    // Marked by hand: scrolling draws no cell anew.
    const mark = () =>
      area.toggleAttribute('data-more', Math.ceil(area.scrollLeft + area.clientWidth) < area.scrollWidth - 1)
    area.addEventListener('scroll', mark, { passive: true })
    const unwatch = watchSize([area, ...area.children], mark)
    return () => {
      area.removeEventListener('scroll', mark)
      unwatch()
    }
  }, [scroller])
}
