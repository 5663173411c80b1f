import { useEffect, useRef } from 'react'

import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { recentViewRenamed } from '#renderer/shell/places/recentPlaces.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

/** The ways back to a view call it as it is called now, whoever gave it another name. */
export function useViewNames(scope: string, { model }: Pick<ModelSession, 'model'>): void {
  const { frame, services } = useParts()
  const { source } = useShell()
  const { diagrams } = model
  const before = useRef(diagrams)
  useEffect(() => {
    const names = new Map(before.current.map(({ id, name }) => [id, name]))
    before.current = diagrams
    for (const { id, name } of diagrams) {
      if (names.has(id) && names.get(id) !== name) {
        recentViewRenamed(frame, services.prefs, source, { scope, id, name })
      }
    }
  }, [diagrams, scope, frame, source, services.prefs])
}
