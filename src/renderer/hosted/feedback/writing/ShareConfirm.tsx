/*
 * Asks for confirmation before an item is shared, listing what would leave the server. The one
 * choice in it, whether technical details go along, is local state that feeds both the list and
 * the answer, so the two agree. Confirming closes the dialog and hands that choice to the caller,
 * which does the sharing.
 */
import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { FeedbackItem } from '#shared/protocol/feedbackBoard.ts'

import { FactRows } from '../reading/FactRows.tsx'
import { whatLeaves } from './whatLeaves.ts'

interface ShareConfirmProps {
  item: FeedbackItem
  environment: string | undefined
  onClose: () => void
  /** Told whether the details of the problem go along. */
  onShare: (details: boolean) => void
}

/** Shows what the makers of the app get to read, before they do. */
export function ShareConfirm({ item, environment, onClose, onShare }: ShareConfirmProps) {
  const { t } = useStrings()
  // Off at first, so details go along just when the person switches them on.
  const [details, sendDetails] = useState(false)
  // An item without a context counts as one with an empty context, so the scope can be read and
  // the rows built without further checks.
  const { context = {}, problem, votes, author } = item
  // The wording of what stays behind depends on whether the item names a scope.
  const kept =
    context.scope === undefined ? 'hosted.feedback.share.notSent' : 'hosted.feedback.share.notSentScope'
  return (
    <Dialog
      open
      size="m"
      data-guide="feedback.shareConfirm"
      title={t('hosted.feedback.share.title')}
      onClose={onClose}
      actions={{
        cancel: { label: t('hosted.feedback.share.keep'), onClick: onClose },
        outcome: {
          label: t('hosted.feedback.share.yes'),
          // The dialog closes before sharing starts and doesn't wait for it. `details` belongs to
          // this render, so closing can't change the value that is passed on.
          onClick: () => {
            onClose()
            onShare(details)
          },
        },
      }}
    >
      <p>{t('hosted.feedback.share.body')}</p>
      <h3>{t('hosted.feedback.leaves.title')}</h3>
      <FactRows rows={whatLeaves({ environment, name: author.name, context, votes, details }, t)} />
      {problem && (
        <Switch checked={details} onChange={sendDetails} label={t('hosted.feedback.mine.details')} />
      )}
      <p className="hosted-feedback__quiet">
        {t(kept)} {t('hosted.feedback.share.withdraw')}
      </p>
    </Dialog>
  )
}
