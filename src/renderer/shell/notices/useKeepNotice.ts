import { useCallback, useRef } from 'react'

import type { Translate } from '#shared/words/interpolate.ts'

import { useLatest } from '../places/useLatest.ts'
import { refusalReason } from './refusalReason.ts'
import type { Notify, ToastAction } from './useToasts.ts'

/** Says that work was not kept: the source's own sentence for it, then the reason. */
export function notKeptSentence(s: Translate, keepFailedKey = 'shell.notKept', cause?: unknown): string {
  const reason = refusalReason(cause, s)
  return reason === undefined ? s(keepFailedKey) : `${s(keepFailedKey)} ${reason}`
}

/** Whether a write landed; "letGo" when the person gave up what had not. */
export type ReportKept = (landed: boolean | 'letGo', cause?: unknown) => void

interface KeepNotice {
  readonly notify: Notify
  readonly s: Translate
  /** The words for a write that failed; nothing where the source has none to say. */
  readonly notKept: (cause?: unknown) => string | undefined
  readonly seeYourWork?: ToastAction
}

/** Tells once that work is not being kept, however many writes fail, and once that it is again. */
export function useKeepNotice(deps: KeepNotice): ReportKept {
  const latest = useLatest(deps)
  const isFailing = useRef(false)

  return useCallback(
    (landed, cause) => {
      const { notify, s, notKept, seeYourWork } = latest.current
      if (landed !== false) {
        if (landed === true && isFailing.current) notify(s('shell.keptAgain'), 'success')
        isFailing.current = false
        return
      }
      const said = isFailing.current ? undefined : notKept(cause)
      if (!said) return
      isFailing.current = true
      notify(said, 'error', seeYourWork)
    },
    [latest],
  )
}
