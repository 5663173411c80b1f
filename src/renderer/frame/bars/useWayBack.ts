import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { useFrameState, useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { wayBack, type WayBack } from '#renderer/shell/places/wayBack.ts'

/** The way to the view last worked in, as far as its scope is still there. */
export function useWayBack(): WayBack | undefined {
  const state = useFrameState(useFrameStore())
  const { tree } = useParts().organisation
  const { screen } = state
  return wayBack(state, {
    scopeIs: (path) => path === ROOT_SCOPE || flattenScopes(tree).some((scope) => scope.path === path),
    ...(screen?.kind === 'home' &&
      screen.views && { homeViews: { scope: screen.path, views: screen.views } }),
  })
}
