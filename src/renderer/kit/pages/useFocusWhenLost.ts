import { type RefObject, useEffect, useRef } from 'react'

/**
 * For the heading of a screen. What had the focus may have gone with the screen before, or with what `shown` tells of.
 * Whoever listens then hears where they are, and tabs on from there.
 */
export function useFocusWhenLost(shown: string): RefObject<HTMLHeadingElement | null> {
  const heading = useRef<HTMLHeadingElement>(null)
  useEffect(() => {
    if (document.activeElement === document.body) heading.current?.focus({ preventScroll: true })
  }, [shown])
  return heading
}
