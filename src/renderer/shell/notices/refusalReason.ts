import { isRefused } from '#renderer/model/repositories/scopeWork.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { reasonOf } from '#shared/words/reasonOf.ts'
import { messageFor, ShellError } from '#shared/words/shellError.ts'

/** Thrown where the program itself is wrong: their words say nothing to a person. */
const FAULTS = [RangeError, ReferenceError, SyntaxError, TypeError]

/** Why a write was not kept, as a person can read it; nothing where there is no such reason. */
export function refusalReason(cause: unknown, s: Translate): string | undefined {
  if (cause === undefined || cause === null || FAULTS.some((fault) => cause instanceof fault))
    return undefined
  if (cause instanceof ShellError) return messageFor(cause, s)
  if (cause instanceof Object && isRefused(cause)) return s(cause.refused)
  const message = reasonOf(cause).trim()
  return message === '' ? undefined : s('shell.refusalSaid', { message })
}
