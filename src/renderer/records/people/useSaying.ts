import { useCallback, useMemo, useRef, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Refused } from '#renderer/model/repositories/repositories.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { reasonOf } from '#shared/words/reasonOf.ts'
import { messageFor, ShellError } from '#shared/words/shellError.ts'

interface Said {
  readonly text: string
  readonly tone: 'error' | 'success'
  /** The same words said twice are two messages. */
  readonly key: number
}

/** The line on which the screens of people say how a change to the register went. */
export interface Saying {
  readonly said: Said | undefined
  clear(): void
  say(text: string, tone: Said['tone']): void
  /** Answers what landed; nothing where the person was told why not. */
  run<Answer extends object>(
    work: Promise<Answer | Refused>,
    done: (answer: Answer) => string,
  ): Promise<Answer | undefined>
}

export function useSaying(): Saying {
  const { t } = useStrings()
  const failureText = useFailureText()
  const [said, setSaid] = useState<Said>()
  const lastKey = useRef(0)

  const clear = useCallback(() => setSaid(undefined), [])
  // In a turn of its own: the press that led to the message would close it at once.
  const say = useCallback<Saying['say']>(
    (text, tone) => void setTimeout(() => setSaid({ text, tone, key: (lastKey.current += 1) })),
    [],
  )
  const run = useCallback<Saying['run']>(
    async (work, done) => {
      try {
        const answer = await work
        if ('refused' in answer) {
          say(t(answer.refused), 'error')
          return undefined
        }
        say(done(answer), 'success')
        return answer
      } catch (cause) {
        say(failureText(cause), 'error')
        return undefined
      }
    },
    [say, t, failureText],
  )
  return useMemo(() => ({ said, clear, say, run }), [said, clear, say, run])
}

/** Answers why the register was not changed. What stands in the way of all work says more than a failed request. */
export function useFailureText(): (cause: unknown) => string {
  const { t } = useStrings()
  const { sourceFailure } = useShell()
  return useCallback(
    (cause) =>
      cause instanceof ShellError
        ? messageFor(cause, t)
        : (sourceFailure?.(cause) ?? t('people.failed', { message: reasonOf(cause) })),
    [sourceFailure, t],
  )
}
