import type { Failed } from '../parts/useShellServices.ts'

/** Reports a write that failed as nobody foresaw, and answers as one that was refused. */
export const asRefused = (failed: Failed, where: string) => (cause: unknown) => {
  failed(where, cause)
  return { ok: false, reason: 'failed' } as const
}
