import { type ReactNode, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { flattenScopes, isListed } from '#renderer/model/treeIndex/scopeTree.ts'
import { topicsInForce } from '#renderer/model/treeIndex/topics.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useSameRecord } from '#renderer/shell/places/useSameRecord.ts'

import { useScopeNames } from '../scopeFields/useScopeNames.ts'
import { principlesAccess } from './principlesAccess.ts'
import { PrinciplesContext } from './principlesContext.ts'

interface ScopePrinciplesProps {
  /** The path of the open scope. */
  readonly scope: string
  readonly children: ReactNode
}

/** Gives the screens of the open scope its principles, anew whenever these may have changed. */
export function ScopePrinciples({ scope, children }: ScopePrinciplesProps) {
  const { t } = useStrings()
  const nameOfScope = useScopeNames()
  const session = useScopeSession()
  const { moves, organisation, props, todayDay: today, tree } = useParts()
  const { index } = tree
  const { tree: listing } = organisation
  const { makeId } = props
  const { go } = moves

  // The whole organisation is gone through once for each listing, and not with every change of the scope.
  const around = useMemo(
    () => ({
      // Before the organisation is listed nobody knows what could not be read. The open scope itself is at hand.
      unread: isListed(listing) ? index.unread().filter((path) => path !== scope) : [ROOT_SCOPE],
      topics: topicsInForce(scope, flattenScopes(listing), today),
      nameOfScope,
    }),
    [scope, index, listing, today, nameOfScope],
  )
  const given = useSameRecord({ ...around, session, here: scope, index, makeId, today, go, t })
  const access = useMemo(() => principlesAccess(given), [given])
  return <PrinciplesContext value={access}>{children}</PrinciplesContext>
}
