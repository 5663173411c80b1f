import { useEffect, useState } from 'react'

import { today } from '#renderer/model/kinds/storedDays.ts'

import { useLatest } from '../places/useLatest.ts'

const MINUTE = 60_000

/** The day that it is, also in a page that stays open over midnight, or on a machine that slept meanwhile. */
export function useToday(now: () => string = today): string {
  const [day, setDay] = useState(now)
  const latest = useLatest(now)
  useEffect(() => {
    const look = () => setDay(latest.current())
    const timer = setInterval(look, MINUTE)
    // Timers of a page that nobody sees come late.
    window.addEventListener('focus', look)
    document.addEventListener('visibilitychange', look)
    return () => {
      clearInterval(timer)
      window.removeEventListener('focus', look)
      document.removeEventListener('visibilitychange', look)
    }
  }, [latest])
  return day
}
