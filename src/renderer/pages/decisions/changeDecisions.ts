import { decisionsChanged } from '#renderer/model/allCommands/listsToCommands.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import { decisionList } from '#renderer/model/kinds/workingModel.ts'
import { landStep } from '#renderer/session/landStep.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'

type Decisions = readonly Decision[]

/**
 * Given the decisions as they stand now, `change` answers all of them as they should become, or nothing where that can
 * no longer be. Answers whether they have become so; a refusal the person has then been told.
 */
export function changeDecisions(
  session: Pick<ModelSession, 'dispatch' | 'indexed'>,
  change: (held: Decisions) => Decisions | undefined,
): boolean {
  const model = session.indexed()
  const next = change(decisionList(model))
  return next !== undefined && landStep(session, decisionsChanged(model, next))
}
