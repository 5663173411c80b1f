import type { DiagnosticsReport } from './diagnosticLines.ts'
import { STALE_SCRIPTS_EVENT, pageEntry, scriptIsGone, scriptNamedBy } from './missingScript.ts'

export interface StaleScripts {
  readonly diagnostics: { report(report: DiagnosticsReport): void }
  reload(): void
  /** Whether a reload would lose nothing. */
  mayReload(): boolean
  readonly target?: EventTarget
  /** Lives as long as the tab, so that it outlives the reload. */
  readonly tab?: () => Pick<Storage, 'getItem' | 'setItem'>
  readonly now?: () => number
  readonly isOnline?: () => boolean
  readonly isGone?: (address: string) => Promise<boolean>
  readonly entry?: () => string | undefined
}

const RELOADED_KEY = 'tolmar.reloadedForScripts'
const RELOADED_WINDOW_MS = 30_000

/**
 * After an update the server no longer has the scripts of a page that is still open. Such a page loads
 * itself again: once, and never over work that would be lost.
 */
export function reloadOnStaleScripts({
  diagnostics,
  reload,
  mayReload,
  target = globalThis,
  tab = () => sessionStorage,
  now = Date.now,
  isOnline = () => navigator.onLine,
  isGone = scriptIsGone,
  entry = pageEntry,
}: StaleScripts): () => void {
  const listener = (event: Event) => void reloadFor(event)
  target.addEventListener(STALE_SCRIPTS_EVENT, listener)
  return () => target.removeEventListener(STALE_SCRIPTS_EVENT, listener)

  async function reloadFor(event: Event): Promise<void> {
    if (isKeptHere()) return
    const address = scriptNamedBy(event) ?? entry()
    if (address === undefined) {
      return report('warn', 'a script this page needs would not load, and nothing says which')
    }
    if (!(await isGone(address).catch(() => false))) {
      return report(
        'warn',
        'a script this page needs would not load; the server still has it or could not be reached, so not reloading',
      )
    }
    if (isKeptHere() || !isFirstReload()) return
    report('info', 'the page named scripts that are gone; loading it again')
    reload()
  }

  function isKeptHere(): boolean {
    if (!isOnline()) {
      report('warn', 'a script this page needs would not load while offline; not reloading')
      return true
    }
    if (mayReload()) return false
    report('warn', 'a script this page needs would not load; not reloading over work a reload would lose')
    return true
  }

  /** Notes this reload for the page that follows. Without the note an update that broke the page could loop. */
  function isFirstReload(): boolean {
    const last = lastReload()
    if (last === undefined || now() - last < RELOADED_WINDOW_MS) {
      report('error', 'a script this page needs would not load, and a reload did not bring it')
      return false
    }
    try {
      tab().setItem(RELOADED_KEY, String(now()))
      return true
    } catch (cause) {
      report('error', 'a script this page needs would not load', cause)
      return false
    }
  }

  /** Nothing where the tab has no storage. */
  function lastReload(): number | undefined {
    try {
      return Number(tab().getItem(RELOADED_KEY) ?? -Infinity)
    } catch {
      return undefined
    }
  }

  function report(level: DiagnosticsReport['level'], message: string, cause?: unknown): void {
    diagnostics.report({ level, where: 'scripts', message, ...(cause !== undefined && { cause }) })
  }
}
