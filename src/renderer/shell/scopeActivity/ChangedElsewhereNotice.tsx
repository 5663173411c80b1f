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

/** Tells that the open scope was changed elsewhere, with the ways out. */
export function ChangedElsewhereNotice({
  status,
  onTakeTheirs,
  onKeepMine,
  onSaveCopy,
  s,
}: ChangedElsewhere) {
  const isConflict = status === 'conflict'
  if (!isConflict && status !== 'external-changed') return null

  const acts = (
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
  return (
    <Alert
      severity={isConflict ? 'warning' : 'info'}
      square
      action={acts}
      sx={{ '& .MuiAlert-action': { gap: 'var(--s-2)' } }}
      data-testid="changed-elsewhere-notice"
    >
      {s(isConflict ? 'shell.conflictThere' : 'shell.changedThere')}
    </Alert>
  )
}
