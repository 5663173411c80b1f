import { type Command, transaction } from '#renderer/model/commands/command.ts'
import { type AnalysisLists, analysisIn, stepFor } from '#renderer/model/repositories/analysisLists.ts'
import type { AgentAnswer } from '#shared/agentTools/agentAnswer.ts'

import { prepared, type Prepared } from '../calls/call.ts'
import { tried } from '../calls/landCommand.ts'
import type { WriteView } from '../session/toolView.ts'
import { wrong } from '../writes/wrong.ts'

/**
 * The change that takes the analysis of the open scope to these lists, with what it takes beside them. `said` is
 * given the scope as the change leaves it.
 */
export function changeAnalysis(
  view: WriteView,
  lists: Partial<AnalysisLists>,
  said: (after: WriteView) => object,
  beside: readonly Command[] = [],
): Prepared | AgentAnswer {
  // What was said about a record that goes is taken out with it.
  const { comments: _comments, citations: _citations, ...held } = analysisIn(view.model)
  const step = stepFor(view.model, { ...held, ...lists })
  const commands = [...beside, ...(step ? [step] : [])]
  if (commands.length === 0) return wrong('nothing changed')
  const command = transaction(commands)
  const after = tried(view.model, command)
  return 'refusal' in after ? after : prepared(command, said({ ...view, model: after.model }))
}
