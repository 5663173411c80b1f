import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import {
  type AgentAnswer,
  type AgentRefusal,
  type AgentRequest,
  refused,
} from '#shared/agentTools/agentAnswer.ts'
import { readArguments } from '#shared/agentTools/checkArguments.ts'
import { toolSpec } from '#shared/agentTools/toolList.ts'
import type { ToolSpec } from '#shared/agentTools/toolSpec.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { cutPage, pagingOf } from '../paging/cutPage.ts'
import { withNames } from '../people/withNames.ts'
import type { AgentSession } from '../session/agentSession.ts'
import { type AgentWindow, readView, storedView, writeView } from '../session/toolView.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import type { ChangeCall, ReadCall } from './call.ts'
import { callOf, commandFor, withoutAdded } from './callTable.ts'
import { throughGate } from './drivingGate.ts'
import { landCommand, withRevision } from './landCommand.ts'
import { screenMissing } from './screenMissing.ts'

/** Answers one call of an agent. Whatever it sends, it is told what to do next, and nothing fails. */
export async function answerCall(
  { tool, args }: Pick<AgentRequest, 'args' | 'tool'>,
  window: AgentWindow,
): Promise<AgentAnswer> {
  try {
    const paging = pagingOf(tool, args)
    if (paging && 'refusal' in paging) return paging
    const request = { tool, args: paging ? paging.args : args }
    const answer = await throughGate(request, window, () => routed(request, window))
    return await withNames(paging ? cutPage(answer, paging) : answer, tool, window.shell)
  } catch (cause) {
    return refused('agent.failed', reasonIn(cause, DEFAULT_TRANSLATE))
  }
}

/** Finds who answers. Whether there is a scope to answer for comes before whether the arguments fit. */
async function routed(
  { tool, args }: Pick<AgentRequest, 'args' | 'tool'>,
  window: AgentWindow,
): Promise<AgentAnswer> {
  const spec = toolSpec(tool)
  const call = callOf(tool)
  if (!spec || !call) return refused('agent.unknownTool', tool)
  if ('read' in call) return answerRead(call, spec, args, window)

  const { session } = window
  const refusal = 'anywhere' in call ? undefined : notOpen(session, scopeAsked(args))
  if (refusal) return refusal
  const read = readArguments(spec.inputSchema, args)
  if ('complaint' in read) return refused('agent.badArguments', read.complaint)
  if ('anywhere' in call) return call.anywhere(read.args, window)
  if (!session) return refused('agent.noProject')

  const stopped = screenMissing(spec, read.args, session) ?? guardRefusal(spec, read.args, session)
  if (stopped) return stopped
  return 'inSession' in call
    ? call.inSession(read.args, session, window)
    : change(call, { tool, args: read.args }, session, window)
}

function scopeAsked(args: unknown): string | undefined {
  const scope = isPlainRecord(args) ? args.scope : undefined
  return isText(scope) ? scope : undefined
}

function notOpen(session: AgentSession | undefined, asked: string | undefined): AgentRefusal | undefined {
  if (!session) return refused('agent.noProject')
  if (asked === undefined || asked === session.scope) return undefined
  return refused('agent.scopeNotOpen', `${scopeSaid(asked)} is not the scope open in the app`)
}

async function answerRead(
  call: ReadCall<object>,
  { inputSchema }: ToolSpec,
  args: unknown,
  window: AgentWindow,
): Promise<AgentAnswer> {
  const { session, shell } = window
  const asked = scopeAsked(args)
  const tree = session?.tree ?? shell?.tree
  const isOpen = session !== undefined && (asked ?? session.scope) === session.scope
  if (!isOpen && (asked === undefined || !tree)) return refused('agent.noProject')

  const read = readArguments(inputSchema, args)
  if ('complaint' in read) return refused('agent.badArguments', read.complaint)
  const own = withoutAdded(read.args)
  if (isOpen) return call.read(own, readView(session, shell))

  const stored = await tree!.read(asked!)
  return stored
    ? call.read(own, storedView(asked!, stored, tree!, window))
    : refused('agent.unknownScope', scopeSaid(asked!))
}

/** Looks change nothing, and have no guard. */
function guardRefusal(
  { inputSchema }: ToolSpec,
  args: { readonly ifRevision?: unknown },
  session: AgentSession,
): AgentRefusal | undefined {
  if (!('ifRevision' in inputSchema.properties)) return undefined
  const blocked = session.blocked?.()
  if (blocked) return refused(blocked)
  const current = session.revision()
  const { ifRevision } = args
  return typeof ifRevision === 'number' && ifRevision !== current
    ? refused('agent.stale', `the project is at revision ${current}, not ${ifRevision}`)
    : undefined
}

async function change(
  call: ChangeCall<object>,
  { tool, args }: { readonly tool: string; readonly args: object },
  session: AgentSession,
  window: AgentWindow,
): Promise<AgentAnswer> {
  const view = writeView(session, window.shell)
  const across = call.across?.(withoutAdded(args), view, session)
  if (across) return withRevision(await across, session)

  const prepared = commandFor(tool, args, view)
  return 'command' in prepared ? landCommand(prepared, session, window) : prepared
}
