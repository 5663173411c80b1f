import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import { agentRun } from '#renderer/model/history/agentRun.ts'
import { stepWords } from '#renderer/model/history/stepWords.ts'
import { type AgentAnswer, type AgentRefusal, json, refused } from '#shared/agentTools/agentAnswer.ts'

import { takesDraft } from '../screen/draftOpen.ts'
import type { AgentSession, PastStep } from '../session/agentSession.ts'
import type { AgentShell } from '../session/agentShell.ts'

/** Why an agent goes back no further: as a refusal where it took nothing back, else as a word beside what it did. */
interface Halt {
  readonly refusal: AgentRefusal
  readonly stopped: string
}

const NOTHING: Halt = {
  refusal: refused('agent.badArguments', 'nothing to undo'),
  stopped: 'nothing left to undo',
}
const A_PERSONS: Halt = { refusal: refused('agent.notYours'), stopped: "the next step is a person's" }
const NO_LONGER: Halt = {
  refusal: refused('agent.stale', 'the newest step no longer applies'),
  stopped: 'the next step no longer applies',
}

/** Takes back the newest steps one by one, as long as they are an agent's. */
export function undoSteps(wanted: number, session: AgentSession, shell: AgentShell | undefined): AgentAnswer {
  const undone: string[] = []
  let halt: Halt | undefined
  while (undone.length < wanted && !halt) {
    const step = newestHere(session)
    halt = haltAt(step, session, shell) ?? takenBack(session)
    if (step && !halt) undone.push(stepWords(step.summary, session.translate))
  }
  if (undone.length === 0 && halt) return halt.refusal
  return json({ undone, revision: session.revision(), stopped: halt?.stopped })
}

/** The step that undo takes back. Those that came from elsewhere are passed over. */
function newestHere(session: AgentSession): PastStep | undefined {
  return session.history().findLast(({ origin }) => origin !== 'remote')
}

function haltAt(
  step: PastStep | undefined,
  session: AgentSession,
  shell: AgentShell | undefined,
): Halt | undefined {
  if (!step) return NOTHING
  if (step.origin !== 'agent') return A_PERSONS
  if (step.barrier !== undefined) {
    return {
      refusal: crossed(step.barrier, session),
      stopped: 'the next step crossed two scopes',
    }
  }
  const refusal = undoTakesDraft([step], session, shell)
  return refusal && { refusal, stopped: 'the person is writing on what the next step changed' }
}

const crossed = (barrier: string, { translate }: AgentSession) =>
  refused('gesture.barrier', translate(barrier))

function undoTakesDraft(
  steps: readonly Pick<PastStep, 'inverses'>[],
  session: AgentSession,
  shell: AgentShell | undefined,
): AgentRefusal | undefined {
  if (!shell?.draft()) return undefined
  const before = apply(session.indexed(), transaction(steps.flatMap(({ inverses }) => inverses)))
  return before.ok ? takesDraft(before.model, session, shell) : undefined
}

function takenBack(session: AgentSession): Halt | undefined {
  const before = session.revision()
  session.undo()
  return session.revision() > before ? undefined : NO_LONGER
}

/** Takes back all that the driving session changed, as one step. */
export function undoSession(session: AgentSession, shell: AgentShell | undefined): AgentAnswer {
  const began = shell?.driving.latest()?.since
  const of = { since: began === undefined ? -Infinity : Date.parse(began) }
  const history = session.history()
  const { steps, barrier } = agentRun(history, of)
  if (history.length === 0) return NOTHING.refusal
  if (steps.length === 0 && barrier !== undefined) return crossed(barrier, session)
  if (steps.length === 0) return refused('agent.notYours', "the newest step is not this session's")

  const refusal = undoTakesDraft(steps, session, shell)
  if (refusal) return refusal

  const undone = steps.map((step) => stepWords(step.summary, session.translate))
  if (!session.undoRun?.(of)) return refused('agent.stale', "the session's steps no longer apply")
  return json({
    undone,
    asOneStep: true,
    revision: session.revision(),
    stopped: barrier && 'an earlier step of the session crossed two scopes',
  })
}
