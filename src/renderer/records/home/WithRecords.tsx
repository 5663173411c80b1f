import type { ReactNode } from 'react'

import { ReferencesProvider } from '../references/referencesContext.ts'
import { TopicsProvider } from '../topics/topicsContext.ts'
import { useTopicsAccess } from '../topics/useTopicsAccess.ts'
import { useHomeReferences } from './useHomeReferences.ts'

/** Gives the screens of a home what is kept across the organisation. */
export function WithRecords({ children }: { readonly children: ReactNode }) {
  return (
    <TopicsProvider value={useTopicsAccess()}>
      <ReferencesProvider value={useHomeReferences()}>{children}</ReferencesProvider>
    </TopicsProvider>
  )
}
