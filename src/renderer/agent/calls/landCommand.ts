import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import { takesDraft } from '../screen/draftOpen.ts'
import type { AgentSession } from '../session/agentSession.ts'
import type { AgentWindow } from '../session/toolView.ts'
import type { Prepared } from './call.ts'
import { followScopeTypes, scopesToType } from './followScopeTypes.ts'
import { withFields } from './jsonAnswer.ts'
import { viewShown } from './viewShown.ts'

/** The model that a command would leave, by the rules that hold for a person's change, or why it may not be made. */
export function tried(model: Model, command: Command): { readonly model: Model } | AgentRefusal {
  const answer = apply(model, command, { guarded: true })
  if (answer.ok) return answer
  // An agent can do nothing about a command that a tool has built wrong.
  return answer.reason === 'command.unreadable'
    ? refused('agent.failed', `the change "${command.type}" could not be read`)
    : refused(answer.reason)
}

/** Makes a change as one undo step, and answers only once it is made. */
export async function landCommand(
  { command, answer, activeDiagramId }: Prepared,
  session: AgentSession,
  window: AgentWindow,
): Promise<AgentAnswer> {
  const after = tried(session.indexed(), command)
  if ('refusal' in after) return after
  const typed = scopesToType(command, after.model, session)
  if (typed.length > 0 && session.inScript) {
    return refused(
      'agent.notInScript',
      'linking this unit to domains gives each its type, which is written in that scope, and a script tries one scope at a time: use the plain tool, or call',
    )
  }

  const refusal = dispatched(command, { activeDiagramId, model: after.model }, session, window)
  if (refusal) return refusal
  await viewShown(activeDiagramId, session, window)
  const followed = await followScopeTypes(typed, session)
  return withFields(answer, { ...followed, revision: session.revision() })
}

/** Hands a change that was tried, and led to `model`, to the session. Nothing may be waited for between the two. */
export function dispatched(
  command: Command,
  { activeDiagramId, model }: Pick<Prepared, 'activeDiagramId'> & { readonly model: Model },
  session: AgentSession,
  { shell }: AgentWindow,
): AgentRefusal | undefined {
  const refusal = takesDraft(model, session, shell)
  if (refusal) return refusal
  // Another view on screen would take away what the person is writing on this one.
  const shows = activeDiagramId !== undefined && !shell?.draft()
  const landed = session.dispatch({ ...command, origin: 'agent' }, shows ? { activeDiagramId } : {})
  if (landed !== undefined) return undefined
  const blocked = session.blocked?.()
  return blocked ? refused(blocked) : refused('agent.failed', 'the change did not land')
}

/** By the revision the agent guards its next change. */
export function withRevision(answer: AgentAnswer, session: AgentSession): AgentAnswer {
  return withFields(answer, { revision: session.revision() })
}
