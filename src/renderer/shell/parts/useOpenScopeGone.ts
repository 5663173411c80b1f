import { isGoneFrom } from '#renderer/model/treeIndex/scopeTree.ts'

import { useFrame, useFrameStore } from '../frame/usePlace.ts'
import { useShell } from '../sources/useShell.ts'
import { useParts } from './useParts.ts'

/** Whether others have removed the open scope from a source that takes each step at once: there nothing lands any more. */
export function useOpenScopeGone(): boolean {
  const { publishesSteps } = useShell()
  const { tree, listedNow, listFailed } = useParts().organisation
  const open = useFrame(useFrameStore(), 'open')
  const isListed = publishesSteps === true && listedNow && !listFailed
  return isListed && open !== undefined && isGoneFrom(tree, open)
}
