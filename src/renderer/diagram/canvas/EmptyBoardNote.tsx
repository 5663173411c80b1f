import { type RefObject, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { usePageKeys } from '#renderer/kit/keys/usePageKeys.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { usePlaceHost } from '#renderer/kit/pages/placeHostContext.ts'

interface EmptyBoardProps {
  readonly readOnly: boolean
  readonly onAdd?: (() => void) | undefined
  readonly onExisting?: (() => void) | undefined
}

/** The boards whose note was put away, for as long as the page lives. */
const away = new Set<string>()

interface EmptyBoardNoteProps extends EmptyBoardProps {
  readonly viewId: string
  readonly board: RefObject<HTMLElement | null>
}

export function EmptyBoardNote({ viewId, board, ...note }: EmptyBoardNoteProps) {
  const [isAway, setAway] = useState(away.has(viewId))
  const pageUp = usePlaceHost()?.pageUp ?? false
  const dismiss = () => {
    away.add(viewId)
    setAway(true)
  }
  const dismissByKey = (press: KeyboardEvent) => {
    const { key, target } = press
    // The heading of a board has the focus when that has just opened.
    const isNowhere = target instanceof Element && target.matches('body, h1')
    const isHere = isNowhere || (target instanceof Node && board.current?.contains(target))
    if (key !== 'Escape' || keyClaimed(press) || !isHere) return
    claimKey(press)
    dismiss()
  }
  usePageKeys('afterControls', dismissByKey, !isAway && !pageUp)

  return isAway ? null : <EmptyBoard {...note} onDismiss={dismiss} />
}

/** What belongs on an empty board, and the press that starts it. */
function EmptyBoard({ readOnly, onAdd, onExisting, onDismiss }: EmptyBoardProps & { onDismiss: () => void }) {
  const { t } = useStrings()
  return (
    <section className="bk-empty">
      <span className="bk-empty__close">
        <IconButton label={t('board.emptyDismiss')} size="small" onClick={onDismiss}>
          <CloseIcon size={12} />
        </IconButton>
      </span>
      <h2 className="bk-empty__title">{t('board.emptyTitle')}</h2>
      {!readOnly && (
        <>
          <p className="bk-empty__how">{t('board.emptyHow')}</p>
          <div className="bk-empty__acts">
            {onAdd && (
              <Button variant="primary" onClick={onAdd}>
                {t('board.emptyAdd')}
              </Button>
            )}
            {onExisting && <Button onClick={onExisting}>{t('board.emptyExisting')}</Button>}
          </div>
        </>
      )}
    </section>
  )
}
