import { type ReactNode, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { flattenScopes, isListed } from '#renderer/model/treeIndex/scopeTree.ts'
import { topicsInForce } from '#renderer/model/treeIndex/topics.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { namesOfScopes } from '../scopeFields/namesOfScopes.ts'
import { principlesAccess, type PrinciplesGiven } from './principlesAccess.ts'
import { PrinciplesProvider } from './principlesContext.ts'

export interface ScopePrinciplesProps extends Pick<PrinciplesGiven, 'go' | 'makeId' | 'today'> {
  /** The path of the open scope. */
  readonly scope: string
  readonly index: TreeIndex
  /** The organisation as it was last listed. */
  readonly listing: ScopeSummary
  readonly children: ReactNode
}

/** Gives the screens of the open scope its principles, anew whenever these may have changed. */
export function ScopePrinciples({ scope, index, listing, today, children, ...acts }: ScopePrinciplesProps) {
  const { t } = useStrings()
  const session = useScopeSession()
  const latest = useLatest(acts)
  // The whole organisation is gone through once for each listing, and not with every change of the scope.
  const around = useMemo(
    () => ({
      // Before the organisation is listed nobody knows what could not be read. The open scope itself is at hand.
      unread: isListed(listing) ? index.unread().filter((path) => path !== scope) : [ROOT_SCOPE],
      topics: topicsInForce(scope, flattenScopes(listing), today),
      scopeLabel: namesOfScopes(listing, t),
    }),
    [scope, index, listing, today, t],
  )
  const access = useMemo(
    () =>
      principlesAccess({
        ...around,
        session,
        here: scope,
        index,
        makeId: (prefix) => latest.current.makeId(prefix),
        today,
        go: (to) => latest.current.go(to),
        t,
      }),
    [around, session, scope, index, today, t, latest],
  )
  return <PrinciplesProvider value={access}>{children}</PrinciplesProvider>
}
