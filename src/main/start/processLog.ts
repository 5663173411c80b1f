import { log } from '../log/hostLog.ts'

/** What nobody handled is written down, and the host goes on: the person's windows depend on it. */
export function logProcessFailures(): void {
  process.on('uncaughtException', (error) => log('main', `uncaughtException ${detailOf(error)}`))
  process.on('unhandledRejection', (reason) => log('main', `unhandledRejection ${detailOf(reason)}`))
  process.on('exit', (code) => log('main', `process exits with code ${code}`))
}

export function detailOf(failure: unknown): string {
  return failure instanceof Error ? (failure.stack ?? failure.message) : String(failure)
}
