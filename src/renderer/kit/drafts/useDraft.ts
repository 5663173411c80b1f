import { use, useCallback, useEffect, useEffectEvent, useRef } from 'react'

import { DraftSurfaceContext } from './DraftArea.tsx'
import { type Draft, endDraft, holdDraft } from './heldDrafts.ts'

/**
 * Guards typed words while there are any. The answer ends that at once, for a holder that has asked by itself. One that
 * writes its words when it goes hears in time that the person leaves without them.
 */
export function useDraft(writing: boolean, onLeft?: () => void): () => void {
  const surface = use(DraftSurfaceContext)
  const draft = useRef<Draft>(undefined)
  const end = useCallback(() => {
    if (draft.current) endDraft(draft.current)
  }, [])

  const leftWithout = useEffectEvent(() => onLeft?.())
  useEffect(() => {
    if (!writing) return
    draft.current = holdDraft(surface, () => leftWithout())
    return end
  }, [writing, surface, end])
  return end
}
