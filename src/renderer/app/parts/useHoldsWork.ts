import { useEffect, useState } from 'react'

import { type ModelAt, organisationHoldsWork } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import type { HomeActs } from '#renderer/shell/parts/shellParts.ts'

import type { Listing } from './useListing.ts'

/** Whether the organisation holds anything yet. */
export function useHoldsWork(
  scopes: ScopeRepository,
  { listedNow, tree }: Listing,
  /** Read again whenever what a scope holds has changed. */
  models: readonly ModelAt[],
): Pick<HomeActs, 'holdsWork' | 'ready'> {
  const [holdsWork, setHoldsWork] = useState<boolean>()
  const isSeen = tree.children.length > 0

  useEffect(() => {
    // Until the new listing is there, the frame would call an organisation that has just got its name “New organisation”.
    if (!listedNow) return undefined
    let isWanted = true
    // Where the listing shows it, nothing is read for it: the first screen waits for this answer.
    const asked = isSeen ? Promise.resolve(true) : organisationHoldsWork(scopes)
    asked
      // Whatever would not read may be work, and the listing has told why.
      .catch(() => true)
      .then((holds) => isWanted && setHoldsWork(holds))
      .catch(() => undefined)
    return () => {
      isWanted = false
    }
  }, [scopes, listedNow, tree, models, isSeen])

  return { ready: holdsWork !== undefined, holdsWork: holdsWork === true }
}
