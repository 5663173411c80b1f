import { type Command, transaction } from '#renderer/model/commands/command.ts'
import { diffModels } from '#renderer/model/differences/diffModels.ts'
import { type Model, storedForm } from '#renderer/model/kinds/workingModel.ts'
import { type IdPolicy, idPolicy } from '#renderer/model/lists/ids.ts'
import { isText } from '#renderer/model/lists/plainData.ts'
import { type AgentAnswer, type AgentRefusal, json, refused } from '#shared/agentTools/agentAnswer.ts'
import { toolSpec } from '#shared/agentTools/toolList.ts'
import type { JsonRecord } from '#shared/files/jsonRecord.ts'

import type { CallArguments, Prepared } from '../calls/call.ts'
import { callOf, commandFor } from '../calls/callTable.ts'
import { jsonIn } from '../calls/jsonAnswer.ts'
import { dispatched, tried } from '../calls/landCommand.ts'
import { screenMissing } from '../calls/screenMissing.ts'
import { viewShown } from '../calls/viewShown.ts'
import type { AgentSession } from '../session/agentSession.ts'
import { type AgentWindow, writeView } from '../session/toolView.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { resolved } from './stepReferences.ts'

const MOST_STEPS = 200

type Step = NonNullable<CallArguments<'batch'>['steps']>[number]

/** What the steps so far would make of the scope. */
interface Built {
  readonly model: Model
  readonly commands: readonly Command[]
  readonly answers: readonly JsonRecord[]
  /** The view to put on screen. */
  readonly activeDiagramId?: string | undefined
}

/**
 * Makes several changes as one undo step, or none of them. Nothing is waited for before they land, so that they
 * land on the very model on which they were tried.
 */
export async function batch(
  { steps, dryRun }: CallArguments<'batch'>,
  session: AgentSession,
  window: AgentWindow,
): Promise<AgentAnswer> {
  if (!steps?.length) return refused('agent.badArguments', 'a batch needs at least one step')
  if (steps.length > MOST_STEPS) {
    return refused('agent.tooManySteps', `${steps.length} steps, the most is ${MOST_STEPS}`)
  }

  const before = session.indexed()
  let built: Built = { model: before, commands: [], answers: [] }
  const ids = idPolicy(() => {
    const { elements, relations, diagrams } = built.model.order
    return [...session.tree.index().takenIds(), ...elements, ...relations, ...diagrams]
  })
  for (const [at, step] of steps.entries()) {
    const next = withStep(built, step, { ids, session, window })
    if ('refusal' in next) return atStep(at, next)
    built = next
  }

  const { model, commands, answers } = built
  if (dryRun) {
    const changes = diffModels(storedForm(before), storedForm(model))
    return json({ dryRun, steps: answers, changes, revision: session.revision() })
  }
  const refusal = dispatched(transaction(commands), built, session, window)
  if (refusal) return refusal
  await viewShown(built.activeDiagramId, session, window)
  return json({ steps: answers, revision: session.revision() })
}

interface Around {
  readonly ids: IdPolicy
  readonly session: AgentSession
  readonly window: AgentWindow
}

function withStep(
  built: Built,
  { tool, args }: Step,
  { ids, session, window }: Around,
): Built | AgentRefusal {
  const { model, activeDiagramId = session.activeDiagramId() } = built
  const name = tool ?? ''
  const given = resolved(args ?? {}, built.answers)
  if ('refusal' in given) return given
  const refusal = stepRefused(name, given.args as StepArguments, session, model)
  if (refusal) return refusal

  // What a batch makes is signed by the person alone.
  const view = {
    ...writeView(session, window.shell, { model, ids, activeDiagramId }),
    client: undefined,
  }
  const prepared = commandFor(name, given.args, view)
  if (!('command' in prepared)) return prepared.ok ? refused('agent.badArguments') : prepared
  const after = tried(model, prepared.command)
  return 'refusal' in after ? after : grown(built, prepared, after.model)
}

interface StepArguments {
  readonly diagramId?: unknown
  readonly ifRevision?: unknown
  readonly scope?: unknown
}

/** What a step may not be, before its own arguments are read. */
function stepRefused(
  tool: string,
  args: StepArguments,
  session: AgentSession,
  model: Model,
): AgentRefusal | undefined {
  const spec = toolSpec(tool)
  const call = callOf(tool)
  if (!spec || !call || !('change' in call)) {
    return refused('agent.badArguments', `${tool} cannot be part of a batch`)
  }
  const { scope, ifRevision } = args
  if (isText(scope) && scope !== session.scope) {
    return refused('agent.scopeNotOpen', `${scopeSaid(scope)} is not the scope open in the app`)
  }
  // Nothing lands before the end, so each guard is held to the revision at which the batch began.
  const current = session.revision()
  if (typeof ifRevision === 'number' && ifRevision !== current) {
    return refused('agent.stale', `the project is at revision ${current}, not ${ifRevision}`)
  }
  return screenMissing(spec, args, session, model)
}

function grown({ commands, answers, activeDiagramId }: Built, step: Prepared, model: Model): Built {
  return {
    model,
    commands: [...commands, step.command],
    answers: [...answers, jsonIn(step.answer) ?? {}],
    activeDiagramId: step.activeDiagramId ?? activeDiagramId,
  }
}

function atStep(at: number, { refusal, detail }: AgentRefusal): AgentRefusal {
  return refused(refusal, detail ? `steps[${at}]: ${detail}` : `steps[${at}]`)
}
