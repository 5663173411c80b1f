import { useEffect, useState } from 'react'

import { afterFreeTime } from '#shared/afterFreeTime.ts'

/** By then words have been read out; those that are cut off sooner are said again. */
const HEARD_AFTER_MS = 1000

/**
 * Whether a live region says what was read out before it moved. One that moves into a dialog, or out of it, is drawn
 * anew: what was `heard` is kept outside.
 */
export function useHeardBefore<Said extends number | string>(
  said: Said | undefined,
  heard: Said | undefined,
  hear: (said: Said | undefined) => void,
): boolean {
  const [before, setBefore] = useState(heard)
  // What comes back after other words is news again.
  if (before !== undefined && before !== said) setBefore(undefined)
  const isHeard = before !== undefined && before === said
  useEffect(() => {
    if (isHeard) hear(said)
    const stop = afterFreeTime(HEARD_AFTER_MS, () => hear(said))
    return () => {
      stop()
      hear(undefined)
    }
  }, [said, hear, isHeard])
  return isHeard
}
