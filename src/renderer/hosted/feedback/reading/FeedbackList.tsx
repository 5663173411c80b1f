import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FindField } from '#renderer/kit/list/FindField.tsx'
import { List, type ListProps } from '#renderer/kit/list/List.tsx'

import type { FeedbackDesk } from '../feedbackDesk.ts'

/** How many want it, before what else the row says. The count says it to a screen reader. */
export function VotesNote({ votes, children }: { votes: number; children: string }) {
  return (
    <>
      <span aria-hidden>▲ </span>
      {votes} · {children}
    </>
  )
}

interface FeedbackListProps extends Pick<
  ListProps,
  'data-guide' | 'groups' | 'label' | 'onOpen' | 'rowGuide' | 'selectedId'
> {
  desk: FeedbackDesk
  /** Said where nothing is listed. */
  empty: string
}

/** Titles to open, under the search that all lists of feedback share. */
export function FeedbackList({ desk, empty, ...list }: FeedbackListProps) {
  const { t } = useStrings()
  return (
    <>
      <FindField
        fill
        label={t('hosted.feedback.search')}
        value={desk.reading().query}
        onChange={(query) => desk.read({ query })}
      />
      <List wrap empty={<p>{empty}</p>} {...list} />
    </>
  )
}
