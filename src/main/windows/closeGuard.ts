import type { UnsavedState } from '#bridge/channels/commands.ts'
import type { AppWindow } from '#desktop/runtime.ts'

import { unsavedQuestion } from './closeQuestions.ts'
import { askWhileHanging, type HangingHost } from './hangingPage.ts'
import { sendTo } from './sendCommand.ts'

/** How long a page may write before the person is asked whether to wait. */
export const SAVE_BEFORE_CLOSE_MS = 5000
/** How long a page with nothing to lose may take to close. */
export const PAGE_ANSWERS_MS = 5000
/** How long a page that holds its close may take to say why. */
export const PAGE_SAYS_MS = 1000

export interface CloseHost extends HangingHost {
  /** The quit that may be under way: a window held open calls it off, one that goes lets it go on. */
  readonly quit: {
    isUnderWay(): boolean
    goOn(): void
    callOff(): (() => void) | undefined
  }
}

/** What a page's reports and answers do to the close of its window. */
export interface CloseGuard {
  /** Whether closing would wait for the page or the person. */
  holdsWork(): boolean
  /** Its window is on its way out, and nobody is asked any more. */
  isGoing(): boolean
  reportUnsaved(holds: UnsavedState, refused: number): void
  keepWriting(): void
  leaveAnyway(): void
}

/** Closes a window only once its page has written what it can and the person has judged the rest. */
export function guardUnsavedWork(window: AppWindow, host: CloseHost): CloseGuard {
  const { log, say, quit } = host
  let holds: UnsavedState = 'clean'
  let refused = 0
  /** While a close is decided, further ones are swallowed; once it goes, each passes, whatever the page objects. */
  let stage: 'open' | 'deciding' | 'going' = 'open'
  let gone = false
  let heard: (() => void) | undefined
  let drafts: { readonly keep: () => void; readonly leave: () => void } | undefined
  /** A close let through because nothing would be lost. */
  let cleanClose: NodeJS.Timeout | undefined
  let waiting: AbortController | undefined

  window.on('close', (closing) => {
    if (stage === 'going') return
    if (stage === 'deciding') return closing.hold()
    forgetCleanClose()
    if (holds === 'clean') return letCleanClose()
    closing.hold()
    decide(Date.now())
  })
  window.on('objection', (objection) => {
    if (stage === 'going') return objection.override()
    if (cleanClose === undefined) return
    forgetCleanClose()
    hearWhy(Date.now())
  })
  askWhileHanging(window, host, {
    holdsWork,
    closeAnyway() {
      waiting?.abort()
      goAhead('destroy')
    },
  })
  window.on('page', pageEnded)
  window.on('crashed', pageEnded)
  window.on('closed', () => {
    gone = true
    waiting?.abort()
    forgetCleanClose()
  })

  return {
    holdsWork,
    isGoing: () => stage === 'going' || cleanClose !== undefined,
    reportUnsaved(next, count) {
      holds = next
      refused = count
      heard?.()
    },
    keepWriting: () => drafts?.keep(),
    leaveAnyway: () => drafts?.leave(),
  }

  function holdsWork() {
    return stage !== 'going' && holds !== 'clean'
  }

  /** What the next page holds is not known yet; a close that waited for this one has nothing to wait for. */
  function pageEnded() {
    holds = 'clean'
    refused = 0
    drafts = undefined
    if (stage !== 'deciding') return
    waiting?.abort()
    stay()
  }

  function letCleanClose() {
    cleanClose = setTimeout(() => {
      log('main', `closing: the page did not answer in ${PAGE_ANSWERS_MS} ms; closed without it`)
      window.destroy()
    }, PAGE_ANSWERS_MS)
  }

  function forgetCleanClose() {
    clearTimeout(cleanClose)
    cleanClose = undefined
  }

  /** The page objected though it had nothing to lose when it last reported: it may be about to say more. */
  function hearWhy(began: number) {
    stage = 'deciding'
    const wait = check(50, () => {
      if (holds === 'clean' && Date.now() - began <= PAGE_SAYS_MS) return
      wait.abort()
      if (holds === 'clean')
        log('main', `closing: the page held the close and said nothing in ${PAGE_SAYS_MS} ms; closed`)
      decide(began)
    })
  }

  function decide(began: number) {
    if (holds === 'write') writeFirst(began)
    else if (holds === 'draft') askPage(began)
    else if (holds === 'refused') askOverRefused(began)
    else goAhead('close')
  }

  function writeFirst(began: number) {
    stage = 'deciding'
    let asked = false
    log('main', 'closing: waiting for the page to write')
    sendTo(window, { type: 'save' })
    sendTo(window, { type: 'closing', saving: true })

    const wait = check(100, () => {
      if (holds !== 'write') {
        wait.abort()
        log('main', `closing: written in ${Date.now() - began} ms`)
        decide(began)
      } else if (!asked && Date.now() - began > SAVE_BEFORE_CLOSE_MS) {
        asked = true
        log('main', `closing: not written in ${Date.now() - began} ms; asked`)
        ask(wait, () => log('main', `closing: closed anyway after ${Date.now() - began} ms`))
      }
    })
  }

  function askOverRefused(began: number) {
    stage = 'deciding'
    log('main', `closing: ${refused} refused changes; asked`)
    const wait = check(100, () => {
      if (holds !== 'clean') return
      wait.abort()
      log('main', `closing: the refused changes were settled after ${Date.now() - began} ms`)
      goAhead('close')
    })
    ask(wait, () => log('main', `closing: ${refused} refused changes left`))
  }

  /** The page asks about its drafts, since only there can the person see them; the window stays meanwhile. */
  function askPage(began: number) {
    sendTo(window, { type: 'closing', saving: false })
    const quitAgain = quit.callOff()
    log('main', `closing: the page asks about a draft after ${Date.now() - began} ms`)
    stage = 'open'
    drafts = {
      keep() {
        drafts = undefined
        log('main', `closing: the draft was kept after ${Date.now() - began} ms`)
      },
      leave() {
        drafts = undefined
        log('main', `closing: the draft was left after ${Date.now() - began} ms`)
        stage = 'going'
        window.destroy()
        // It was called off for the question.
        quitAgain?.()
      },
    }
    window.focus()
    sendTo(window, { type: 'closeAsked' })
  }

  /** Asks the person while the page is still being watched; whatever ends the wait first withdraws the question. */
  function ask(wait: AbortController, closingAnyway: () => void) {
    window.focus()
    window.message(unsavedQuestion(say), wait.signal).then(
      (button) => {
        if (wait.signal.aborted) return
        wait.abort()
        if (button !== 0) return stay()
        closingAnyway()
        goAhead('destroy')
      },
      (error: unknown) => {
        if (wait.signal.aborted) return
        wait.abort()
        log('main', `closing: the question failed: ${String(error)}`)
        stay()
      },
    )
  }

  function goAhead(how: 'close' | 'destroy') {
    stage = 'going'
    if (gone) return
    // The quit closes every window itself, in its turn.
    if (how === 'destroy') window.destroy()
    else if (!quit.isUnderWay()) window.close()
    if (quit.isUnderWay()) quit.goOn()
  }

  function stay() {
    stage = 'open'
    sendTo(window, { type: 'closing', saving: false })
    quit.callOff()
  }

  /** Checks now and then, and whenever the page reports, until aborted. */
  function check(everyMs: number, look: () => void): AbortController {
    const wait = new AbortController()
    const timer = setInterval(look, everyMs)
    heard = look
    wait.signal.addEventListener('abort', () => {
      clearInterval(timer)
      heard = undefined
    })
    waiting = wait
    return wait
  }
}
