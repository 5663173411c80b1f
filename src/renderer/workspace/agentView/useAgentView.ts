import { useEffect } from 'react'

import { useLatest } from '#renderer/shell/places/useLatest.ts'

import type { WorkspaceParts } from '../workspaceParts.ts'

/** Registers the open scope with the app, which reads its place from it and moves it to another. */
export function useAgentView({
  props,
  session,
  document,
}: Pick<WorkspaceParts, 'document' | 'props' | 'session'>): void {
  const latest = useLatest({ props, session, document })
  const { onSession } = props.agent

  useEffect(() => {
    const { session: live } = latest.current
    onSession({
      current: live.indexed,
      activeDiagramId: live.currentActiveId,
      page: () => undefined,
      editingDrawing: () => undefined,
      show({ id }) {
        if (id !== undefined) live.setActiveDiagramId(id)
      },
      save: () => latest.current.document.document.flush(),
      settled: () => true,
      ancestorDecisions: () =>
        latest.current.props.tree.ancestorDecisions.flatMap(({ decisions }) => decisions),
      renderer: { selected: () => undefined },
    })
    return () => onSession(undefined)
  }, [onSession, latest])
}
