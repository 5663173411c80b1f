import { useEffect, useEffectEvent, useState } from 'react'

import { shakeHands } from '#renderer/hosted/connect/shakeHands.ts'

const EVERY_SECONDS = 5

/**
 * Loads the page again as soon as its server answers. Without asking first, the browser would put a page of its own
 * in place of this one, and nothing would try any more.
 */
export function useComingBack(server: string, reload: () => void) {
  const [retryIn, setRetryIn] = useState(EVERY_SECONDS)

  async function tryNow() {
    const answer = await shakeHands(server)
    if ('welcome' in answer || answer.refused !== 'unreachable') reload()
    else setRetryIn(EVERY_SECONDS)
  }
  const count = useEffectEvent(() => {
    setRetryIn(retryIn - 1)
    if (retryIn === 1) void tryNow()
  })
  useEffect(() => {
    if (retryIn === 0) return undefined
    const second = setTimeout(() => count(), 1000)
    return () => clearTimeout(second)
  }, [retryIn])
  return { retryIn, tryNow }
}
