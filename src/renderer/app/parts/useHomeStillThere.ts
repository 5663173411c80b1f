import { useEffect } from 'react'

import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { ShellNavigation } from '#renderer/shell/parts/navigation.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { Listing } from './useListing.ts'

interface HomeGiven {
  readonly organisation: Listing
  readonly nav: Pick<ShellNavigation, 'home' | 'project' | 'setHome'>
  /** The page up. */
  readonly page: string | undefined
  readonly notify: Notify
  readonly s: Translate
}

/** Gives up the home of a scope that is gone, and says so; the organisation stands in its place. */
export function useHomeStillThere(given: HomeGiven): void {
  const { tree, listedNow, listFailed } = given.organisation
  const { home, project } = given.nav
  const listed = [...flattenScopes(tree).map(({ path }) => path), ...(tree.unreadable ?? [])]
  const isThere = home === ROOT_SCOPE || listed.includes(home)
  // A scope just made is missing from the listing before.
  const isGone = !project && listedNow && !listFailed && !isThere
  const latest = useLatest(given)

  useEffect(() => {
    if (!isGone) return
    const { nav, notify, page, s } = latest.current
    nav.setHome(ROOT_SCOPE)
    const key = page === 'settings' ? 'shell.placeNoScopeSettings' : 'shell.placeNoScope'
    notify(s(key, { scope: home }), 'info')
  }, [isGone, home, latest])
}
