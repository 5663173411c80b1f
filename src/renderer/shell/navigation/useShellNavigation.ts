import { type RefObject, useCallback, useMemo, useRef, useState } from 'react'

import { ROOT_SCOPE, scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import { ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope, readScopeKnown, type ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'
import { isViewPageName } from '#shared/places/pages.ts'

import type { Boot } from '../parts/appProps.ts'
import type { MoveEnds, ShellNavigation } from '../parts/navigation.ts'
import type { Failed } from '../parts/useShellServices.ts'
import { opensOnNothing, pageLanding, type ScopePage } from '../places/scopePage.ts'
import { useLatest } from '../places/useLatest.ts'
import type { ShellPreferences } from '../preferences/useShellPreferences.ts'
import type { SourceChanges } from '../sources/providerParts.ts'

interface NavigationGiven extends Pick<Boot, 'initialHome' | 'initialPage' | 'initialProject'> {
  readonly scopes: ScopeRepository
  readonly changes: SourceChanges | undefined
  readonly prefs: Pick<ShellPreferences, 'writePreference'>
  readonly failedRef: Readonly<RefObject<Failed>>
  readonly refreshTree: () => void
  readonly refreshIndex: () => void
  readonly writable: (path: string) => boolean
  /** The id of a scope that the organisation lists. */
  readonly idOf: (path: string) => string | undefined
}

type Standing = Pick<ShellNavigation, 'home' | 'initialPage' | 'project' | 'reloadKey'>

/** Holds which scope is open, and moves to another or to a home. Of several moves the one asked for last lands. */
export function useShellNavigation(given: NavigationGiven): ShellNavigation {
  const [standing, setStanding] = useState<Standing>(() => ({
    home: given.initialHome ?? ROOT_SCOPE,
    reloadKey: 0,
    ...(given.initialProject && { project: given.initialProject }),
    ...(given.initialPage && { initialPage: given.initialPage }),
  }))
  const latest = useLatest(given)
  const lastMove = useRef(0)

  const moves = useMemo(() => {
    /** Begins a move; answers whether no other has begun since. */
    const begin = () => {
      lastMove.current += 1
      const move = lastMove.current
      return () => move === lastMove.current
    }
    const readTreeAgain = () => {
      latest.current.refreshTree()
      latest.current.refreshIndex()
    }
    const showHome = (home: string) => {
      setStanding(({ reloadKey }) => ({ home, reloadKey }))
      readTreeAgain()
    }
    const show = (scope: ScopeSnapshot, page: ScopePage | undefined, ends: MoveEnds = {}) => {
      const landing = pageLanding(scope, page)
      if (landing.home) return (ends.home ?? showHome)(scope.path)
      const { page: initialPage, activeDiagramId = scope.activeDiagramId } = landing
      setStanding(({ home, reloadKey }) => ({
        home,
        reloadKey,
        project: { ...scope, activeDiagramId },
        ...(initialPage && { initialPage }),
      }))
      void latest.current.prefs.writePreference({ lastScope: scope.path })
    }

    const openAt = async (
      path: string,
      page: ScopePage | undefined,
      ends: MoveEnds,
      isLast: () => boolean,
    ) => {
      const { scopes, idOf, writable, refreshTree } = latest.current
      const known = idOf(path)
      const scope = await readScopeKnown(scopes, path, known)
      if (!isLast()) return ends.nothing?.()
      if (scope) return show(scope, page, ends)
      if (asksAnyView(page)) return (ends.home ?? showHome)(path)

      const comesToNothing = () => {
        refreshTree()
        ends.nothing?.()
      }
      // A scope that was listed has been removed since: made again, it would come back empty.
      if (known !== undefined || !opensOnNothing(page)) return comesToNothing()

      const name = scopePathLabel(path)
      if (!writable(path)) return show(unkept(path, name), page, ends)
      await ensureScope(scopes, path, { name })
      const made = await readScope(scopes, path)
      if (!made) return comesToNothing()
      if (isLast()) show(made, page, ends)
      else ends.nothing?.()
      readTreeAgain()
    }

    return {
      goHome(path: string) {
        begin()
        showHome(path)
      },
      enter(scope: ScopeSnapshot, page?: ScopePage, ends?: MoveEnds) {
        begin()
        show(scope, page, ends)
      },
      openScopeAt(path: string, page?: ScopePage, ends: MoveEnds = {}) {
        openAt(path, page, ends, begin()).catch((cause: unknown) => {
          ends.nothing?.()
          latest.current.failedRef.current('openScopeAt', cause, 'picker.loadFailed')
        })
      },
    }
  }, [latest])

  const setHome = useCallback((home: string) => setStanding((now) => ({ ...now, home })), [])

  const path = standing.project?.path
  const reloadOpenProject = useCallback(() => {
    if (path === undefined) return
    const { scopes, refreshTree, failedRef } = latest.current
    readScope(scopes, path)
      .then((scope) => {
        setStanding((now) => (now.project?.path === path ? readAgain(now, scope) : now))
        if (!scope) refreshTree()
      })
      .catch((cause: unknown) => failedRef.current('reloadOpenProject', cause, 'picker.loadFailed'))
  }, [path, latest])

  const { changes } = given
  const watchOpenProject = useMemo(
    () => (path === undefined || !changes ? undefined : (changed: () => void) => changes(path, changed)),
    [path, changes],
  )

  return { ...standing, ...moves, setHome, reloadOpenProject, ...(watchOpenProject && { watchOpenProject }) }
}

/** Without saying which, only a view that the scope already has can be shown. A drawing is asked for by its id. */
function asksAnyView(page: ScopePage | undefined): boolean {
  return isViewPageName(page?.page) && page?.page !== 'drawing' && !page?.id
}

function readAgain({ project: _project, ...now }: Standing, scope: ScopeSnapshot | undefined): Standing {
  return scope ? { ...now, project: scope, reloadKey: now.reloadKey + 1 } : now
}

/** A scope that is looked at without being stored. */
function unkept(path: string, name: string): ScopeSnapshot {
  return { ...bareScope(path, name), id: '', revision: '', images: [] }
}
