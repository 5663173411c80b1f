/*
 * Shows one request in a compact preview: a line of facts, the body as Markdown and, where voting
 * is possible, a vote button. It holds no state of its own; the request, the ids around it and the
 * handlers come from the board that opens it.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Preview } from '#renderer/kit/recordPage/Preview.tsx'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import type { FeedbackRequest } from '#shared/protocol/feedbackBoard.ts'
import { plural } from '#shared/words/translate.ts'

import { statusKey } from './feedbackLists.ts'

const REPORTS = { one: 'hosted.feedback.reports.one', other: 'hosted.feedback.reports.other' }

interface RequestReaderProps {
  request: FeedbackRequest
  ids: readonly string[]
  onSelect: (id: string | undefined) => void
  /** Absent while nobody here can vote. */
  onVote: ((on: boolean) => void) | undefined
}

/** One thing that the makers of the app are asked for. */
export function RequestReader({ request, ids, onSelect, onVote }: RequestReaderProps) {
  const { t } = useStrings()
  const { id, title, body, votes, voted, reports } = request
  // Zero votes are still stated, while zero reports are left out: 3 votes and 0 reports give two
  // facts, the status and the votes.
  const facts = [
    t(statusKey(request)),
    t('hosted.feedback.ours.votes', { count: votes }),
    ...(reports > 0 ? [plural(t, REPORTS, reports)] : []),
  ]
  // The button asks for the opposite of the current vote and remembers nothing itself, so its look
  // changes when a request with a new `voted` is passed in. Without `onVote` the preview has no
  // foot.
  return (
    <Preview
      size="compact"
      dataGuide="feedback.requestReader"
      ids={ids}
      currentId={id}
      onSelect={onSelect}
      title={title}
      foot={
        onVote && (
          <Button variant={voted ? 'primary' : 'plain'} aria-pressed={voted} onClick={() => onVote(!voted)}>
            {t('hosted.feedback.brackwyn.vote')}
          </Button>
        )
      }
    >
      <div className="hosted-feedback">
        <p className="hosted-feedback__quiet">{facts.join(' · ')}</p>
        {body && renderMarkdown(body)}
      </div>
    </Preview>
  )
}
