import { reasonOf } from '#shared/words/reasonOf.ts'
import { ShellError } from '#shared/words/shellError.ts'

const IN_PART = 'shell.workingFileLandedInPart'

/** Work came in before something went wrong: to say that nothing landed would be wrong. */
export function landedInPart(cause: unknown): ShellError {
  return new ShellError(IN_PART, { reason: reasonOf(cause) }, { cause })
}

export function isInPart(cause: unknown): cause is ShellError {
  return cause instanceof ShellError && cause.key === IN_PART
}
