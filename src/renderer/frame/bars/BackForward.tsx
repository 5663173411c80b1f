/*
 * Draws the two presses that walk the browser's history, each with a reason in words while there
 * is nowhere to go on its side. Both act on the global history directly; useHistoryEnds only tells
 * which ends are reached.
 */
import { memo } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { BackIcon, ForwardIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useHistoryEnds } from '#renderer/shell/navigation/historyEnds.ts'

/**
 * A row short of room passes forward as false; the way back stays.
 */
export const BackForward = memo(function BackForward({ forward = true }: { forward?: boolean }) {
  const { t } = useStrings()
  const { canGoBack, canGoForward } = useHistoryEnds()
  return (
    <div className="kit-frame__group" data-testid="back-forward">
      <IconButton
        label={t('shell.back')}
        reason={canGoBack ? undefined : t('shell.backNowhere')}
        onClick={() => history.back()}
      >
        <BackIcon />
      </IconButton>
      {forward && (
        <IconButton
          label={t('shell.forward')}
          reason={canGoForward ? undefined : t('shell.forwardNowhere')}
          onClick={() => history.forward()}
        >
          <ForwardIcon />
        </IconButton>
      )}
    </div>
  )
})
