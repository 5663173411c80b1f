import type { Cause } from './cause.ts'

/** A merged cause stays as history: it explains nothing any more. */
export function isCauseMerged({ history = [] }: Cause): boolean {
  return history.some(({ kind }) => kind === 'merged')
}
