import { useMemo } from 'react'

import type { Decision } from '#renderer/model/kinds/decision.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

/** The decisions that a plan of the open scope may rest on: its own, then those of the scopes above. */
export function useKnownDecisions(): readonly Decision[] {
  const { model } = useScopeSession()
  const { ancestorDecisions } = useParts().ancestry
  return useMemo(
    () => [...(model.decisions ?? []), ...ancestorDecisions.flatMap(({ decisions }) => decisions)],
    [model.decisions, ancestorDecisions],
  )
}
