import { useEffect, useRef, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { WriteRefusalStore } from '#renderer/model/refusedWrites/refusedWrites.ts'

import { useParts } from '../parts/useParts.ts'
import { useIsOpen } from '../places/useIsOpen.ts'

/** Whether a change has landed; of a change outside the open scope that is known later. */
export type Landing = boolean | Promise<boolean>

/**
 * Sends a form's change once, however often somebody presses, and goes on only when it has landed. Until then the form
 * stays, and so do the words typed in it.
 *
 * A write that the store refused is kept for another try besides. The form and that try make the same change, so
 * whichever lands first ends the other; a form that is closed before leaves its write to that try.
 */
export function useLanding() {
  const { t } = useStrings()
  const { refusals } = useParts()
  const [state, set] = useState<'failed' | 'working'>()
  const isOpen = useIsOpen()

  const waiting = useRef<{ readonly id: number; readonly landed: () => void }>(undefined)
  useEffect(
    () =>
      refusals.watchLanded((landings) => {
        const { current } = waiting
        if (!current || !landings.some(({ id }) => id === current.id)) return
        waiting.current = undefined
        set(undefined)
        current.landed()
      }),
    [refusals],
  )

  /**
   * `change` answers what it made, or whether it landed. `landed` is not told what was made where another try of the
   * refused write has made it.
   */
  function land<Made>(
    change: () => Made | Promise<Made>,
    landed: (made?: Exclude<Made, false | undefined>) => void,
  ) {
    if (state === 'working') return
    const underway = waiting.current && refusals.trying(waiting.current.id)
    if (underway) {
      // Where that lands, it ends the form.
      set('working')
      void underway.then((hasLanded) => hasLanded || set('failed'))
      return
    }
    const lastRefused = newestIn(refusals)
    const settle = (made: Made) => {
      const hasLanded = isMade(made)
      set(hasLanded ? undefined : 'failed')
      settleRefused(hasLanded)
      // An answer that comes late says nothing of a form that is closed by then.
      if (hasLanded && isOpen()) landed(made as Exclude<Made, false | undefined>)
    }
    const settleRefused = (hasLanded: boolean) => {
      const before = waiting.current?.id
      const refused = newestIn(refusals)
      if (hasLanded) waiting.current = undefined
      else if (refused > lastRefused) waiting.current = { id: refused, landed: () => landed() }
      if (before === undefined || before === waiting.current?.id) return
      if (hasLanded) refusals.landedAnew(before)
      else refusals.forget(before)
    }
    const landing = change()
    if (!(landing instanceof Promise)) return settle(landing)
    set('working')
    if (waiting.current) {
      // What waits for a sign-in is sent as soon as one is found, which the form's own write may do.
      const attempt = landing.then(isMade, () => false)
      refusals.makesAnew(waiting.current.id, attempt)
    }
    // Not caught after it: what fails once a change has landed says nothing against the change.
    landing.then(settle, (cause: unknown) => {
      set('failed')
      settleRefused(false)
      throw cause
    })
  }
  return {
    land,
    /** For a form that another answer was chosen in: the write is not to land any more. */
    letGo() {
      if (waiting.current) refusals.forget(waiting.current.id)
      waiting.current = undefined
    },
    working: state === 'working',
    /** For a form around which nothing else tells why. */
    error: state === 'failed' ? t('common.pick.notWritten') : undefined,
  }
}

const isMade = (made: unknown): boolean => made !== undefined && made !== false

/** What the session of the open scope could not write is no form's. */
function newestIn(refusals: WriteRefusalStore): number {
  return refusals.list().findLast(({ scope }) => scope === undefined)?.id ?? 0
}
