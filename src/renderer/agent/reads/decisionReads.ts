import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import { decisionList, decisionsOf } from '#renderer/model/kinds/workingModel.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { ReadView } from '../session/toolView.ts'
import { decisionNamed } from '../writes/decisionNamed.ts'
import { decisionLine, decisionReach } from './recordLines.ts'

export function decisionsList(
  { subjectId }: CallArguments<'decisions.list'>,
  { model, ancestorDecisions }: ReadView,
): AgentAnswer {
  const above = subjectId ? [] : ancestorDecisions
  const own = decisionList(model).filter((decision) => !subjectId || decision.subjectId === subjectId)
  return json({
    decisions: [
      ...above.map((decision) => decisionLine(decision, true)),
      ...own.map((decision) => decisionLine(decision, false)),
    ],
  })
}

export function decisionRead({ id }: CallArguments<'decision.read'>, view: ReadView): AgentAnswer {
  const { model } = view
  const decision = decisionNamed(id, view)
  if ('refusal' in decision) return decision
  const { number, subjectId = '' } = decision
  return json({
    ...decision,
    label: formatAdrNumber(number),
    scope: decisionReach(decision, !decisionsOf(model).has(decision.id)),
    application: model.elements.get(subjectId)?.name,
  })
}
