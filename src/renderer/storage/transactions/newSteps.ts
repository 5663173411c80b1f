import type { Refused } from '#renderer/model/repositories/repositories.ts'
import type { ScopeWork } from '#renderer/model/repositories/scopeWork.ts'
import { type Step, STEP_ELSEWHERE } from '#renderer/model/scopes/scopeSteps.ts'

/**
 * Picks the steps of a work that have not landed, so that work sent again lands once. It also remembers the steps
 * that it was given; `landedAt` answers the scope in which a step has landed before.
 */
export function newSteps(
  landedAt: (stepId: string) => Promise<string | undefined>,
): (work: ScopeWork) => Promise<Step[] | Refused> {
  const sentTo = new Map<string, string>()
  return async ({ scope, steps }) => {
    const fresh: Step[] = []
    for (const step of steps) {
      const { stepId } = step
      const known = sentTo.get(stepId) ?? (await landedAt(stepId))
      if (known !== undefined && known !== scope) return { refused: STEP_ELSEWHERE, scope, stepId }
      if (known === undefined) fresh.push(step)
      sentTo.set(stepId, scope)
    }
    return fresh
  }
}
