import { type RefObject, useCallback, useInsertionEffect, useMemo, useRef } from 'react'

import { refusalOf } from '#renderer/model/repositories/refusalTags.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { translator } from '#shared/words/translate.ts'

import { type ProblemOffer, problemOffer } from '../notices/problemOffer.ts'
import { useGlobalErrors } from '../notices/useGlobalErrors.ts'
import { notKeptSentence, type ReportKept, useKeepNotice } from '../notices/useKeepNotice.ts'
import { type Toasts, useToasts } from '../notices/useToasts.ts'
import { useLatest } from '../places/useLatest.ts'
import type { PreferencesStore } from '../preferences/preferences.ts'
import { type ShellPreferences, useShellPreferences } from '../preferences/useShellPreferences.ts'
import type { Diagnostics } from '../sources/shell.ts'
import type { ProblemAction } from '../sources/sourceProvider.ts'
import { useAccentShades } from './useAccentShades.ts'

interface ServicesGiven {
  readonly preferences: PreferencesStore
  readonly initialPreferences: unknown
  readonly browserLanguages?: readonly string[] | string | undefined
  /** The source's own sentence for work that it did not keep. */
  readonly keepFailure?: ((cause?: unknown) => string | undefined) | undefined
  readonly keepFailedKey?: string | undefined
  readonly diagnostics: Pick<Diagnostics, 'report'>
  readonly accent?: string | undefined
  readonly problemAction?: ProblemAction | undefined
  readonly screen: () => unknown
}

/** Reports a failure of the shell's own work, and tells the person of it where a text key is given. */
export type Failed = (where: string, cause: unknown, key?: string) => void

export interface ShellServices {
  readonly toasts: Toasts
  readonly prefs: ShellPreferences
  readonly s: Translate
  readonly reportKept: ReportKept
  readonly failed: Failed
  /** For callbacks that outlive a drawing. */
  readonly failedRef: Readonly<RefObject<Failed>>
  readonly problem?: ProblemOffer
  /** Filled by the root of the app: opens the panel of the person's work. */
  readonly openWork: RefObject<() => void>
}

/** What every screen gets of the shell before anything is drawn. */
export function useShellServices(given: ServicesGiven): ShellServices {
  const { diagnostics, problemAction, screen } = given
  const toasts = useToasts()
  const { notify } = toasts
  const openWork = useRef(() => {})
  const accent = useAccentShades(given.accent, diagnostics)

  const choiceNotKept = useRef<(cause: unknown) => void>(() => {})
  const prefs = useShellPreferences({
    store: given.preferences,
    initial: given.initialPreferences,
    browserLanguages: given.browserLanguages,
    onWriteFailed: (cause) => choiceNotKept.current(cause),
    accent,
  })
  const s = translator(prefs.language)
  const problem = useMemo(() => problemOffer(problemAction, s, screen), [problemAction, s, screen])
  useGlobalErrors({ diagnostics, notify, s, problem })

  const notKept = (cause?: unknown) =>
    given.keepFailure ? given.keepFailure(cause) : notKeptSentence(s, given.keepFailedKey, cause)
  const seeYourWork = { label: s('work.seeYourWork'), onClick: () => openWork.current() }
  const reportKept = useKeepNotice({ notify, s, notKept, seeYourWork })
  useInsertionEffect(() => {
    // A choice goes with the next one: it is no part of the work that is shown as refused.
    choiceNotKept.current = (cause) => notify(notKeptSentence(s, undefined, cause), 'error')
  }, [notify, s])

  const tell: Failed = (where, cause, key) => {
    diagnostics.report({ level: 'error', where, message: key ?? 'rejected', cause })
    if (key === undefined) return
    const said = refusalOf(cause) === undefined ? undefined : notKept(cause)
    if (said) notify(said, 'error', seeYourWork)
    else notify(s(key), 'error', problem?.({ where, key, cause }))
  }
  const latestTell = useLatest(tell)
  const failed = useCallback<Failed>((...failure) => latestTell.current(...failure), [latestTell])
  const failedRef = useLatest(failed)

  return { toasts, prefs, s, reportKept, failed, failedRef, ...(problem && { problem }), openWork }
}
