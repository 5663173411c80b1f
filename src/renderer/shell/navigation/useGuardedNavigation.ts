import { useMemo } from 'react'

import type { FrameStore } from '../frame/frameStore.ts'
import { throughGuard } from '../frame/throughGuard.ts'
import type { ShellNavigation } from '../parts/navigation.ts'

/** The navigation as screens are handed it: every move asks first what it would lose. */
export function useGuardedNavigation(nav: ShellNavigation, frame: FrameStore): ShellNavigation {
  const { goHome, enter, openScopeAt } = nav
  const guarded = useMemo(
    (): Pick<ShellNavigation, 'enter' | 'goHome' | 'openScopeAt'> => ({
      goHome: (path) => throughGuard(frame, { scope: path, page: 'home' }, () => goHome(path)),
      enter: (scope, page, ends) =>
        throughGuard(frame, { scope: scope.path }, () => enter(scope, page, ends), ends?.nothing),
      openScopeAt: (path, page, ends) =>
        throughGuard(frame, { scope: path }, () => openScopeAt(path, page, ends), ends?.nothing),
    }),
    [frame, goHome, enter, openScopeAt],
  )
  return { ...nav, ...guarded }
}
