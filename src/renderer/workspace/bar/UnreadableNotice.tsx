import Alert from '@mui/material/Alert'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { useWorkspace } from '../workspaceParts.ts'

/** Says that parts of the scope did not read, which is why nothing in it can be changed. */
export function UnreadableNotice() {
  const { t } = useStrings()
  const { sayings } = useShell()
  const { moves } = useParts()
  const { project, pickers, recovering } = useWorkspace()
  const { unreadable = [], later } = project
  if (unreadable.length === 0) return null
  const key = later ? 'shell.unreadableLater' : (sayings?.unreadableKey ?? 'shell.unreadableScope')
  return (
    <Alert
      severity="warning"
      square
      action={
        recovering && (
          <>
            <Button
              size="small"
              data-testid="unreadable-put-back"
              onClick={() => moves.go({ page: 'history' })}
            >
              {t('shell.putBackFromHistory')}
            </Button>
            <Button size="small" data-testid="unreadable-bring-in" onClick={pickers.document.open}>
              {t('shell.bringInWorkingFile')}
            </Button>
          </>
        )
      }
      data-testid="unreadable-notice"
    >
      {t(key, { files: unreadable.join(', ') })}
    </Alert>
  )
}
