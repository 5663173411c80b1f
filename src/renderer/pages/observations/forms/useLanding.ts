import { useEffect, useRef, useState } from 'react'

/** Whether a change has landed; from a scope below that is known later. */
export type Landing = boolean | Promise<boolean>

/** Sends a form's change once, however often somebody presses, and goes on only when it has landed. */
export function useLanding() {
  const [working, setWorking] = useState(false)
  const isOpen = useRef(true)
  useEffect(() => {
    isOpen.current = true
    return () => {
      isOpen.current = false
    }
  }, [])

  function land(change: () => Landing, landed: () => void) {
    if (working) return
    // An answer that comes late says nothing of a form that is closed by then.
    const settle = (hasLanded: boolean) => {
      if (hasLanded && isOpen.current) landed()
    }
    const landing = change()
    if (typeof landing === 'boolean') return settle(landing)
    setWorking(true)
    void landing.then(settle).finally(() => setWorking(false))
  }
  return { working, land }
}
