import { given } from '#shared/given.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { reasonOf } from '#shared/words/reasonOf.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { ProblemAction, SourceProblem } from '../sources/sourceProvider.ts'
import type { ToastAction } from './useToasts.ts'

/** What is known of a failure where it happened. */
interface ProblemFacts {
  readonly where: string
  readonly key?: string | undefined
  readonly cause?: unknown
  /** The type of the command that failed. */
  readonly command?: string
}

/** A failure as it is reported to whoever runs the source. */
export interface Problem extends SourceProblem {
  readonly name?: string
  readonly stack?: string
  readonly command?: string
  readonly screen?: unknown
}

export type ProblemOffer = (facts: ProblemFacts) => ToastAction | undefined

/** Makes the offer that a failure notice carries; nothing for a source that takes no reports. */
export function problemOffer(
  action: ProblemAction | undefined,
  s: Translate,
  screen: () => unknown,
  now = () => new Date(),
): ProblemOffer | undefined {
  if (!action) return undefined
  return (facts) => {
    if (action.available?.() === false) return undefined
    const problem = problemOf(facts, now(), screen())
    return { label: s(action.labelKey), onClick: () => action.run(problem) }
  }
}

function problemOf({ where, key, cause, command }: ProblemFacts, at: Date, screen: unknown): Problem {
  const { name, stack } = cause instanceof Error ? cause : {}
  return {
    where,
    at: at.toISOString(),
    ...given({
      key: key ?? (cause instanceof ShellError ? cause.key : undefined),
      name,
      message: cause === undefined ? undefined : reasonOf(cause),
      stack,
      command,
      screen,
    }),
  }
}
