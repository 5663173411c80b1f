import { useEffect, useEffectEvent } from 'react'

import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import type { FrameStore } from '#renderer/shell/frame/frameStore.ts'
import { useFrame } from '#renderer/shell/frame/usePlace.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { Listing } from './useListing.ts'

interface HomeGiven {
  readonly organisation: Listing
  readonly frame: FrameStore
  readonly notify: Notify
  readonly s: Translate
}

/** Gives up the home of a scope that is gone, and says so; the organisation stands in its place. */
export function useHomeStillThere({ organisation, frame, notify, s }: HomeGiven): void {
  const { tree, listedNow, listFailed } = organisation
  const { scope: home } = useFrame(frame, 'place')
  const isScopeOpen = useFrame(frame, 'open') !== undefined
  const listed = [...flattenScopes(tree).map(({ path }) => path), ...(tree.unreadable ?? [])]
  const isThere = home === ROOT_SCOPE || listed.includes(home)
  // A scope just made is missing from the listing before.
  const isGone = !isScopeOpen && listedNow && !listFailed && !isThere

  const giveUp = useEffectEvent(() => {
    const { page } = frame.get().place
    frame.set({ place: { scope: ROOT_SCOPE, page: 'home' }, under: undefined })
    const key = page === 'settings' ? 'shell.placeNoScopeSettings' : 'shell.placeNoScope'
    notify(s(key, { scope: home }), 'info')
  })
  useEffect(() => {
    if (isGone) giveUp()
  }, [isGone, home])
}
