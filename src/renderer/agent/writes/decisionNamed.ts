import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import { decisionList } from '#renderer/model/kinds/workingModel.ts'
import type { AgentRefusal } from '#shared/agentTools/agentAnswer.ts'

import type { ReadView } from '../session/toolView.ts'
import { recordNamed } from './recordNamed.ts'

/** A decision that holds in the scope, by its id or by its label, which each scope above gives out anew. */
export function decisionNamed(
  said: string | null,
  { model, ancestorDecisions }: Pick<ReadView, 'ancestorDecisions' | 'model'>,
): Decision | AgentRefusal {
  const holding = [...decisionList(model), ...ancestorDecisions]
  return recordNamed(
    'decision',
    said,
    (name) =>
      holding.find(({ id }) => id === name) ?? holding.find(({ number }) => formatAdrNumber(number) === name),
  )
}
