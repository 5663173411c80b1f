import { useEffect, useState } from 'react'

import { readScopeKnown, type ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

interface HomeReading {
  readonly scope?: ScopeSnapshot | undefined
  /** The last reading brought nothing. */
  readonly isFailed: boolean
}

export const useHomeScope = (home: string): ScopeSnapshot | undefined => useHomeReading(home).scope

/** The scope whose home is up, read again whenever the organisation has answered or what its scopes hold has changed. */
export function useHomeReading(home: string): HomeReading {
  const { scopes } = useShell().repositories
  const { organisation, services, tree: read } = useParts()
  const { tree } = organisation
  const { models, answered } = read
  const [held, hold] = useState<ScopeSnapshot>()
  const [unread, setUnread] = useState<string>()
  const failed = useLatest(services.failed)

  useEffect(() => {
    let isWanted = true
    const id = scopeAt(tree, home)?.id
    readScopeKnown(scopes, home, id).then(
      (scope) => {
        if (!isWanted) return
        hold(scope)
        setUnread(undefined)
      },
      (cause: unknown) => {
        failed.current('organisation.root', cause)
        if (isWanted) setUnread(home)
      },
    )
    return () => {
      isWanted = false
    }
  }, [scopes, home, tree, models, answered, failed])

  return { scope: held?.path === home ? held : undefined, isFailed: unread === home }
}
