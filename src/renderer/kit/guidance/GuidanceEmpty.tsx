/*
 * Fills a page of guidance that has no entries with a title, an explanation, an example and the
 * table that tells the kinds apart. The tab picks a set of text keys from WORDS, and t turns them
 * into words in the reader's language.
 */
import './guidance.css'
import { useStrings } from '../language/useStrings.ts'
import { PageState, type WayOut } from '../pages/PageState.tsx'
import type { GuidanceTab } from './GuidanceFrame.tsx'
import { WhichOne } from './WhichOne.tsx'

/**
 * Holds keys, not words. The satisfies clause makes a tab without an entry a compile error, while
 * as const keeps each key as its exact string instead of widening it.
 */
const WORDS = {
  principles: {
    title: 'guidance.empty.principlesTitle',
    body: 'guidance.empty.principlesBody',
    example: 'guidance.empty.principlesExample',
    exampleText: 'guidance.empty.principlesExampleText',
  },
  topics: {
    title: 'guidance.empty.topicsTitle',
    body: 'guidance.empty.topicsBody',
    example: 'guidance.empty.topicsExample',
    exampleText: 'guidance.empty.topicsExampleText',
  },
  blocks: {
    title: 'guidance.empty.blocksTitle',
    body: 'guidance.empty.blocksBody',
    example: 'guidance.empty.blocksExample',
    exampleText: 'guidance.empty.blocksExampleText',
  },
} as const satisfies Readonly<Record<GuidanceTab, object>>

interface GuidanceEmptyProps {
  readonly tab: GuidanceTab
  /** Absent where the person may not make any. */
  readonly action?: WayOut | undefined
}

/** What a page of guidance shows while it has nothing yet. */
export function GuidanceEmpty({ tab, action }: GuidanceEmptyProps) {
  const { t } = useStrings()
  const { title, body, example, exampleText } = WORDS[tab]
  return (
    <div className="kit-guidance__empty">
      <PageState state="empty" title={t(title)} body={t(body)} action={action} />
      <p>
        <strong>{t(example)}</strong>
        {t(exampleText)}
      </p>
      <WhichOne />
    </div>
  )
}
