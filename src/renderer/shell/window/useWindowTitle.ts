import { useEffect } from 'react'

import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'

import type { HostParts } from '../sources/shell.ts'

interface WindowTitle {
  readonly showTitle: HostParts['showTitle']
  readonly project: ScopeSnapshot | undefined
  /** The organisation above the open scope. */
  readonly groupName: string
  readonly organisationName: string
  readonly home: string
  readonly homeName: string | undefined
  /** The word for the screen. */
  readonly here: string | undefined
  /** Stands before all else, while an example is visited. */
  readonly before: string | undefined
}

export function useWindowTitle(given: WindowTitle): void {
  const { showTitle, project, groupName, organisationName, home, homeName, here, before } = given
  const organisation = project ? groupName : organisationName
  const scope = project ? project.model.name : home === ROOT_SCOPE ? undefined : homeName

  useEffect(
    () => showTitle(organisation, scope, here, before),
    [showTitle, organisation, scope, here, before],
  )
}
