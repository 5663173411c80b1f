import { createContext, use } from 'react'

import type { TopicsAccess } from './topicsAccess.ts'

const TopicsContext = createContext<TopicsAccess | undefined>(undefined)

export const TopicsProvider = TopicsContext.Provider

/** The topics of the organisation, on its homes and the pages over them. */
export function useTopics(): TopicsAccess {
  const access = use(TopicsContext)
  if (!access) throw new Error('no topics are around this part of the screen')
  return access
}
