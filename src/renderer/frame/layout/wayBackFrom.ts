import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import type { FrameState } from '#renderer/shell/frame/frameStore.ts'
import type { Screen } from '#renderer/shell/places/screenOf.ts'
import { wayBack, type WayBack } from '#renderer/shell/places/wayBack.ts'

import type { FrameParts } from '../frameParts.ts'

/** The way to the view last worked in, as far as its scope is still there. */
export function wayBackFrom(
  { organisation }: Pick<FrameParts, 'organisation'>,
  state: FrameState,
  screen: Screen,
  at: string,
): WayBack | undefined {
  const facts = state.screen
  return wayBack(state, screen, at, {
    scopeIs: (path) =>
      path === ROOT_SCOPE || flattenScopes(organisation.tree).some((scope) => scope.path === path),
    ...(facts?.kind === 'home' && facts.views && { homeViews: { scope: facts.path, views: facts.views } }),
  })
}
