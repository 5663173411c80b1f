import { log } from '../log/hostLog.ts'

/** What nobody handled is written down, and the host goes on: the person's windows depend on it. */
export function logProcessFailures(): void {
  // The terminal may be closed while the windows stay; logging that would fail in its turn, without end.
  for (const stream of [process.stdout, process.stderr]) stream.on('error', () => {})
  process.on('uncaughtException', (error) => log('main', `uncaughtException ${detailOf(error)}`))
  process.on('unhandledRejection', (reason) => log('main', `unhandledRejection ${detailOf(reason)}`))
  process.on('exit', (code) => log('main', `process exits with code ${code}`))
}

export function detailOf(failure: unknown): string {
  return failure instanceof Error ? (failure.stack ?? failure.message) : String(failure)
}
