import { lazyPart } from '#renderer/kit/lazy/lazyPart.tsx'
import { Arriving } from '#renderer/kit/pages/Arriving.tsx'

import type { AgentsPageProps } from './AgentsPage.tsx'

/** Fetched with its words once somebody looks at what agents do. */
export const LazyAgentsPage = lazyPart<AgentsPageProps>(
  async () => {
    const [page, words] = await Promise.all([import('./AgentsPage.tsx'), import('../words/agents.ts')])
    words.registerAgentsStrings()
    return page.AgentsPage
  },
  { fallback: Arriving },
)
