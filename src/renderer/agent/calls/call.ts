import type { Command } from '#renderer/model/commands/command.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'
import type { ArgumentsOf } from '#shared/agentTools/toolList.ts'
import type { ToolName } from '#shared/agentTools/toolNames.ts'

import type { AgentSession } from '../session/agentSession.ts'
import type { AgentShell } from '../session/agentShell.ts'
import type { AgentWindow, ReadView, WriteView } from '../session/toolView.ts'

/** A change that is worked out and not yet made, with what to answer once it was. */
export interface Prepared {
  readonly command: Command
  readonly answer: AgentAnswer
  /** The view to put on screen with it. */
  readonly activeDiagramId?: string | undefined
}

export function prepared(command: Command, said: object, activeDiagramId?: string): Prepared {
  return { command, answer: json(said), activeDiagramId }
}

export type Answered = AgentAnswer | Promise<AgentAnswer>

/** What these tools read of the arguments that are added to all tools of their sort. */
interface Added {
  readonly 'changes.list': { readonly scope?: string | null }
  readonly 'roles.list': { readonly fields?: readonly string[] | null }
}

/** The arguments of a call, checked. Any may be null, also one that is required. */
export type CallArguments<Name extends ToolName> = ArgumentsOf<Name> &
  (Name extends keyof Added ? Added[Name] : unknown)

/** Changes the open scope. It only answers a command: whoever calls it tries the command and lands it, alone or in a batch. */
export interface ChangeCall<Args> {
  change(args: Args, view: WriteView): Prepared | AgentAnswer
  /**
   * Asked first where the call stands alone, and lands the change itself where other scopes change with it.
   * Nothing where `change` will do.
   */
  across?(
    args: Args,
    view: WriteView,
    session: AgentSession,
    shell?: AgentShell,
  ): Promise<AgentAnswer> | AgentAnswer | undefined
}

/** Reads one scope: the open one, or the one that the call names. */
export interface ReadCall<Args> {
  read(args: Args, view: ReadView): Answered
}

/** Needs the session or the screen of the open scope. */
interface SessionCall<Args> {
  inSession(args: Args, session: AgentSession, window: AgentWindow): Answered
}

/** Is answered whether a scope is open or not. */
export interface WindowCall<Args> {
  anywhere(args: Args, window: AgentWindow): Answered
}

export type Call<Args> = ChangeCall<Args> | ReadCall<Args> | SessionCall<Args> | WindowCall<Args>

/** The calls of one subject, by the names of their tools. */
export type Calls = { readonly [Name in ToolName]?: Call<CallArguments<Name>> }
