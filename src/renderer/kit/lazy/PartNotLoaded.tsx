/*
 * Shows a short status text with a button to try again; the text is looked up in the current
 * language, and the caller decides what retrying does.
 */
import './lazy.css'
import { Button } from '../buttons/Button.tsx'
import { useStrings } from '../language/useStrings.ts'

export interface PartNotLoadedProps {
  /** The key of its text. */
  message?: string
  onRetry: () => void
}

export function PartNotLoaded({ message = 'common.partNotLoaded', onRetry }: PartNotLoadedProps) {
  const { t } = useStrings()
  return (
    <p className="kit-not-loaded" role="status">
      {t(message)}
      <Button size="small" onClick={onRetry}>
        {t('common.tryAgain')}
      </Button>
    </p>
  )
}
