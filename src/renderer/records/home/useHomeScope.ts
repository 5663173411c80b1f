import { useEffect, useState } from 'react'

import { readScopeKnown, type ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

/** The scope whose home is up, read again whenever the organisation or what its scopes hold has changed. */
export function useHomeScope(home: string): ScopeSnapshot | undefined {
  const { scopes } = useShell().repositories
  const { organisation, services, tree: read } = useParts()
  const { tree } = organisation
  const { models } = read
  const [held, hold] = useState<ScopeSnapshot>()
  const failed = useLatest(services.failed)

  useEffect(() => {
    let isWanted = true
    const id = scopeAt(tree, home)?.id
    readScopeKnown(scopes, home, id).then(
      (scope) => isWanted && hold(scope),
      // The page says less, and the listing has told why.
      (cause: unknown) => failed.current('organisation.root', cause),
    )
    return () => {
      isWanted = false
    }
  }, [scopes, home, tree, models, failed])

  return held?.path === home ? held : undefined
}
