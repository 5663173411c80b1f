import type { Translate } from './interpolate.ts'
import { ShellError, messageFor } from './shellError.ts'

/** A short text for anything that was thrown. */
export function reasonOf(cause: unknown): string {
  if (
    typeof cause === 'object' &&
    cause !== null &&
    'message' in cause &&
    typeof cause.message === 'string'
  ) {
    return cause.message
  }
  return String(cause)
}

/** The same for a person: a failure that carries a text key is said in their language. */
export function reasonIn(cause: unknown, s: Translate): string {
  return cause instanceof ShellError ? messageFor(cause, s) : reasonOf(cause)
}
