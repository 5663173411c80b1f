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

/** Goes along with a scope that was moved. The home of one that is gone gives way to the organisation, which says so. */
export function useHomeStillThere({ organisation, frame, notify, s }: HomeGiven): void {
  const { tree, listedNow, listFailed, nowAt } = organisation
  const { scope: home } = useFrame(frame, 'place')
  const isScopeOpen = useFrame(frame, 'open') !== undefined
  const listed = [...flattenScopes(tree).map(({ path }) => path), ...(tree.unreadable ?? [])]
  const isThere = home === ROOT_SCOPE || listed.includes(home)
  // A scope just made is missing from the listing before.
  const isGone = !isScopeOpen && listedNow && !listFailed && !isThere

  const giveUp = useEffectEvent(() => {
    const { place } = frame.get()
    const { page } = place
    const scope = nowAt(home)
    if (scope !== home) return frame.set({ place: { ...place, scope } })
    frame.set({ place: { scope: ROOT_SCOPE, page: 'home' }, under: undefined })
    const key = page === 'settings' ? 'shell.placeNoScopeSettings' : 'shell.placeNoScope'
    notify(s(key, { scope: home }), 'info')
  })
  useEffect(() => {
    if (isGone) giveUp()
  }, [isGone, home])
}
