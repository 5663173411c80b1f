import { startTransition, useEffect, useState } from 'react'

const SHORTEST_REST_MS = 100
const LONGEST_REST_MS = 1000

/** A text as it was when its writer last paused: reading all of a long one at each key would hold up the next. */
export function useRested(text: string): string {
  const [rested, setRested] = useState(text)
  useEffect(() => {
    const rest = Math.min(SHORTEST_REST_MS + text.length / 200, LONGEST_REST_MS)
    const timer = setTimeout(() => startTransition(() => setRested(text)), rest)
    return () => clearTimeout(timer)
  }, [text])
  return rested
}
