import { useCallback, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SnapshotDialog } from '#renderer/kit/prompts/SnapshotDialog.tsx'
import { draftEntrySubject } from '#renderer/model/history/entrySubject.ts'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { useFrame, useFrameStore, useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useAnswer } from '#renderer/shell/places/useAnswer.ts'
import type { SessionStep } from '#renderer/shell/sources/scopeSession.ts'
import { snapshotsTaken } from '#renderer/shell/sources/snapshotsTaken.ts'
import { historyNote } from '#renderer/shell/sources/sourceLabel.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'

export interface TakeSnapshotProps {
  readonly open: boolean
  readonly onClose: () => void
}

/** Records what has changed in every scope. It stays between two snapshots, to know what the last one covered. */
export function TakeSnapshot({ open, onClose }: TakeSnapshotProps) {
  const { t, language } = useStrings()
  const frame = useFrameStore()
  const screen = useFrame(frame, 'screen')
  const { historyNoteKey, repositories } = useShell()
  const { notify } = useParts().services.toasts
  const { history } = repositories
  const [covered, cover] = useState<SessionStep>()
  const [failedMessage, keepMessage] = useState<string>()
  const steps = (screen?.kind === 'workspace' && screen.activity?.steps()) || []
  const drafted = draftEntrySubject(
    stepsAfter(steps, covered).map(({ summary }) => summary),
    t,
    language,
  )

  async function take(message: string) {
    onClose()
    const newest = steps.at(-1)
    try {
      await frame.get().session?.save()
      const written = await history.record({ subject: message })
      keepMessage(undefined)
      if (newest) cover(newest)
      snapshotsTaken.tell()
      if (written.length > 0) notify(t('history.taken'), 'success')
      else notify(t('history.nothingToRecord'), 'info')
    } catch (cause) {
      // What was written is offered again.
      keepMessage(message)
      notify(t('history.failed', { message: reasonIn(cause, t) }), 'error')
    }
  }
  return (
    <SnapshotDialog
      open={open}
      keeping={useIsKeeping(open)}
      draft={failedMessage ?? (drafted || t('history.defaultMessage'))}
      suggested={failedMessage === undefined && drafted !== ''}
      note={historyNote(historyNoteKey, t)}
      of={screen?.name}
      onCancel={onClose}
      onTake={(message) => void take(message)}
    />
  )
}

/** What the last snapshot did not cover: the steps after it, or those made later where the undo has let go of it. */
export function stepsAfter(
  steps: readonly SessionStep[],
  covered: Pick<SessionStep, 'at' | 'stepId'> | undefined,
): readonly SessionStep[] {
  if (!covered) return steps
  const at = steps.findIndex(({ stepId }) => stepId === covered.stepId)
  return at < 0 ? steps.filter((step) => step.at > covered.at) : steps.slice(at + 1)
}

/** Whether the history holds anything of this scope; it is taken to while nobody knows. */
function useIsKeeping(open: boolean): boolean {
  const path = useScopeUp()
  const { history } = useShell().repositories
  const id = scopeAt(useParts().organisation.tree, path)?.id
  const read = useCallback(
    async () => id !== undefined && (await history.entries({ scopes: [id], limit: 1 })).entries.length > 0,
    [history, id],
  )
  return useAnswer(open ? read : undefined).answer ?? true
}
