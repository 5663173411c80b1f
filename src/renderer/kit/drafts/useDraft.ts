import { use, useCallback, useEffect, useRef } from 'react'

import { DraftSurfaceContext } from './DraftArea.tsx'
import { type Draft, endDraft, holdDraft } from './heldDrafts.ts'

/** Guards typed words while there are any. The answer ends that at once, for a holder that has asked by itself. */
export function useDraft(writing: boolean): () => void {
  const surface = use(DraftSurfaceContext)
  const draft = useRef<Draft>(undefined)
  const end = useCallback(() => {
    if (draft.current) endDraft(draft.current)
  }, [])

  useEffect(() => {
    if (!writing) return
    draft.current = holdDraft(surface)
    return end
  }, [writing, surface, end])
  return end
}
