import type { ReactNode } from 'react'

import { BlocksProvider } from '../buildingBlocks/blocksContext.ts'
import { useBlocksAccess } from '../buildingBlocks/useBlocksAccess.ts'
import { ReferencesProvider } from '../references/referencesContext.ts'
import { TopicsProvider } from '../topics/topicsContext.ts'
import { useTopicsAccess } from '../topics/useTopicsAccess.ts'
import { useHomeReferences } from './useHomeReferences.ts'

/** Gives the screens of a home what is kept across the organisation. */
export function WithRecords({ children }: { readonly children: ReactNode }) {
  return (
    <TopicsProvider value={useTopicsAccess()}>
      <BlocksProvider value={useBlocksAccess()}>
        <ReferencesProvider value={useHomeReferences()}>{children}</ReferencesProvider>
      </BlocksProvider>
    </TopicsProvider>
  )
}
