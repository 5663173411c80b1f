import {
  type DiagnosticsEntry,
  type DiagnosticsReport,
  formatDiagnostic,
  pushBounded,
  RING_SIZE,
} from './diagnosticLines.ts'

/** The desktop host copies console lines that begin so into its log. */
const LOG_PREFIX = '[tolmar]'

/** Where every part of a page reports trouble; one serves the whole page. */
export class ConsoleDiagnostics {
  readonly id = 'console'
  readonly #limit: number
  readonly #now: () => string
  #entries: readonly DiagnosticsEntry[] = []

  constructor(limit = RING_SIZE, now = () => new Date().toISOString()) {
    this.#limit = limit
    this.#now = now
  }

  report(report: DiagnosticsReport): void {
    const entry = { ...report, at: this.#now() }
    this.#entries = pushBounded(this.#entries, entry, this.#limit)
    try {
      console[report.level](`${LOG_PREFIX} ${formatDiagnostic(entry)}`, report.cause ?? '')
    } catch {
      // There is nowhere left to tell it.
    }
  }

  /** Oldest first. */
  recent(): readonly DiagnosticsEntry[] {
    return [...this.#entries]
  }
}
