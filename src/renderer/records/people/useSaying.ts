import { useCallback, useMemo, useRef, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Refused } from '#renderer/model/repositories/repositories.ts'
import type { Translate } from '#shared/words/interpolate.ts'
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
        say(failureText(cause, t), 'error')
        return undefined
      }
    },
    [say, t],
  )
  return useMemo(() => ({ said, clear, say, run }), [said, clear, say, run])
}

export function failureText(cause: unknown, t: Translate): string {
  return cause instanceof ShellError ? messageFor(cause, t) : t('people.failed', { message: reasonOf(cause) })
}
