import { createContext, use } from 'react'

import type { RoadmapFacts } from './roadmapFacts.ts'

/** What the rows and readers of the roadmap share. It holds while the person moves through time. */
export interface Roadmap extends RoadmapFacts {
  readonly picked: string | undefined
  /** Picked again a record is let go. */
  pick(id: string): void
  /** The rows of what the picked plan changes and moves. */
  readonly related: ReadonlySet<string>
  /** Something is typed in the find field. */
  readonly finding: boolean
  /** Whether one of these texts holds what is typed. */
  finds(...texts: readonly string[]): boolean
}

export const RoadmapContext = createContext<Roadmap | undefined>(undefined)

export function useRoadmap(): Roadmap {
  const roadmap = use(RoadmapContext)
  if (!roadmap) throw new Error('no roadmap is around this row')
  return roadmap
}

/** How a row stands towards what is picked. */
export function pickedAs({ picked, related }: Roadmap, id: string): 'self' | 'related' | undefined {
  if (picked === id) return 'self'
  return related.has(id) ? 'related' : undefined
}
