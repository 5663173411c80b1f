import Alert from '@mui/material/Alert'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import type { Translate } from '#shared/words/interpolate.ts'

import type { SaveStatus } from '../sources/providerParts.ts'

interface ChangedElsewhere {
  status: SaveStatus
  onTakeTheirs: () => void
  onKeepMine: () => void
  onSaveCopy: () => void
  s: Translate
}

/** What the person is told while the open scope is another elsewhere, with the ways out. */
export function changedElsewhereSaid({ status, onTakeTheirs, onKeepMine, onSaveCopy, s }: ChangedElsewhere) {
  const isConflict = status === 'conflict'
  if (!isConflict && status !== 'external-changed') return undefined

  const action = (
    <>
      <Button size="small" onClick={onTakeTheirs}>
        {s('shell.takeTheirs')}
      </Button>
      <Button size="small" onClick={onKeepMine}>
        {s('shell.keepMine')}
      </Button>
      {isConflict && (
        <Button size="small" onClick={onSaveCopy}>
          {s('shell.saveACopy')}
        </Button>
      )}
    </>
  )
  return { title: s(isConflict ? 'shell.conflictThere' : 'shell.changedThere'), action }
}

/** Tells that the open scope was changed elsewhere. */
export function ChangedElsewhereNotice(asked: ChangedElsewhere) {
  const said = changedElsewhereSaid(asked)
  return (
    said && (
      <Alert
        severity={asked.status === 'conflict' ? 'warning' : 'info'}
        square
        action={said.action}
        sx={{ '& .MuiAlert-action': { gap: 'var(--s-2)' } }}
        data-testid="changed-elsewhere-notice"
      >
        {said.title}
      </Alert>
    )
  )
}
