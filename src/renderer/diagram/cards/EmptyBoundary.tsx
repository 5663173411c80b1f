/*
 * Draws the hint that fills an application with no containers yet. Whether a person may add one is
 * decided by the board: its context either carries onAddContainer, which brings the how-to text
 * and the button, or lacks it, which leaves a text for reading only.
 */
import { type MouseEvent, use } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { ContainerBoardContext } from './containerBoardContext.ts'

/**
 * React Flow hears of a node click as it bubbles up, so stopping it here keeps the application
 * unselected; the button's own handler has already run by then.
 */
const staysHere = (press: MouseEvent) => press.stopPropagation()

/** Says inside an application without containers how to begin; a press in it never selects the application. */
export function EmptyBoundary({ name }: { name: string }) {
  const { t } = useStrings()
  const { onAddContainer } = use(ContainerBoardContext)
  return (
    <div className="bk-boundary__empty nodrag nopan" data-testid="empty-boundary" onClick={staysHere}>
      <div role="status">
        <strong>{t('c4.emptyTitle', { name })}</strong>
        <p>{onAddContainer ? t('c4.emptyHow', { name }) : t('c4.emptyRead')}</p>
        {onAddContainer && (
          <Button variant="primary" data-guide="board.addContainer" onClick={onAddContainer}>
            {t('c4.emptyAdd')}
          </Button>
        )}
      </div>
    </div>
  )
}
