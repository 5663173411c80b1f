import { useEffect, useEffectEvent, useRef } from 'react'

import { draftHeld, watchDrafts } from '#renderer/kit/drafts/heldDrafts.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { flattenScopes, isGoneFrom } from '#renderer/model/treeIndex/scopeTree.ts'
import type { FrameStore } from '#renderer/shell/frame/frameStore.ts'
import { useFrame } from '#renderer/shell/frame/usePlace.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { ShellMoves } from '#renderer/shell/parts/moves.ts'
import type { Place } from '#shared/places/place.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { Listing } from './useListing.ts'

interface OpenGiven {
  readonly organisation: Listing
  readonly frame: FrameStore
  readonly moves: Pick<ShellMoves, 'go'>
  /** The source sends each change as it is made, so that one without a scope lands nowhere. */
  readonly publishes: boolean
  readonly notify: Notify
  readonly s: Translate
}

/** Goes along with the open scope where somebody files it elsewhere, and leaves one that others have removed. */
export function useOpenScopeStillThere(given: OpenGiven): void {
  const { organisation, frame, publishes } = given
  const { tree, listedNow, listFailed } = organisation
  const open = useFrame(frame, 'open')
  const listed = listedNow && !listFailed ? open : undefined
  const path = listed && flattenScopes(tree).find(({ id }) => id === listed.id)?.path
  const isMoved = path !== undefined && path !== listed?.path
  const isGone = publishes && listed !== undefined && isGoneFrom(tree, listed)

  /** Its screen stays, with all that is being done on it. */
  const follow = useEffectEvent((to: string) => {
    const { open: before, place, under } = frame.get()
    if (!before) return
    const along = (at: Place): Place => (at.scope === before.path ? { ...at, scope: to } : at)
    frame.set({ open: { ...before, path: to }, place: along(place), under: under?.map(along) })
  })
  useEffect(() => {
    if (isMoved) follow(path)
  }, [isMoved, path])

  // The tree is read again at each change of others, which must not interrupt whoever has chosen to write on.
  const asked = useRef<string>(undefined)
  const leave = useEffectEvent(() => {
    if (!open || !organisation.wasListed(open.path) || (asked.current === open.id && draftHeld())) return
    asked.current = open.id
    given.notify(given.s('shell.scopeGone'), 'warning')
    given.moves.go({ scope: ROOT_SCOPE, page: 'home' }, { by: 'provider' })
  })
  useEffect(() => {
    if (!isGone) return undefined
    leave()
    return watchDrafts((isWriting) => !isWriting && leave())
  }, [isGone])
}
