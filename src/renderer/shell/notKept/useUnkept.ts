import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { useShell } from '../sources/useShell.ts'

/** Answers the text key that says why the open source cannot keep a part of a record, if it cannot. */
export type CannotKeep = (part: string) => string | undefined

export function useUnkept(part: string): string | undefined {
  return useShell().cannotKeep?.(part)
}

/** The same answer as agents read it. */
export function saidInEnglish(cannotKeep: CannotKeep | undefined): CannotKeep {
  return (part) => {
    const key = cannotKeep?.(part)
    return key === undefined ? undefined : DEFAULT_TRANSLATE(key)
  }
}
