import { useEffect } from 'react'

import type { Translate } from '#shared/words/interpolate.ts'

import { useLatest } from '../places/useLatest.ts'
import type { Diagnostics } from '../sources/shell.ts'
import type { ProblemOffer } from './problemOffer.ts'
import type { Notify } from './useToasts.ts'

const ERROR_TOAST_THROTTLE_MS = 10_000

interface GlobalErrors {
  readonly diagnostics: Pick<Diagnostics, 'report'>
  readonly notify: Notify
  readonly s: Translate
  readonly problem?: ProblemOffer | undefined
  readonly throttleMs?: number
  readonly now?: () => number
}

/** Reports every error that nothing caught, and tells the person of them now and then. */
export function useGlobalErrors(deps: GlobalErrors): void {
  const latest = useLatest(deps)

  useEffect(() => {
    let toldAt = Number.NEGATIVE_INFINITY
    const report = (message: string, cause: unknown) => {
      const { diagnostics, notify, s, problem, throttleMs = ERROR_TOAST_THROTTLE_MS } = latest.current
      diagnostics.report({ level: 'error', where: 'window', message, cause })

      const now = (latest.current.now ?? Date.now)()
      if (now - toldAt < throttleMs) return
      toldAt = now
      const key = 'shell.unexpectedError'
      notify(s(key), 'error', problem?.({ where: 'window', key, cause }))
    }
    const onError = ({ message, error }: ErrorEvent) => {
      if (!isBenignBrowserNotice(message)) report('uncaught error', (error as unknown) ?? message)
    }
    const onRejection = ({ reason }: PromiseRejectionEvent) => report('unhandled rejection', reason)

    window.addEventListener('error', onError)
    window.addEventListener('unhandledrejection', onRejection)
    return () => {
      window.removeEventListener('error', onError)
      window.removeEventListener('unhandledrejection', onRejection)
    }
  }, [latest])
}

/** The browser puts a measurement off to the next frame, and calls that an error. */
function isBenignBrowserNotice(message: string): boolean {
  return message.startsWith('ResizeObserver loop')
}
