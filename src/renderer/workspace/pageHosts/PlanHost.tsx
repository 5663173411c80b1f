import { PlanPage } from '#renderer/lazyParts.ts'

import { usePlanPages } from '../actions/usePlanPages.ts'

/** One plan of the open scope. */
export function PlanHost() {
  return <PlanPage access={usePlanPages()} />
}
