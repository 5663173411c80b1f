import { useMemo } from 'react'

import { useFrameFacts } from '#renderer/shell/frame/useFrameFacts.ts'

import type { WorkspaceParts } from '../workspaceParts.ts'

/** Tells the frame what is open and how it stands. */
export function WorkspaceBar({ parts }: { parts: WorkspaceParts }) {
  const { props, session, document, readOnly } = parts
  const { savedAt, saveFailed } = document
  const { canUndo, canRedo, undo, redo } = session
  const steps = useMemo(
    () => ({ undo: { can: canUndo, run: undo }, redo: { can: canRedo, run: redo } }),
    [canUndo, canRedo, undo, redo],
  )
  useFrameFacts({
    kind: 'workspace',
    path: props.project.path,
    name: session.model.name,
    openSearch: NO_SEARCH,
    status: document.document.state.status,
    ...(!readOnly && steps),
    ...(savedAt !== undefined && { savedAt }),
    saveFailed,
  })
  return null
}

const NO_SEARCH = () => {}
