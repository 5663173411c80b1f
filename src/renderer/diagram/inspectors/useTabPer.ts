import { useState } from 'react'

const FIRST = 'properties'

/** The tab that shows; each record begins with its properties. */
export function useTabPer(id: string): readonly [string, (tab: string) => void] {
  const [held, setHeld] = useState<{ readonly id: string; readonly tab: string }>()
  return [held?.id === id ? held.tab : FIRST, (tab) => setHeld({ id, tab })]
}
