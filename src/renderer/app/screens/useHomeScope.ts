import { useEffect, useState } from 'react'

import type { AppParts } from '#renderer/app/parts/appParts.ts'
import { readScopeKnown, type ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

/** The scope whose home is up, read again whenever the organisation is listed again. */
export function useHomeScope(
  home: string,
  { organisation, props, services }: AppParts,
): ScopeSnapshot | undefined {
  const { tree } = organisation
  const { scopes } = props.repositories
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
