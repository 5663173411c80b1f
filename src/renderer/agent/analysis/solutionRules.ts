import { explainedBy } from '#renderer/model/analysis/causeLinks.ts'
import { isCauseMerged, isRootCause } from '#renderer/model/analysis/causes.ts'
import { causeLabel, findCause } from '#renderer/model/analysis/labels.ts'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import { causeList, decisionsOf, type Model } from '#renderer/model/kinds/workingModel.ts'
import type { AgentRefusal } from '#shared/agentTools/agentAnswer.ts'

import { recordNamed } from '../writes/recordNamed.ts'
import { wrong } from '../writes/wrong.ts'

/** Refuses a cause that a solution cannot take on, and says which one it could. */
export function notRoot(cause: Cause, model: Model): AgentRefusal | undefined {
  const label = causeLabel(cause)
  if (isCauseMerged(cause)) {
    return wrong(
      `${label} was merged into another cause and is history. Address the cause it was merged into instead.`,
    )
  }
  if (isRootCause(cause)) return undefined
  const behind = explainedBy(causeList(model), cause.id).map(causeLabel)
  return wrong(
    behind.length > 0
      ? `${label} is not a root cause: ${behind.join(', ')} explains it. A solution addresses a root cause — address a root cause behind it, or keep asking why until you reach one.`
      : `${label} is not a root cause. A solution addresses a root cause, and a cause becomes one when a person says so: ask them, and only then make it one (cause.update with root true).`,
  )
}

export function causeNamed(said: string | null, model: Model): Cause | AgentRefusal {
  const causes = causeList(model)
  return recordNamed('cause', said, (id) => findCause(causes, id))
}

/** How a solution comes back that a signed decision holds; empty where none does. */
export function reopenHint({ state, decision = '' }: Solution, model: Model): string {
  const record = decisionsOf(model).get(decision)
  if (state !== 'adopted' || record?.status !== 'accepted') return ''
  return ` To reopen, supersede ${formatAdrNumber(record.number)} on the Decisions page.`
}
