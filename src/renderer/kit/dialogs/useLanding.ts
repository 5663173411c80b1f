import { useEffect, useRef, useState } from 'react'

import { useStrings } from '../language/useStrings.ts'

/** Whether a change has landed; of a change outside the open scope that is known later. */
export type Landing = boolean | Promise<boolean>

/**
 * Sends a form's change once, however often somebody presses, and goes on only when it has landed. Until then the form
 * stays, and so do the words typed in it.
 */
export function useLanding() {
  const { t } = useStrings()
  const [state, set] = useState<'failed' | 'working'>()
  const isOpen = useRef(true)
  useEffect(() => {
    isOpen.current = true
    return () => {
      isOpen.current = false
    }
  }, [])

  /** `change` answers what it made, or whether it landed. */
  function land<Made>(
    change: () => Made | Promise<Made>,
    landed: (made: Exclude<Made, false | undefined>) => void,
  ) {
    if (state === 'working') return
    const settle = (made: Made) => {
      const hasLanded = made !== undefined && made !== false
      set(hasLanded ? undefined : 'failed')
      // An answer that comes late says nothing of a form that is closed by then.
      if (hasLanded && isOpen.current) landed(made as Exclude<Made, false | undefined>)
    }
    const landing = change()
    if (!(landing instanceof Promise)) return settle(landing)
    set('working')
    // Not caught after it: what fails once a change has landed says nothing against the change.
    landing.then(settle, (cause: unknown) => {
      set('failed')
      throw cause
    })
  }
  return {
    land,
    working: state === 'working',
    /** For a form around which nothing else tells why. */
    error: state === 'failed' ? t('common.pick.notWritten') : undefined,
  }
}
