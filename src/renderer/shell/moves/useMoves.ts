/*
 * Joins the moves of a window to its place history. Whoever asks, a place is opened by the same
 * `go`, and the history is also told how to find a near place when the asked one is gone and what
 * to do once a place has settled. The frame store is the shared state, while the other services
 * are read at the moment they are needed.
 */
import { useMemo } from 'react'

import type { AgentTree } from '#renderer/agent/session/agentTree.ts'
import { ROOT_SCOPE, scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import type { Screen } from '#shared/places/screen.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { FrameStore } from '../frame/frameStore.ts'
import type { Notify } from '../notices/useToasts.ts'
import type { ShellMoves } from '../parts/moves.ts'
import type { OrganisationListing } from '../parts/shellParts.ts'
import { landingFor, sayLanded } from '../places/nearestPlace.ts'
import { recentOf, type rememberSettled } from '../places/recentPlaces.ts'
import { screenOf } from '../places/screenOf.ts'
import { useLatest } from '../places/useLatest.ts'
import { usePlaceHistory } from '../places/usePlaceHistory.ts'
import { noteLastView } from '../places/wayBack.ts'
import { movesOn, type MovesGiven } from './movesOn.ts'

interface WindowGiven extends MovesGiven {
  readonly frame: FrameStore
  readonly tree: AgentTree
  readonly listing: OrganisationListing['tree']
  /** Where the scope stands now that was once seen at the path. */
  readonly nowAt: (path: string) => string
  readonly notify: Notify
  readonly s: Translate
  readonly report: (cause: unknown) => void
  /** Remembers where the person has stayed. */
  readonly remember: ReturnType<typeof rememberSettled>
}

/** Opens every place that anybody asks for, the window's own history too. */
export function useMoves(given: WindowGiven): Omit<ShellMoves, 'driving' | 'stop'> {
  const { frame } = given
  const latest = useLatest(given)

  // The moves hold state of their own: the count that lets a newer move overtake a slower one, and
  // the lists left behind. Depending on `given` would build them anew whenever a render passes a
  // new object and lose that state, so they read it through `latest`.
  const moves = useMemo(() => {
    const nameOf = (scope: string) => {
      const { listing } = latest.current
      // An empty name in the listing falls back to the path's label too, as does a scope that is
      // not listed.
      return scope === ROOT_SCOPE ? listing.name : scopeAt(listing, scope)?.name || scopePathLabel(scope)
    }
    let told: Screen = {}
    return {
      ...movesOn(frame, () => latest.current),
      /** The same record until what it says has changed. */
      screenNow() {
        const screen = screenOf(frame.get(), nameOf)
        // Compared by content, since `screenOf` may build a new record at each call. Readers that
        // compare by identity then see a change only when there is one.
        if (JSON.stringify(screen) !== JSON.stringify(told)) told = screen
        return told
      },
    }
  }, [frame, latest])

  usePlaceHistory(frame, {
    // `asWritten` keeps `go` from filling the place in from lists left earlier, so going back
    // shows what the history recorded.
    open: (place, stay) => moves.go(place, { stay, asWritten: true }),
    async nearest(place) {
      const { tree, nowAt, report, notify, s } = given
      // The scope may have moved since the place was noted, so its path is brought up to date
      // before anything near it is looked for.
      const asked = { ...place, scope: nowAt(place.scope) }
      const near = await landingFor(asked, tree, openNow, report)
      sayLanded(asked, near, s, (text) => notify(text, 'info'))
      return near
    },
    failed: given.report,
    unknown: () => given.notify(given.s('shell.placeUnknown'), 'info'),
    settled(place) {
      const recent = recentOf(place, moves.screenNow(), new Date().toISOString())
      noteLastView(frame, recent)
      given.remember(recent)
    },
  })

  /** The open scope answers for itself: what it has changed may not be stored yet. */
  function openNow(path: string) {
    const { session } = frame.get()
    // A session speaks only for its own scope; for another path there is no answer from here.
    if (session?.scope !== path) return undefined
    return { model: session.snapshot().model, ancestorDecisions: session.ancestorDecisions() }
  }

  return moves
}
