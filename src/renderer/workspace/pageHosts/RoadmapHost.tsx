import { RoadmapPage } from '#renderer/lazyParts.ts'

import { usePlanPages } from '../actions/usePlanPages.ts'

/** The plans of the open scope, and of those below it. */
export function RoadmapHost() {
  return <RoadmapPage access={usePlanPages()} />
}
