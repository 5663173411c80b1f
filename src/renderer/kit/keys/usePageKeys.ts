import { useEffect, useEffectEvent } from 'react'

/** Who hears a key before whom. A page that closes by it comes last, after all that stands on it. */
type Turn = 'beforeControls' | 'afterControls' | 'last'

/** Hears the keys that are pressed anywhere on the page, while `isOn`. */
export function usePageKeys(turn: Turn, hear: (press: KeyboardEvent) => void, isOn = true): void {
  const hearNow = useEffectEvent(hear)
  useEffect(() => {
    if (!isOn) return undefined
    const page: EventTarget = turn === 'afterControls' ? document : window
    const isFirst = turn === 'beforeControls'
    const listener = (press: Event) => hearNow(press as KeyboardEvent)
    page.addEventListener('keydown', listener, isFirst)
    return () => page.removeEventListener('keydown', listener, isFirst)
  }, [turn, isOn])
}
