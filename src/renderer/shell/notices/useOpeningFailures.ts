import { useEffect, useRef } from 'react'

import type { Translate } from '#shared/words/interpolate.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'

import { useLatest } from '../places/useLatest.ts'
import type { Notify } from './useToasts.ts'

interface OpeningFailure {
  readonly failure: unknown
  readonly failureKey?: string | undefined
  readonly notify: Notify
  readonly s: Translate
}

/** Tells of a source that the start could not open, once for each failure. */
export function useOpeningFailures(deps: OpeningFailure): void {
  const { failure } = deps
  const latest = useLatest(deps)
  const told = useRef<unknown>(undefined)

  useEffect(() => {
    if (failure === undefined || told.current === failure) return
    told.current = failure
    const { failureKey = 'shell.sourceNotOpened', notify, s } = latest.current
    const said = isFault(failure)
      ? s('shell.sourceNotOpenedFault')
      : s(failureKey, { message: reasonIn(failure, s) })
    notify(said, 'error')
  }, [failure, latest])
}

/** An error of the program itself, whose message tells a person nothing. */
function isFault(cause: unknown): boolean {
  if (cause instanceof ReferenceError || cause instanceof RangeError) return true
  // Browsers tell of a connection that failed, and of a script that did not come, by the same kind of error.
  return cause instanceof TypeError && !/fetch|network|load failed|module/i.test(cause.message)
}
