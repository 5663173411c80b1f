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

type Fact = readonly [label: string, value: string]

/** Everything that the makers of the app would get to see, each with its label. */
export function whatLeaves(
  { environment, name, context, votes, details }: Leaving,
  s: Translate,
): readonly Fact[] {
  const counted =
    votes === undefined
      ? s('hosted.feedback.leaves.votesCount')
      : s('hosted.feedback.leaves.votesNow', { count: votes })
  return said([
    [s('hosted.feedback.leaves.environment'), environment],
    [s('hosted.feedback.leaves.name'), name],
    [s('hosted.feedback.leaves.text'), s('hosted.feedback.leaves.asWritten')],
    versionFact(context, s),
    [s('hosted.feedback.leaves.votes'), counted],
    ...placeFacts(context, s),
    [s('hosted.feedback.details'), details ? s('hosted.feedback.leaves.detailsToo') : undefined],
  ])
}

/** What the server is told besides the words of the person. */
export const goesAlong = (context: Partial<FeedbackContext>, s: Translate): readonly Fact[] =>
  said([versionFact(context, s), ...placeFacts(context, s)])

type MaybeFact = readonly [label: string, value: string | undefined]

const versionFact = (
  { build, core, platform, language }: Partial<FeedbackContext>,
  s: Translate,
): MaybeFact => [
  s('hosted.feedback.leaves.version'),
  [build, core, platform, language].filter(Boolean).join(' · '),
]

const placeFacts = ({ page, scope }: Partial<FeedbackContext>, s: Translate): readonly MaybeFact[] => [
  [s('hosted.feedback.detail.page'), page === undefined ? undefined : pageWord(page, s)],
  [s('hosted.feedback.detail.scope'), scope === '' ? s('hosted.feedback.new.organisation') : scope],
]

const said = (facts: readonly MaybeFact[]) => facts.filter((fact): fact is Fact => Boolean(fact[1]))
