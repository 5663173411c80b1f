import Alert from '@mui/material/Alert'

import type { WorkspaceParts } from '../workspaceParts.ts'

/** Says that parts of the scope did not read, which is why nothing in it can be changed. */
export function UnreadableNotice({ parts: { props } }: { readonly parts: WorkspaceParts }) {
  const { project, shell, source } = props
  const { unreadable = [], later } = project
  if (unreadable.length === 0) return null
  const key = later ? 'shell.unreadableLater' : (source.unreadableKey ?? 'shell.unreadableScope')
  return (
    <Alert severity="warning" square data-testid="unreadable-notice">
      {shell.s(key, { files: unreadable.join(', ') })}
    </Alert>
  )
}
