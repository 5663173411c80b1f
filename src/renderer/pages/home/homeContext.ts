import { createContext, use } from 'react'

import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'

import type { OrganisationPages } from './facts/organisationPages.ts'
import type { OrganisationHome } from './state/useOrganisation.ts'

/** The home that is up: of the organisation, or of a scope. */
export interface HomeUp extends Pick<OrganisationHome, 'dialogs' | 'undo' | 'views'> {
  readonly path: string
  /** As the organisation lists it. */
  readonly here: ScopeSummary
  readonly mayWrite: boolean
  /** Both are absent until the scope is read. */
  readonly scope?: ScopeSnapshot
  readonly pages?: OrganisationPages
}

export const HomeContext = createContext<HomeUp | undefined>(undefined)

export function useHome(): HomeUp {
  const home = use(HomeContext)
  if (!home) throw new Error('Only the parts of a home ask which one is up.')
  return home
}
