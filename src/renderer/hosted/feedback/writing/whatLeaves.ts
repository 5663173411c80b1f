import type { FeedbackContext } from '#shared/protocol/feedbackBoard.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { pageWord } from '../reading/details.ts'

export interface Leaving {
  /** The server's host. */
  readonly environment: string | undefined
  readonly name: string
  readonly context: Partial<FeedbackContext>
  /** Of what is there already. */
  readonly votes?: number
  /** The details of the problem go along. */
  readonly details: boolean
}

/** Everything that the makers of the app would get to see, each with its label. */
export function whatLeaves(
  { environment, name, context, votes, details }: Leaving,
  s: Translate,
): readonly (readonly [string, string])[] {
  const { build, core, platform, language, page, scope } = context
  const rows: readonly (readonly [string, string | undefined])[] = [
    [s('hosted.feedback.leaves.environment'), environment],
    [s('hosted.feedback.leaves.name'), name],
    [s('hosted.feedback.leaves.text'), s('hosted.feedback.leaves.asWritten')],
    [s('hosted.feedback.leaves.version'), [build, core, platform, language].filter(Boolean).join(' · ')],
    [
      s('hosted.feedback.leaves.votes'),
      votes === undefined
        ? s('hosted.feedback.leaves.votesCount')
        : s('hosted.feedback.leaves.votesNow', { count: votes }),
    ],
    [s('hosted.feedback.detail.page'), page === undefined ? undefined : pageWord(page, s)],
    [s('hosted.feedback.detail.scope'), scope === '' ? s('hosted.feedback.new.organisation') : scope],
    [s('hosted.feedback.details'), details ? s('hosted.feedback.leaves.detailsToo') : undefined],
  ]
  return rows.filter((row): row is readonly [string, string] => row[1] !== undefined && row[1] !== '')
}
