import type { Decision } from '#renderer/model/kinds/decision.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import { fromArrays, type Model } from '#renderer/model/kinds/workingModel.ts'
import type { IdPolicy } from '#renderer/model/lists/ids.ts'
import {
  type RegisterEntry,
  registerOf,
  resolvePerson,
  signingName,
  withoutNames,
} from '#renderer/model/people/registerEntry.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { type AgentRegister, registerFor } from '../people/agentRegister.ts'
import type { Account, AgentSession } from './agentSession.ts'
import type { AgentShell } from './agentShell.ts'
import type { AgentTree, ScopeRead } from './agentTree.ts'

/** What a call is answered over. */
export interface AgentWindow {
  /** Absent while no scope is open. */
  readonly session?: AgentSession | undefined
  /** Absent where the app runs without a window. */
  readonly shell?: AgentShell | undefined
}

/** One scope as a tool reads it: the open one as it is now, any other as it was last stored. */
export interface ReadView {
  readonly scope: string
  readonly model: Model
  readonly activeDiagramId: string
  /** Of the scopes above. */
  readonly ancestorDecisions: readonly Decision[]
  readonly tree: AgentTree
  /** Of the open scope only: by it an agent's next change can be guarded. */
  readonly revision?: number
  readonly today: string
  readonly translate: Translate
  /** The people as agents may see them; nothing where there is no register. */
  register(): Promise<AgentRegister | undefined>
  /** The person the agent acts for, by their id in the register. */
  readonly me?: string | undefined
  readonly account?: Account | undefined
  /** Why this part of a record cannot be kept yet, in English. */
  unkept(part: string): string | undefined
}

/** The open scope as a tool changes it. In a batch `model` holds what the steps before have made of it. */
export interface WriteView extends ReadView {
  readonly ids: IdPolicy
  makeId(prefix: string): string
  /** As ISO text. */
  now(): string
  /** The name of the connected agent. */
  readonly client?: string | undefined
  /** The entries of the register without their names, which only `register` may tell. Nothing while it is not read. */
  readonly people?: readonly RegisterEntry[] | undefined
  /** The name that somebody signs with now. It goes into what they sign, and into no answer. */
  nameOf(person: string): string | undefined
  /** The content addresses of the scope's pictures. */
  readonly imageAddresses: ReadonlySet<string>
  /** Whether comments of others may be removed; nothing where the source has no say in it. */
  readonly mayModerate?: boolean | undefined
}

export function readView(session: AgentSession, shell?: AgentShell): ReadView {
  return {
    scope: session.scope,
    model: session.indexed(),
    activeDiagramId: session.activeDiagramId(),
    ancestorDecisions: session.ancestorDecisions(),
    tree: session.tree,
    revision: session.revision(),
    ...around({ session, shell }),
  }
}

/** The open scope as it is now, any other as it was stored; nothing for one that is not there. */
export async function viewAt(scope: string, window: AgentWindow): Promise<ReadView | undefined> {
  const { session, shell } = window
  if (session && scope === session.scope) return readView(session, shell)
  const tree = session?.tree ?? shell?.tree
  const read = await tree?.read(scope)
  return tree && read && storedView(scope, read, tree, window)
}

function storedView(scope: string, read: ScopeRead, tree: AgentTree, window: AgentWindow): ReadView {
  const { model, ...rest } = read
  return { ...rest, scope, model: fromArrays(model), tree, ...around(window) }
}

function around({ session, shell }: AgentWindow) {
  return {
    today: session?.today() ?? today(),
    translate: session?.translate ?? shell?.translate ?? DEFAULT_TRANSLATE,
    register: () => registerFor(shell),
    me: session?.me(),
    account: session?.account(),
    unkept: (part: string) => session?.unkept(part),
  }
}

/** The batch hands in what its steps have changed so far. */
export function writeView(
  session: AgentSession,
  shell?: AgentShell,
  over: Partial<Pick<WriteView, 'activeDiagramId' | 'ids' | 'model'>> = {},
): WriteView {
  const people = session.people()
  return {
    ...readView(session, shell),
    ids: session.ids,
    makeId: (prefix) => session.makeId(prefix),
    now: () => new Date().toISOString(),
    client: shell?.client(),
    people: people && withoutNames(people),
    nameOf: (person) => signingName(people && resolvePerson(person, registerOf(people))),
    imageAddresses: new Set(session.images().map(({ contentAddress }) => contentAddress)),
    mayModerate: session.mayModerate?.(),
    ...over,
  }
}
