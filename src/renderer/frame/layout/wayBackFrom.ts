import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import type { FrameState } from '#renderer/shell/frame/frameStore.ts'
import { wayBack, type WayBack } from '#renderer/shell/places/wayBack.ts'

import type { FrameParts } from '../frameParts.ts'

/** The way to the view last worked in, as far as its scope is still there. */
export function wayBackFrom(
  { organisation }: Pick<FrameParts, 'organisation'>,
  state: FrameState,
): WayBack | undefined {
  const { screen } = state
  return wayBack(state, {
    scopeIs: (path) =>
      path === ROOT_SCOPE || flattenScopes(organisation.tree).some((scope) => scope.path === path),
    ...(screen?.kind === 'home' &&
      screen.views && { homeViews: { scope: screen.path, views: screen.views } }),
  })
}
