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

/** How browsers say that a part of the app, which loads on first use, has not come. */
const PART_NOT_LOADED = /dynamically imported module|importing a module script/i

/** The same for a person: a failure that carries a text key is said in their language. */
export function reasonIn(cause: unknown, s: Translate): string {
  if (cause instanceof ShellError) return messageFor(cause, s)
  const reason = reasonOf(cause)
  return PART_NOT_LOADED.test(reason) ? s('common.partNotLoaded') : reason
}
