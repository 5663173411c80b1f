import { useEffect, useState } from 'react'

/** So long may work be under way before it is worth a look. */
const BUSY_ORDINARY_MS = 10_000

/** Whether the word only confirms what a person expects anyway. */
function statusCalm(tone: string, busyFor: number): boolean {
  return tone === 'saved' || (tone === 'busy' && busyFor < BUSY_ORDINARY_MS)
}

export function useStatusCalm(tone: string): boolean {
  const [longTone, setLongTone] = useState<string>()
  useEffect(() => {
    if (tone !== 'busy') return undefined
    const timer = setTimeout(() => setLongTone(tone), BUSY_ORDINARY_MS)
    return () => {
      clearTimeout(timer)
      setLongTone(undefined)
    }
  }, [tone])
  return statusCalm(tone, longTone === tone ? BUSY_ORDINARY_MS : 0)
}
