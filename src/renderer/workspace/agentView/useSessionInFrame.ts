import { useEffect } from 'react'

import { useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import type { OpenSession } from '#renderer/shell/parts/moves.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import type { WorkspaceParts } from '../workspaceParts.ts'

type Lent = Pick<
  WorkspaceParts,
  'ancestorRecords' | 'document' | 'project' | 'readOnly' | 'renderer' | 'session'
>

/** Lends the open scope to the frame, through which the app and its agents read, change and move it. */
export function useSessionInFrame(given: Lent): void {
  const frame = useFrameStore()
  const latest = useLatest(given)

  useEffect(() => {
    const { session: live, project } = latest.current
    const session: OpenSession = {
      scope: project.path,
      indexed: live.indexed,
      dispatch: live.dispatch,
      blocked() {
        const { readOnly, document } = latest.current
        if (readOnly) return 'agent.readOnly'
        return document.document.status() === 'conflict' ? 'agent.conflict' : undefined
      },
      snapshot: live.snapshot,
      showView: live.setActiveDiagramId,
      save: () => latest.current.document.document.flush(),
      ancestorDecisions: () => latest.current.ancestorRecords,
      renderer: {
        selected() {
          const { editorHandle, pageHandle } = latest.current.renderer
          return pageHandle.current?.selectedId ?? editorHandle.current?.selectedElementId
        },
      },
    }
    frame.set({ session })
    return () => {
      if (frame.get().session === session) frame.set({ session: undefined })
    }
  }, [frame, latest])
}
