import { type RefObject, useEffect, useRef, useState } from 'react'

import { sectionDom } from './recordSections.ts'

/** The top part of what shows, in which a section counts as being read. */
const READING_BAND = '0px 0px -70% 0px'

/** The section being read. One that the person chose stays until they move on by themselves. */
export function useCurrentSection(scroller: RefObject<HTMLElement | null>, drawn: readonly string[]) {
  const [current, setCurrent] = useState<string>()
  const chosen = useRef(false)
  const last = drawn.at(-1)

  const ids = drawn.join('\0')
  useEffect(() => {
    const region = scroller.current
    if (!region || !('IntersectionObserver' in globalThis)) return
    const read = new Set<string>()
    const watch = new IntersectionObserver(
      (reports) => {
        // They tell only of sections that have come or gone.
        for (const { isIntersecting, target } of reports) {
          if (isIntersecting) read.add(target.id)
          else read.delete(target.id)
        }
        if (chosen.current) return
        if (scrolledToEnd(region)) return setCurrent(ids.split('\0').at(-1))
        const top = ids.split('\0').find((id) => read.has(sectionDom(id)))
        if (top) setCurrent(top)
      },
      { root: region, rootMargin: READING_BAND },
    )
    for (const id of ids.split('\0')) {
      const section = document.getElementById(sectionDom(id))
      if (section) watch.observe(section)
    }
    return () => watch.disconnect()
  }, [scroller, ids])

  const movesOn = () => void (chosen.current = false)
  return {
    current: current ?? drawn[0],
    choose(id: string) {
      chosen.current = true
      setCurrent(id)
    },
    watch: {
      onScroll: () => {
        const region = scroller.current
        if (region && !chosen.current && scrolledToEnd(region)) setCurrent(last)
      },
      onWheel: movesOn,
      onTouchMove: movesOn,
      onKeyDown: movesOn,
      onPointerDown: movesOn,
    },
  }
}

/** A record that fits its page is not scrolled to its end, or its last section would count as read. */
function scrolledToEnd({ scrollTop, clientHeight, scrollHeight }: HTMLElement): boolean {
  return scrollHeight > clientHeight + 1 && scrollTop + clientHeight >= scrollHeight - 1
}
