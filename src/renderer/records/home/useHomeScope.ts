import { useEffect, useState } from 'react'

import { readScopeKnown, type ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

/** The scope whose home is up, read again whenever the organisation is listed again. */
export function useHomeScope(home: string): ScopeSnapshot | undefined {
  const { scopes } = useShell().repositories
  const { organisation, services } = useParts()
  const { tree } = organisation
  const [read, setRead] = useState<ScopeSnapshot>()
  const failed = useLatest(services.failed)

  useEffect(() => {
    let isWanted = true
    const id = scopeAt(tree, home)?.id
    readScopeKnown(scopes, home, id).then(
      (scope) => isWanted && setRead(scope),
      // The page says less, and the listing has told why.
      (cause: unknown) => failed.current('organisation.root', cause),
    )
    return () => {
      isWanted = false
    }
  }, [scopes, home, tree, failed])

  return read?.path === home ? read : undefined
}
