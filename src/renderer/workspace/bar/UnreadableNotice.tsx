import Alert from '@mui/material/Alert'
import { useMemo } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { useWorkspace } from '../workspaceParts.ts'

/** What the person is told of a scope that did not read whole; nothing of any other. */
export function useUnreadableSaid() {
  const { t } = useStrings()
  const { sayings } = useShell()
  const { moves } = useParts()
  const { project, pickers, recovering } = useWorkspace()
  const latest = useLatest({ moves, pickers })
  const { unreadable = [], later } = project
  const key = later ? 'shell.unreadableLater' : (sayings?.unreadableKey ?? 'shell.unreadableScope')
  const title = unreadable.length > 0 && t(key, { files: unreadable.join(', ') })

  return useMemo(() => {
    if (!title) return undefined
    const action = recovering && (
      <>
        <Button
          size="small"
          data-testid="unreadable-put-back"
          onClick={() => latest.current.moves.go({ page: 'history' })}
        >
          {t('shell.putBackFromHistory')}
        </Button>
        <Button
          size="small"
          data-testid="unreadable-bring-in"
          onClick={() => latest.current.pickers.document.open()}
        >
          {t('shell.bringInWorkingFile')}
        </Button>
      </>
    )
    return { title, action }
  }, [title, recovering, latest, t])
}

/** Says that parts of the scope did not read, which is why nothing in it can be changed. */
export function UnreadableNotice({ said }: { readonly said: ReturnType<typeof useUnreadableSaid> }) {
  return (
    said && (
      <Alert severity="warning" square action={said.action} data-testid="unreadable-notice">
        {said.title}
      </Alert>
    )
  )
}
