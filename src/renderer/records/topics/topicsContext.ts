import { createContext, use } from 'react'

import type { TopicsAccess } from './topicsAccess.ts'

const TopicsContext = createContext<TopicsAccess | undefined>(undefined)

export const TopicsProvider = TopicsContext.Provider

/** The topics of the organisation; nothing outside its homes. */
export function useTopics(): TopicsAccess | undefined {
  return use(TopicsContext)
}
