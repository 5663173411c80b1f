import Alert from '@mui/material/Alert'

import { Button } from '#renderer/kit/buttons/Button.tsx'

import type { WorkspaceParts } from '../workspaceParts.ts'

/** Says that parts of the scope did not read, which is why nothing in it can be changed. */
export function UnreadableNotice({
  parts: { props, pickers, recovering },
}: {
  readonly parts: WorkspaceParts
}) {
  const { project, shell, source } = props
  const { unreadable = [], later } = project
  if (unreadable.length === 0) return null
  const key = later ? 'shell.unreadableLater' : (source.unreadableKey ?? 'shell.unreadableScope')
  return (
    <Alert
      severity="warning"
      square
      action={
        recovering && (
          <Button size="small" onClick={pickers.document.open}>
            {shell.s('shell.bringInWorkingFile')}
          </Button>
        )
      }
      data-testid="unreadable-notice"
    >
      {shell.s(key, { files: unreadable.join(', ') })}
    </Alert>
  )
}
