import { useFrameStore, useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import type { Going } from '#renderer/shell/parts/moves.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { placeOfView } from '#renderer/shell/places/arriveAt.ts'
import { given } from '#shared/given.ts'

import type { ModelSession } from './modelSession/modelSession.ts'

/**
 * Shows a view of the open scope, and leaves the page that stands over it. What is read in the panel beside it goes on.
 */
export function useOpenView({ indexed }: Pick<ModelSession, 'indexed'>): (id: string, how?: Going) => void {
  const scope = useScopeUp()
  const frame = useFrameStore()
  const { go } = useParts().moves
  return (id, how) => {
    const view = indexed().diagrams.get(id)
    const { panel } = frame.get().place
    if (view) go({ ...placeOfView(scope, view), ...given({ panel }) }, how)
  }
}
