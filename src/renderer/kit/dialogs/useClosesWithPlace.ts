import { useEffect, useEffectEvent, useState } from 'react'

import { listeners } from '#shared/listeners.ts'

const left = listeners()

/** The place on the screen has changed, and words that would be lost were asked about. */
export const placeLeft = (): void => left.tell()

/** Closes what stands over a place as soon as that is left, whatever it would go on to do there. */
export function useClosesWithPlace(close: () => void): void {
  const [times, setTimes] = useState(0)
  const closeNow = useEffectEvent(close)
  useEffect(() => left.add(() => setTimes((before) => before + 1)), [])
  // What the leaving itself has answered is gone by now: closed, it would answer once more, with a no.
  useEffect(() => {
    if (times > 0) closeNow()
  }, [times])
}
