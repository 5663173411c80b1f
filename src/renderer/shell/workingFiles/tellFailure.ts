import { reasonOf } from '#shared/words/reasonOf.ts'
import { ShellError, messageFor } from '#shared/words/shellError.ts'

import type { Telling } from './workingFileSeams.ts'

/** Says a failure in its own words, or else under a heading that fits what was tried. */
export function tellFailure(cause: unknown, otherwise: string, { notify, s }: Telling): void {
  const words =
    cause instanceof ShellError ? messageFor(cause, s) : s(otherwise, { message: reasonOf(cause) })
  notify(words, 'error')
}
