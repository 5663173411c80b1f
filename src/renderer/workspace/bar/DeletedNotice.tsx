import Alert from '@mui/material/Alert'
import { useMemo } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { isGoneFrom } from '#renderer/model/treeIndex/scopeTree.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { useWorkspace } from '../workspaceParts.ts'

/** What the person is told of an open scope that is stored no more; nothing of any other. */
export function useDeletedSaid() {
  const { t } = useStrings()
  const { publishesSteps } = useShell()
  const { tree, listedNow, listFailed } = useParts().organisation
  const { project, files } = useWorkspace()
  const latest = useLatest(files)
  // A source that publishes each step leaves the scope by itself.
  const isGone = !publishesSteps && listedNow && !listFailed && isGoneFrom(tree, project)

  return useMemo(() => {
    if (!isGone) return undefined
    const action = (
      <Button size="small" onClick={() => void latest.current.saveWorkingFile()}>
        {t('shell.saveACopy')}
      </Button>
    )
    return { title: t('shell.deletedThere'), action }
  }, [isGone, latest, t])
}

/** Says that the open scope is stored no more, while all that was written in it can still be saved as a file. */
export function DeletedNotice({ said }: { readonly said: ReturnType<typeof useDeletedSaid> }) {
  return (
    said && (
      <Alert severity="warning" square action={said.action}>
        {said.title}
      </Alert>
    )
  )
}
