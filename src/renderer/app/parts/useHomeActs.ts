import { useEffect, useState } from 'react'

import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { changeScope } from '#renderer/model/repositories/changeScopes.ts'
import { organisationHoldsWork } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { HomeActs } from '#renderer/shell/parts/shellParts.ts'
import type { Failed } from '#renderer/shell/parts/useShellServices.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import type { Listing } from './useListing.ts'

interface ActsGiven {
  readonly scopes: ScopeRepository
  readonly organisation: Listing
  readonly treeChanged: () => void
  readonly notify: Notify
  readonly failed: Failed
}

/** What the first page needs of the organisation: whether it holds anything yet, and a way to name it. */
export function useHomeActs(given: ActsGiven): Pick<HomeActs, 'holdsWork' | 'nameOrganisation' | 'ready'> {
  const { scopes, organisation } = given
  const [holdsWork, setHoldsWork] = useState<boolean>()
  const latest = useLatest(given)
  const { listed, tree } = organisation
  const isSeen = tree.children.length > 0

  useEffect(() => {
    if (!listed) return undefined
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
  }, [scopes, listed, tree, isSeen])

  return {
    ready: holdsWork !== undefined,
    holdsWork: holdsWork === true,
    nameOrganisation(name, { message, severity }) {
      const { treeChanged, notify, failed } = latest.current
      const rename = () => [{ type: 'project.settings', patch: { name } }]
      changeScope(scopes, ROOT_SCOPE, rename).then(
        () => {
          treeChanged()
          notify(message, severity)
        },
        (cause: unknown) => failed('organisation.settings', cause, 'shell.notKept'),
      )
    },
  }
}
