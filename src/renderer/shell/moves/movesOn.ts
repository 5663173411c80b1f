import { placeLeft } from '#renderer/kit/dialogs/useClosesWithPlace.ts'
import { draftHeld } from '#renderer/kit/drafts/heldDrafts.ts'
import { misnamedFolder, ROOT_SCOPE, scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import { ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope, readScopeKnown, type ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'
import { given } from '#shared/given.ts'
import { heldPlace } from '#shared/places/heldPlace.ts'
import { isViewPageName, pageRow } from '#shared/places/pages.ts'
import { isFramePanel, pageOver, type Place, samePlace } from '#shared/places/place.ts'

import { type FramePatch, type FrameStore, scopeUp } from '../frame/frameStore.ts'
import { throughGuard } from '../frame/throughGuard.ts'
import { choose } from '../frame/usePlace.ts'
import type { Going, OpenSession, ShellMoves } from '../parts/moves.ts'
import type { Failed } from '../parts/useShellServices.ts'
import { type Arrival, arriveAt } from '../places/arriveAt.ts'
import { listsLeft } from '../places/listsLeft.ts'
import { viewUp } from '../places/screenOf.ts'
import type { ShellPreferences } from '../preferences/useShellPreferences.ts'

/** What a move works with, as it stands at this moment: a question to the person may take its time. */
export interface MovesGiven extends Pick<ShellPreferences, 'writePreference'> {
  readonly scopes: ScopeRepository
  readonly failed: Failed
  /** Has the organisation and its index read again. */
  readonly treeChanged: () => void
  readonly writable: (path: string) => boolean
  /** The id of a scope that the organisation lists. */
  readonly idOf: (path: string) => string | undefined
  /** Told where a view was asked for that its scope does not have. */
  readonly viewGone: (place: Place) => void
}

/** The moves of one window. All that a move changes lands in the frame at once, so that no drawing sees half of it. */
export function movesOn(
  frame: FrameStore,
  now: () => MovesGiven,
): Pick<ShellMoves, 'close' | 'go' | 'readAgain'> {
  let lastMove = 0
  const lists = listsLeft()

  function go(asked: Partial<Place>, how: Going = {}): void {
    const state = frame.get()
    const { place, under } = state
    const named = { scope: scopeUp(state), ...asked }
    const to = how.by || how.asWritten ? named : lists.takenUp(named, place)
    const isHere = to.scope === scopeUp(state)
    // A panel opens beside what stands there.
    if (isHere && isFramePanel(to.page)) return choose(frame, { panel: to.page })

    const isBeneath = isAround(place) && samePlace(under?.at(-1), heldPlace(to).place)
    if (isBeneath) return comeBack(how)
    // What stands under a page around the whole is not left, but for another page.
    const leavesNothing = isHere && isAround(to) && (isAround(place) || !pageOver(place))
    if (leavesNothing) return standOver(to, how)
    throughGuard(frame, to, () => move(to, how), how.stay)
  }

  function close(): void {
    const { place, under } = frame.get()
    throughGuard(frame, under?.at(-1) ?? { scope: place.scope, page: 'home' }, () => comeBack({}))
  }

  function comeBack(how: Going): void {
    const state = frame.get()
    const below = state.under?.at(-1)
    if (!below) return move({ scope: scopeUp(state), page: 'home' }, how)
    const { finding: _earlier, ...place } = below
    tell({ place, under: state.under?.slice(0, -1) }, how)
  }

  function move(to: Place, how: Going): void {
    lastMove += 1
    const { open, session, place } = frame.get()
    const { on, overScope } = pageRow(to.page)
    if (open && overScope && to.scope === ROOT_SCOPE) {
      // The page reads what is stored, so what was changed here has to get there. A failed save tells of itself.
      session?.save().then(
        () => now().treeChanged(),
        () => undefined,
      )
      return standOver(to, how)
    }
    if (isAround(to) && to.scope === scopeUp({ open, place })) return standOver(to, how)
    if (on === 'home' || on === 'frame') return land(arriveAt(to), how)
    if (session && open?.path === to.scope)
      return how.over ? standOver(to, how) : showInScope(session, to, how)

    const own = lastMove
    openScope(to, how, () => own === lastMove).catch((cause: unknown) =>
      now().failed('openScopeAt', cause, 'picker.loadFailed'),
    )
  }

  function standOver(to: Place, how: Going): void {
    const { place, under = [] } = frame.get()
    // One page around the whole takes the place of another, and a page asked again its own.
    const isReplaced = isAround(place) || place.page === to.page
    tell({ ...heldPlace(to), under: isReplaced ? under : [...under, place] }, how)
  }

  function showInScope(session: OpenSession, to: Place, how: Going): void {
    const { open, ...at } = arriveAt(to, session.snapshot())
    if (!open) return landAtHome(to, at, how)
    if (open.activeDiagramId) session.showView(open.activeDiagramId)
    const { place, under = [] } = frame.get()
    // The view under a page stays as it was looked at.
    const view = viewUp({ place, under })
    const below = at.under?.map((each) => (view && view.id === each.id ? view : each)) ?? []
    // So does the scope whose last view was deleted: only there can that be undone.
    const isBare = ({ scope, page }: Place) => scope === to.scope && !page
    const bare = viewUp(at) ? [] : [place, ...under].filter(isBare)
    tell({ ...at, under: [...bare, ...below] }, how)
  }

  async function openScope(to: Place, how: Going, isLast: () => boolean): Promise<void> {
    const { scopes, idOf } = now()
    const { scope: path } = heldPlace(to).place
    const known = idOf(path)
    const scope = await readScopeKnown(scopes, path, known)
    if (!isLast()) return
    if (!scope) return openUnkept(to, how, { isLast, wasListed: known !== undefined })
    const arrival = arriveAt(to, scope)
    if (arrival.open) land(arrival, how)
    else landAtHome(to, arrival, how)
  }

  /** Nothing is stored there: a place that somebody means to begin is made, or only looked at. */
  async function openUnkept(
    to: Place,
    how: Going,
    { isLast, wasListed }: { readonly isLast: () => boolean; readonly wasListed: boolean },
  ): Promise<void> {
    const { scopes, failed, treeChanged, writable } = now()
    const { scope: path, page, id } = heldPlace(to).place
    // Without saying which, only a view that the scope already has can be shown. A drawing is asked for by its id.
    const asksForAnyView = isViewPageName(page) && page !== 'drawing' && !id
    // The home of such a scope says what keeps it from being opened.
    if (asksForAnyView || misnamedFolder(path)) return land(arriveAt({ scope: path, page: 'home' }), how)

    const notThere = (where: string) => {
      treeChanged()
      how.stay?.()
      failed(where, 'shell.scopeGone', 'picker.loadFailed')
    }
    // A scope that was listed has been removed since: made again, it would come back empty.
    const opensOnNothing = pageRow(page).on === 'scope' && !id
    if (wasListed || !opensOnNothing) return notThere('organisation.open.gone')

    const name = scopePathLabel(path)
    if (!writable(path)) return land(arriveAt(to, unkept(path, name)), how)
    await ensureScope(scopes, path, { name })
    const made = await readScope(scopes, path)
    if (!isLast()) return treeChanged()
    if (!made) return notThere('organisation.open.unwritten')
    land(arriveAt(to, made), how)
    treeChanged()
  }

  /** The scope is there, and what was asked for in it is not. */
  function landAtHome(to: Place, home: Arrival, how: Going): void {
    land(home, how)
    if (isViewPageName(to.page) && to.id !== undefined) now().viewGone(to)
  }

  /** Leaves what was up for a home, or for a scope that is opened. */
  function land({ open, ...at }: Arrival, how: Going): void {
    const { opening } = frame.get()
    tell({ ...at, open, session: undefined, opening: open ? opening + 1 : opening }, how)
    if (open) void now().writePreference({ lastScope: open.path })
    else now().treeChanged()
  }

  function tell({ place: to, ...at }: FramePatch & Pick<Arrival, 'place'>, { by, arrived }: Going): void {
    const { place, movedBy } = frame.get()
    // A walk through findings goes on over many places.
    const next = { ...to, ...given({ finding: to.finding ?? place.finding }) }
    const isSame = samePlace(place, next)
    lists.leave(place, next)
    frame.set({
      asked: undefined,
      pointed: undefined,
      under: undefined,
      ...at,
      place: next,
      movedBy: isSame ? movedBy : by,
    })
    // A page around the whole comes up without a question, and words typed under it stay.
    if (!isSame && !draftHeld()) placeLeft()
    arrived?.()
  }

  function readAgain(): void {
    const { open: before } = frame.get()
    if (!before) return
    const { scopes, failed } = now()
    readScope(scopes, before.path)
      .then((scope) => {
        const state = frame.get()
        if (state.open?.path !== before.path) return
        if (!scope) return land(arriveAt({ scope: ROOT_SCOPE, page: 'home' }), {})
        const { open = scope } = arriveAt(viewUp(state) ?? { scope: scope.path }, scope)
        frame.set({ open, opening: state.opening + 1, session: undefined })
      })
      .catch((cause: unknown) => failed('reloadOpenProject', cause, 'picker.loadFailed'))
  }

  return { go, close, readAgain }
}

/** Whether a page stands around whatever is shown, as the preferences do. */
const isAround = ({ page }: Place) => pageRow(page).on === 'frame'

/** A scope that is looked at without being stored. */
function unkept(path: string, name: string): ScopeSnapshot {
  return { ...bareScope(path, name), id: '', revision: '', images: [] }
}
