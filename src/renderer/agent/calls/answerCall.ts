import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import {
  type AgentAnswer,
  type AgentRefusal,
  type AgentRequest,
  refused,
} from '#shared/agentTools/agentAnswer.ts'
import { readArguments } from '#shared/agentTools/checkArguments.ts'
import { toolSpec } from '#shared/agentTools/toolList.ts'
import { RESOURCE_LIST, RESOURCE_READ } from '#shared/agentTools/toolNames.ts'
import type { ToolSpec } from '#shared/agentTools/toolSpec.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { batch } from '../batch/batch.ts'
import { withCommentCount } from '../comments/withCommentCount.ts'
import { listResources, readResource } from '../documents/resources.ts'
import { cutPage, pagingOf } from '../paging/cutPage.ts'
import { withNames } from '../people/withNames.ts'
import { scopesIn } from '../reads/treeSeen.ts'
import type { AgentSession } from '../session/agentSession.ts'
import { type AgentWindow, viewAt, writeView } from '../session/toolView.ts'
import { onlyHomeOf } from '../writes/onlyHomeOf.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import type { Answered, Call, ChangeCall, ReadCall } from './call.ts'
import { callOf, commandFor, withoutAdded } from './callTable.ts'
import { throughGate } from './drivingGate.ts'
import { landCommand, withRevision } from './landCommand.ts'
import { screenMissing } from './screenMissing.ts'

const BATCH: Call<object> = { inSession: batch }

type Request = Pick<AgentRequest, 'args' | 'tool'>

/** Answers one call of an agent. Whatever it sends, it is told what to do next, and nothing fails. */
export async function answerCall({ tool, args }: Request, window: AgentWindow): Promise<AgentAnswer> {
  try {
    const paging = pagingOf(tool, args)
    if (paging && 'refusal' in paging) return paging
    const request = { tool, args: paging ? paging.args : args }
    const answer = await throughGate(request, window, () => routed(request, window))
    return await withNames(paging ? cutPage(answer, paging) : answer, tool, window.shell)
  } catch (cause) {
    const isOutOfReach = window.shell?.connected?.() === false
    return refused(isOutOfReach ? 'agent.noTree' : 'agent.failed', reasonIn(cause, DEFAULT_TRANSLATE))
  }
}

/** Finds who answers. Whether there is a scope to answer for comes before whether the arguments fit. */
async function routed({ tool, args }: Request, window: AgentWindow): Promise<AgentAnswer> {
  if (tool === RESOURCE_LIST) return listResources(window)
  if (tool === RESOURCE_READ) return readResource(args, window)
  const spec = toolSpec(tool)
  // A batch looks its steps up in the table, so it cannot stand there itself.
  const call = tool === 'batch' ? BATCH : callOf(tool)
  if (!spec || !call) return refused('agent.unknownTool', tool)
  if ('anywhere' in call) {
    return checked(spec, args, (own) => scopeMissing(own, window) ?? call.anywhere(own, window))
  }
  if ('read' in call) return answerRead(call, spec, args, window)

  const { session } = window
  const asked = scopeAsked(args)
  if (asked !== undefined && asked !== session?.scope) {
    const notOpen = onlyHomeUp(window, asked) ?? `${scopeSaid(asked)} is not the scope open in the app`
    return scopeMissing({ scope: asked }, window) ?? refused('agent.scopeNotOpen', notOpen)
  }
  if (!session) return refused('agent.noProject', onlyHomeUp(window))
  return checked(
    spec,
    args,
    (own) =>
      screenMissing(spec, own, session) ??
      guardRefusal(spec, own, session) ??
      ('inSession' in call
        ? call.inSession(own, session, window)
        : change(call, { tool, args: own }, session, window)),
  )
}

function onlyHomeUp({ session, shell }: AgentWindow, asked?: string): string | undefined {
  const home = session ? undefined : shell?.screen().home
  if (!home || (asked ?? home.path) !== home.path) return undefined
  return onlyHomeOf(home.path)
}

function checked({ inputSchema }: ToolSpec, args: unknown, answer: (args: object) => Answered): Answered {
  const read = readArguments(inputSchema, args)
  return 'complaint' in read ? refused('agent.badArguments', read.complaint) : answer(read.args)
}

function scopeAsked(args: unknown): string | undefined {
  const scope = isPlainRecord(args) ? args.scope : undefined
  return isText(scope) ? scope : undefined
}

/** A path that no scope has would read like a scope that holds nothing. */
function scopeMissing(args: object, { session, shell }: AgentWindow): AgentRefusal | undefined {
  const scope = scopeAsked(args)
  const tree = session?.tree ?? shell?.tree
  const listed = tree ? scopesIn(tree) : []
  const isThere = scope === session?.scope || listed.length === 0 || listed.some(({ path }) => path === scope)
  return scope === undefined || isThere ? undefined : refused('agent.unknownScope', scopeSaid(scope))
}

function answerRead(call: ReadCall<object>, spec: ToolSpec, args: unknown, window: AgentWindow): Answered {
  const { session, shell } = window
  const scope = scopeAsked(args) ?? session?.scope
  if (scope === undefined || !(session ?? shell)) return refused('agent.noProject')

  return checked(spec, args, async (given) => {
    const view = await viewAt(scope, window)
    if (!view) return refused('agent.unknownScope', scopeSaid(scope))
    return withCommentCount(await call.read(withoutAdded(given), view), spec.name, view.model)
  })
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
  const across = call.across?.(withoutAdded(args), view, session, window.shell)
  if (across) return withRevision(await across, session)

  const prepared = commandFor(tool, args, view)
  return 'command' in prepared ? landCommand(prepared, session, window) : prepared
}
