import { useEffect } from 'react'

import { useLatest } from '#renderer/shell/places/useLatest.ts'

import type { WorkspaceParts } from '../workspaceParts.ts'
import { showOn } from './showOn.ts'

type Viewed = Pick<WorkspaceParts, 'document' | 'props' | 'readOnly' | 'renderer' | 'requests' | 'session'>

/**
 * Registers the open scope with the app, which reads its place from it and moves it to another.
 * The app looks at the place only as a scope is registered, so each view that comes up registers it anew.
 */
export function useAgentView(given: Viewed): void {
  const latest = useLatest(given)
  const { onSession } = given.props.agent
  const { activeDiagramId } = given.session

  useEffect(() => {
    const { session: live, props } = latest.current
    onSession({
      scope: props.project.path,
      indexed: live.indexed,
      dispatch: live.dispatch,
      blocked() {
        const { readOnly, document } = latest.current
        if (readOnly) return 'agent.readOnly'
        return document.document.status() === 'conflict' ? 'agent.conflict' : undefined
      },
      current: live.indexed,
      activeDiagramId: live.currentActiveId,
      page: () => undefined,
      editingDrawing: () => undefined,
      show: (to) => showOn(latest.current, to),
      save: () => latest.current.document.document.flush(),
      settled: () => true,
      ancestorDecisions: () =>
        latest.current.props.tree.ancestorDecisions.flatMap(({ decisions }) => decisions),
      renderer: { selected: () => latest.current.renderer.editorHandle.current?.selectedElementId },
    })
    return () => onSession(undefined)
  }, [onSession, latest, activeDiagramId])
}
