import { createContext, type ReactNode, use } from 'react'

import type { RefFields } from '#renderer/model/references/parseRef.ts'
import type { Referable } from '#renderer/model/references/referables.ts'

/** What the texts of a place can refer to, and how a reference is drawn there. */
export interface ReferencesAccess {
  /** The very same list while no record changed, so that a large scope is read through once. */
  referables(): readonly Referable[]
  /** Nothing where the record is gone. */
  draw(fields: RefFields): ReactNode
}

const ReferencesContext = createContext<ReferencesAccess | undefined>(undefined)

export const ReferencesProvider = ReferencesContext.Provider

/** Nothing where texts refer to no records. */
export function useReferences(): ReferencesAccess | undefined {
  return use(ReferencesContext)
}
