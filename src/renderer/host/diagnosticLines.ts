/** The message is a plain lower-case sentence without a final stop; `where` names the area it comes from. */
export interface DiagnosticsReport {
  readonly level: 'info' | 'warn' | 'error'
  readonly where: string
  readonly message: string
  readonly cause?: unknown
}

export interface DiagnosticsEntry extends DiagnosticsReport {
  /** ISO time. */
  readonly at: string
}

export const RING_SIZE = 200

/** The text that a person copies to send what went wrong. */
export function formatDiagnostics(entries: readonly DiagnosticsEntry[]): string {
  return entries.length === 0 ? 'No diagnostics recorded.' : entries.map(formatDiagnostic).join('\n')
}

export function formatDiagnostic({ at, level, where, message, cause }: DiagnosticsEntry): string {
  const line = `${at} ${level.toUpperCase()} ${where}: ${message}`
  const reason = describeCause(cause)
  return reason === undefined ? line : `${line} — ${reason}`
}

export function describeCause(cause: unknown): string | undefined {
  if (cause === undefined) return undefined
  if (cause instanceof Error) return `${cause.name}: ${cause.message}`
  const message = cause instanceof Object ? Reflect.get(cause, 'message') : undefined
  const reason: unknown = typeof message === 'string' ? message : cause
  return String(reason)
}

/** The list with the entry at its end, without the oldest beyond the limit. */
export function pushBounded<Entry>(
  entries: readonly Entry[],
  entry: Entry,
  limit = RING_SIZE,
): readonly Entry[] {
  return [...entries, entry].slice(-limit)
}
