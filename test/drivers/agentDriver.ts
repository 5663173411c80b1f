import { expect } from 'vitest'

import { answerCall } from '#renderer/agent/calls/answerCall.ts'
import { scopesView } from '#renderer/agent/scopes/scopesView.ts'
import type { AgentSession } from '#renderer/agent/session/agentSession.ts'
import type { AgentShell } from '#renderer/agent/session/agentShell.ts'
import type { AgentTree } from '#renderer/agent/session/agentTree.ts'
import { driving } from '#renderer/agent/session/driving.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { agentRun } from '#renderer/model/history/agentRun.ts'
import { ancestorScopes } from '#renderer/model/kinds/scopePaths.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { changeScope, changeScopes } from '#renderer/model/repositories/changeScopes.ts'
import { landAnalysis } from '#renderer/model/repositories/landAnalysis.ts'
import { landInScopes } from '#renderer/model/repositories/landInScopes.ts'
import { type NamesPolicy, policyOf, policyPatch } from '#renderer/model/repositories/namesPolicy.ts'
import {
  contentOf,
  modelsOf,
  readScope,
  readScopes,
  summaryOf,
} from '#renderer/model/repositories/readScopes.ts'
import { typedByUnitType } from '#renderer/model/scopes/typeChoice.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { liveSession } from '#renderer/session/modelSession/liveSession.ts'
import { registerOperations } from '#renderer/shell/people/registerOperations.ts'
import { findingsOn } from '#renderer/shell/tree/treeReading.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import type { AgentAnswer } from '#shared/agentTools/agentAnswer.ts'
import { REFUSAL_SENTENCE } from '#shared/agentTools/refusalSentences.ts'
import type { ToolName } from '#shared/agentTools/toolNames.ts'
import type { JsonRecord } from '#shared/files/jsonRecord.ts'
import { given } from '#shared/given.ts'
import type { Screen } from '#shared/places/screen.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { keepScope, type SaidModel } from './keepScope.ts'
import { element, line, unit } from './smallRecords.ts'

export const TODAY = '2026-05-04'

interface Said extends SaidModel {
  readonly kind?: unknown
  readonly relevantTo?: unknown
  readonly unitTypeId?: unknown
}

interface Given {
  /** What each scope holds, by path, beside or in place of the lists of the small organisation. */
  readonly scopes?: { readonly [path: string]: Said }
  /** The scope that is open; null for none. */
  readonly open?: string | null
  readonly people?: readonly Partial<RegisterEntry>[]
  readonly policy?: Partial<NamesPolicy>
  /** What the workspace would answer in these places of the session. */
  readonly session?: Partial<AgentSession>
}

/**
 * An organisation with two domains. In “sales”, which is open, a board shows the customer system; the shop runs
 * beside it, and a team owns both.
 */
const SMALL: { readonly [path: string]: Said } = {
  '': {
    name: 'Acme',
    elements: [unit('board', { unitTypeId: 'domain' }), element('selling', { kind: 'function' })],
    unitTypes: [
      { id: 'domain', name: 'Domain', top: true, within: [], slots: [] },
      { id: 'team', name: 'Team', within: ['domain'], slots: [{ role: 'lead', min: 1 }] },
    ],
    roles: [{ id: 'lead', name: 'Lead', duties: [] }],
  },
  care: { name: 'Care', elements: [element('desk'), unit('care-team', { parentId: 'board' })] },
  sales: {
    name: 'Sales',
    elements: [
      element('crm', { partyId: 'sales-team' }),
      element('shop', { partyId: 'sales-team' }),
      unit('sales-team', { parentId: 'board' }),
    ],
    relations: [line('flow', 'shop', 'crm')],
    diagrams: [
      {
        id: 'landscape',
        kind: 'layer7',
        name: 'Landscape',
        members: [{ id: 'crm', zone: 'landscape' }],
        geometry: { nodes: [{ id: 'crm', x: 400, y: 300 }] },
      },
    ],
  },
}

/** An agent that calls tools in a window, over work kept in memory. */
export async function connectAgent({
  scopes = {},
  open = 'sales',
  people,
  policy,
  session = {},
}: Given = {}) {
  const repositories = repositoriesIn(new MemoryStore(), 'memory', 'me')
  for (const [path, said] of Object.entries({ ...SMALL, ...scopes })) {
    const { kind, relevantTo, unitTypeId, ...lists } = { ...SMALL[path], ...said }
    await keepScope(repositories.scopes, path, lists, given({ kind, relevantTo, unitTypeId }))
  }
  const entries = (people ?? []).map(
    (entry, at) =>
      ({ id: `p${at}`, pseudonym: `code${at}`, kind: 'internal', state: 'active', ...entry }) as const,
  )
  await repositories.people.bringIn(entries)
  await repositories.settings.write({ of: 'organisation' }, policyPatch(policy ?? {}))

  const tree = await treeOver(repositories)
  /** What the test says of the window and its scope. */
  const now: {
    sourceNeeded: boolean
    isReadOnly: boolean
    isWriting: boolean
    textUnderCursor?: string
    screen: Screen
  } = {
    sourceNeeded: false,
    isReadOnly: false,
    isWriting: false,
    screen: open === null ? { home: { path: '', name: 'Acme' } } : { open: { path: open, name: open } },
  }
  const register = registerOperations(
    () => ({
      repositories,
      ...(open !== null && { openScope }),
    }),
    { refresh: tree.refresh, readAfter: (work) => work(), today: () => TODAY },
  )
  const notices: string[] = []
  const treeOfScopes = scopesView(() => ({
    repositories,
    tree,
    treeChanged: () => void tree.refresh(),
    writable: () => !now.isReadOnly,
    openPath: () => now.screen.open?.path,
    notify: (message) => void notices.push(message),
    client: shell.client,
    today: () => TODAY,
    translate: DEFAULT_TRANSLATE,
  }))
  const shell = {
    tree,
    scopes: treeOfScopes,
    people: {
      read: async () => ({
        ...(await repositories.people.list()),
        policy: policyOf(await repositories.settings.read({ of: 'organisation' })),
      }),
      add: register.add,
      ...register.byAgent,
      readOnly: () => now.isReadOnly,
      today: () => TODAY,
    },
    translate: DEFAULT_TRANSLATE,
    sourceNeeded: () => now.sourceNeeded,
    client: () => 'Scribe',
    driving: driving(),
    draft: () => now.isWriting,
    textUnderCursor: () => now.textUnderCursor,
    screen: () => now.screen,
    async open({ scope, page }) {
      now.screen =
        page === 'home' ? { home: { path: scope, name: scope } } : { open: { path: scope, name: scope } }
      return true
    },
  } satisfies AgentShell

  const { live, agentSession } = await sessionOn(open ?? '', {
    repositories,
    tree,
    people: entries,
    isReadOnly: () => now.isReadOnly,
  })
  const openScope: AgentSession = { ...agentSession, ...session }
  const window = { shell, ...(open !== null && { session: openScope }) }

  const answer = (tool: string, args: unknown = {}): Promise<AgentAnswer> =>
    answerCall({ tool, args }, window)

  /** The record that was answered, or the refusal with its detail. */
  async function call(tool: ToolName, args: object = {}): Promise<JsonRecord> {
    const said = await answer(tool, args)
    if (!said.ok) {
      // Every refusal tells the agent what to do instead.
      expect(REFUSAL_SENTENCE).toHaveProperty([said.refusal])
      return { refusal: said.refusal, ...(said.detail !== undefined && { detail: said.detail }) }
    }
    const [block] = said.content
    return block?.type === 'text' ? (JSON.parse(block.text) as JsonRecord) : { content: said.content }
  }

  return {
    answer,
    call,
    /** Calls a tool that changes the open scope, and proves that this was one undo step, which undo takes back whole. */
    async change(tool: ToolName, args: object = {}): Promise<JsonRecord> {
      const [before, steps] = [live.current(), live.history().length]
      const said = await call(tool, args)
      expect(said).not.toHaveProperty('refusal')
      expect(live.history().slice(steps)).toMatchObject([{ origin: 'agent' }])
      live.undo()
      expect(live.current()).toEqual(before)
      live.redo()
      return said
    },
    /** The open scope as it stands. */
    model: live.current,
    element: (id: string) => live.indexed().elements.get(id),
    activeDiagramId: live.currentActiveId,
    /** The person's own session. */
    person: live,
    stored: async (scope: string) => (await readScope(repositories.scopes, scope))!,
    shell,
    /** What the person was told. */
    notices,
    now,
    session: openScope,
  }
}

interface SessionGiven {
  readonly repositories: ReturnType<typeof repositoriesIn>
  readonly tree: Awaited<ReturnType<typeof treeOver>>
  readonly people: readonly RegisterEntry[]
  isReadOnly(): boolean
}

/** The session of an open scope: the person's own, and as an agent reaches it. */
async function sessionOn(path: string, { repositories, tree, people, isReadOnly }: SessionGiven) {
  const { scopes } = repositories
  const opened = (await readScope(scopes, path))!
  const live = liveSession(opened, false, () => ({
    notify: () => {},
    s: (key) => key,
    takenInTree: () => tree.index().takenIds(),
    readOnly: isReadOnly(),
  }))
  const lands = {
    scope: path,
    session: live,
    scopes,
    writable: () => !isReadOnly(),
    origin: 'agent' as const,
    save,
  }
  let made = 0

  async function save(): Promise<void> {
    const content = contentOf(live.snapshot() as typeof opened)
    await changeScope(scopes, path, () => [{ type: 'scope.replace', content }])
    await tree.refresh()
  }

  const agentSession: AgentSession = {
    scope: path,
    indexed: live.indexed,
    dispatch: live.dispatch,
    blocked: () => (isReadOnly() ? 'agent.readOnly' : undefined),
    activeDiagramId: live.currentActiveId,
    ancestorDecisions: () => [],
    tree,
    revision: live.revision,
    history: live.history,
    undo: live.undo,
    undoRun: (of) => live.undoRun(agentRun(live.history(), of).steps),
    save,
    images: live.currentImages,
    ids: live.ids,
    makeId: (prefix) => `${prefix}-${(made += 1)}`,
    today: () => TODAY,
    translate: DEFAULT_TRANSLATE,
    people: () => people,
    me: () => undefined,
    account: () => undefined,
    unkept: () => undefined,
    landAnalysis: (paths, change) => landAnalysis(lands, paths, change),
    landInScopes: (steps) => landInScopes(lands, steps),
    async followScopeTypes(typeByPath) {
      await changeScopes(
        scopes,
        [...typeByPath.keys()],
        () =>
          new Map(
            [...typeByPath].map(([scope, unitTypeId]): [string, Command[]] => [
              scope,
              [{ type: 'scope.describe', patch: typedByUnitType(unitTypeId) }],
            ]),
          ),
      )
      return [...typeByPath.keys()]
    },
  }
  return { live, agentSession }
}

async function treeOver({ scopes, index }: ReturnType<typeof repositoriesIn>) {
  const read = async () => {
    const models = modelsOf(await index.read())
    return { models, index: indexScopes(models), listing: summaryOf(await scopes.tree()) }
  }
  let now = await read()
  const tree = {
    index: () => now.index,
    models: () => now.models,
    findings: (day = TODAY, index = now.index) => findingsOn({ ...now, index, day }),
    listing: () => now.listing,
    async read(path: string) {
      const [scope, ...above] = await readScopes(scopes, [path, ...ancestorScopes(path)])
      if (!scope) return undefined
      const { model, activeDiagramId } = scope
      return {
        model,
        activeDiagramId,
        ancestorDecisions: above.flatMap((each) => each?.model.decisions ?? []),
      }
    },
    readAlone: (path: string) => readScope(scopes, path),
    refresh: async () => void (now = await read()),
  }
  return tree satisfies AgentTree
}

/** A refusal as `call` answers it. */
export const refusal = (key: string, detail?: string) => ({
  refusal: key,
  ...(detail !== undefined && { detail }),
})
