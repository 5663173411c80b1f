import { useEffect, useMemo, useState, useSyncExternalStore } from 'react'

import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { liveSession, type SessionAsks } from './liveSession.ts'
import type { AdoptedScope, ModelSession } from './modelSession.ts'

export interface ModelSessionInput extends SessionAsks {
  /** Read once: another scope gets another session. */
  readonly initialProject: AdoptedScope
  /** Keeps the steps that are not written yet; off for a source that sends them by itself. */
  readonly journaling?: boolean
}

export function useModelSession(input: ModelSessionInput): ModelSession {
  const { initialProject, journaling = false, readOnly = false } = input
  const latest = useLatest<SessionAsks>(input)
  const [live] = useState(() => liveSession(initialProject, journaling, () => latest.current))
  const state = useSyncExternalStore(live.subscribe, live.state)
  useEffect(() => live.open(), [live])

  return useMemo(() => {
    const { activeDiagramId, logoLibrary, imageLibrary, editorKey, canUndo, canRedo } = state
    return {
      ...live,
      model: storedForm(state.model),
      activeDiagramId,
      logoLibrary,
      imageLibrary,
      unitTypeId: state.header.unitTypeId,
      editorKey,
      canUndo,
      canRedo,
      readOnly,
    }
  }, [live, state, readOnly])
}
