import type { Log } from '../log/hostLog.ts'

export interface QuitHost {
  /** Asks every window to close; one that holds unsaved work goes alone and first, so that the others stay with it. */
  readonly closeWindows: () => void
  /** Ends what still runs, when no window is left. */
  readonly end: () => Promise<void>
  /** On macOS an application stays without windows until it is asked to quit. */
  readonly staysWithoutWindows: boolean
  readonly log: Log
}

export interface Quit {
  ask(): void
  /** Asks to quit and to start again afterwards. */
  askRestart(): void
  /** Whether the quit that is under way was asked for as a restart. */
  isRestart(): boolean
  isUnderWay(): boolean
  /** Nothing can call it off any more. */
  isEnding(): boolean
  /** A window that had held the quit has gone, or is let go. */
  goOn(): void
  /** A window stays open, and the application with it. Answers how to ask for the same quit again, if there was one. */
  callOff(): (() => void) | undefined
  /** The last window has closed, or has gone with the engine that showed it. */
  emptied(how?: { readonly isEngineGone: boolean }): void
}

export function quitWith({ closeWindows, end, staysWithoutWindows, log }: QuitHost): Quit {
  let askedAt: number | undefined
  let restarts = false
  let ending = false

  return {
    ask,
    askRestart,
    isRestart: () => restarts,
    isUnderWay: () => askedAt !== undefined,
    isEnding: () => ending,
    goOn() {
      if (askedAt !== undefined && !ending) closeWindows()
    },
    callOff() {
      if (askedAt === undefined) return undefined
      const after = Date.now() - askedAt
      log('main', `quitting: called off after ${after} ms: a window stays open, or asks first`)
      askedAt = undefined
      const again = restarts ? askRestart : ask
      restarts = false
      return again
    },
    emptied({ isEngineGone } = { isEngineGone: false }) {
      const what = isEngineGone ? 'the engine ended by itself, with every window' : 'every window closed'
      log('main', `${what}${staysWithoutWindows ? '' : ', so the app quits'}`)
      if (staysWithoutWindows && askedAt === undefined) return
      if (isEngineGone) process.exitCode = 1
      void finish()
    },
  }

  function ask() {
    if (askedAt === undefined) {
      askedAt = Date.now()
      log('main', 'quitting: asked to quit')
    }
    closeWindows()
  }

  function askRestart() {
    restarts = true
    ask()
  }

  async function finish() {
    if (ending) return
    ending = true
    const after = askedAt === undefined ? '' : ` after ${Date.now() - askedAt} ms`
    log('main', `quitting: every window has closed${after}`)
    // A host without windows that did not end would take every later start for itself.
    await end().catch((cause: unknown) =>
      log('main', `quitting: something did not end well: ${String(cause)}`),
    )
    const code = process.exitCode ?? 0
    log('main', `quit with exit code ${code}`)
    process.exit()
  }
}
