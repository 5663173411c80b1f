import { useCallback, useEffect, useState } from 'react'

import { summaryOf } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { NOT_LISTED } from '#renderer/model/scopes/scopeTree.ts'
import type { OrganisationListing } from '#renderer/shell/parts/shellParts.ts'
import type { Failed } from '#renderer/shell/parts/useShellServices.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

export interface Listing extends OrganisationListing {
  /** Nothing has asked for another listing since. */
  readonly listedNow: boolean
  readonly refresh: () => void
}

interface Answer extends OrganisationListing {
  /** The refresh that it answers. */
  readonly of: number
}

/** The scopes of the organisation, listed again at every refresh. */
export function useListing(scopes: ScopeRepository, failed: Failed): Listing {
  const [revision, setRevision] = useState(0)
  const [{ of, ...answer }, setAnswer] = useState<Answer>({
    of: -1,
    tree: NOT_LISTED,
    listed: false,
    listFailed: false,
  })
  const latest = useLatest(failed)

  useEffect(() => {
    let isWanted = true
    const take = (listed: Pick<Answer, 'listFailed' | 'tree'>) => {
      if (isWanted) setAnswer({ of: revision, listed: true, ...listed })
    }
    scopes.tree().then(
      (tree) => take({ tree: summaryOf(tree), listFailed: false }),
      (cause: unknown) => {
        if (isWanted) latest.current('organisation.list', cause, 'picker.listFailed')
        take({ tree: NOT_LISTED, listFailed: true })
      },
    )
    return () => {
      isWanted = false
    }
  }, [scopes, revision, latest])

  const refresh = useCallback(() => setRevision((count) => count + 1), [])
  return { ...answer, listedNow: answer.listed && of === revision, refresh }
}
