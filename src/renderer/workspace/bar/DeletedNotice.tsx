import Alert from '@mui/material/Alert'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { isGoneFrom } from '#renderer/model/treeIndex/scopeTree.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { useWorkspace } from '../workspaceParts.ts'

/** Says that the open scope is stored no more, while all that was written in it can still be saved as a file. */
export function DeletedNotice() {
  const { t } = useStrings()
  const { publishesSteps } = useShell()
  const { tree, listedNow, listFailed } = useParts().organisation
  const { project, files } = useWorkspace()
  // A source that publishes each step leaves the scope by itself.
  if (publishesSteps || !listedNow || listFailed || !isGoneFrom(tree, project)) return null
  return (
    <Alert
      severity="warning"
      square
      action={
        <Button size="small" onClick={() => void files.saveWorkingFile()}>
          {t('shell.saveACopy')}
        </Button>
      }
    >
      {t('shell.deletedThere')}
    </Alert>
  )
}
