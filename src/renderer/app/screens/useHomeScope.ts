import { useEffect, useState } from 'react'

import type { AppParts } from '#renderer/app/parts/appParts.ts'
import { readScope, type ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

/** The scope whose home is up, read again whenever the organisation is listed again. */
export function useHomeScope({ nav, organisation, props, services }: AppParts): ScopeSnapshot | undefined {
  const { home } = nav
  const { scopes } = props.repositories
  const [read, setRead] = useState<ScopeSnapshot>()
  const failed = useLatest(services.failed)

  useEffect(() => {
    let isWanted = true
    readScope(scopes, home).then(
      (scope) => isWanted && setRead(scope),
      // The page says less, and the listing has told why.
      (cause: unknown) => failed.current('organisation.root', cause),
    )
    return () => {
      isWanted = false
    }
  }, [scopes, home, organisation.tree, failed])

  return read?.path === home ? read : undefined
}
