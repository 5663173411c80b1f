import { act, render, waitFor } from '@testing-library/react'
import type { ReactNode } from 'react'
import { expect, onTestFinished } from 'vitest'

import type { Command } from '#renderer/model/commands/command.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import {
  type RefusedWrite,
  type WriteRefusalStore,
  writeRefusals,
} from '#renderer/model/refusedWrites/refusedWrites.ts'
import { changeScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope, type ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { Repositories, ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { watchRepositories } from '#renderer/model/repositories/watchRepositories.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { type ModelSessionInput, useModelSession } from '#renderer/session/modelSession/useModelSession.ts'
import {
  type SaveState,
  useSaveState,
  type WorkspaceDocument,
  type WorkspaceDocumentInput,
  useWorkspaceDocument,
} from '#renderer/session/saving/useWorkspaceDocument.ts'
import { useScopeSessionSeam } from '#renderer/session/scopeWrites/useScopeSessionSeam.ts'
import { useScopeWriter } from '#renderer/session/scopeWrites/useScopeWriter.ts'
import { ScopeSessionContext } from '#renderer/session/useScopeSession.ts'
import { frameStore } from '#renderer/shell/frame/frameStore.ts'
import { FrameStoreContext } from '#renderer/shell/frame/usePlace.ts'
import { type OpenShell, ShellContext } from '#renderer/shell/sources/useShell.ts'
import { heldSteps } from '#renderer/storage/heldSteps/heldSteps.ts'
import { recoverHeld } from '#renderer/storage/heldSteps/recoverHeld.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { browserTexts } from './browserTexts.ts'
import { keepScope } from './keepScope.ts'
import { openShell } from './openShell.ts'

export interface ScopeOptions
  extends
    Partial<Pick<ModelSessionInput, 'letThrough' | 'notify' | 'readOnly'>>,
    Pick<WorkspaceDocumentInput, 'onTreeChanged'>,
    Pick<OpenShell, 'hostCommands' | 'onScopeSession' | 'onSourceWork' | 'sourceStatus' | 'writeAfterMs'> {
  readonly model?: Partial<StoredModel>
  /** Drawn inside the open scope. */
  readonly children?: ReactNode
}

/** A scope as a person has it open, over work kept in memory. */
export interface OpenScope {
  /** As the screen last drew them. */
  readonly session: ModelSession
  readonly document: SaveState & WorkspaceDocument
  readonly others: readonly string[]
  dispatch(command: Command, options?: { readonly activeDiagramId?: string }): StoredModel | undefined
  undo(): void
  redo(): void
  /** Does anything else with what is open, and lets the screen follow. */
  act<Answer>(does: () => Answer | Promise<Answer>): Promise<Answer>
  /** Waits until nothing is left to write. */
  written(): Promise<void>
  stored(): Promise<ScopeSnapshot>
  /** How many scopes have steps that the next page would find. */
  held(): number
  /** Somebody changes the scope in another tab, which this one hears of. */
  elsewhere(...commands: readonly Command[]): Promise<void>
  /** The same, where nothing tells this page. */
  quietly(...commands: readonly Command[]): Promise<void>
  /** Every write fails until `online`. */
  offline(): void
  online(): void
  /** Holds the next writing or reading of the scope where it begins, or where it has ended. */
  holdNext(operation: 'apply' | 'state', at?: 'begin' | 'end'): HeldOperation
  readonly refused: WriteRefusalStore
  notWritten(): readonly RefusedWrite[]
  leave(): Promise<void>
  /** The page goes without a word while its writes never end; the next one opens the same scope. */
  nextPage(): Promise<OpenScope>
}

interface HeldOperation {
  /** It has come to where it is held. */
  readonly reached: Promise<void>
  goOn(): void
}

const PATH = 'sales'

/** What outlives a page. */
interface Kept {
  readonly repositories: Repositories
  readonly texts: ReturnType<typeof browserTexts>
  readonly page: number
}

export async function openScope(options: ScopeOptions = {}): Promise<OpenScope> {
  const repositories = repositoriesIn(new MemoryStore(), 'memory', 'me')
  await keepScope(repositories.scopes, PATH, { name: 'Sales', ...options.model })
  return openOn({ repositories, texts: browserTexts(), page: 1 }, options)
}

async function openOn({ repositories, texts, page }: Kept, options: ScopeOptions): Promise<OpenScope> {
  const held = heldSteps('memory', texts, {
    services: {},
    page: { id: `p${page}`, before: `p${page - 1}` },
  })
  await recoverHeld(repositories.scopes, held)
  const opened = (await readScope(repositories.scopes, PATH))!
  const line = heldLine(repositories.scopes)
  const refused = writeRefusals(
    () => {},
    () => {},
  )
  const watched = watchRepositories({ ...repositories, scopes: line.scopes }, refused)
  const watchers = new Set<() => void>()
  const shell = openShell(watched, {
    writeAfterMs: 1,
    heldSteps: held,
    changes(_address, changed) {
      watchers.add(changed)
      return () => void watchers.delete(changed)
    },
    ...options,
  })
  const frame = frameStore()
  const drawn: Partial<Pick<OpenScope, 'document' | 'others' | 'session'>> = {}

  function Scope() {
    const session = useModelSession({
      notify: () => {},
      s: (key) => key,
      takenInTree: () => [],
      journaling: !options.sourceStatus,
      ...options,
      initialProject: opened,
    })
    const writer = useScopeWriter(opened)
    const document = useWorkspaceDocument({ ...options, session, writer })
    const others = useScopeSessionSeam(opened, session, options.onScopeSession, document.flush)
    Object.assign(drawn, { session, document: { ...document, ...useSaveState(document) }, others })
    return <ScopeSessionContext value={session}>{options.children}</ScopeSessionContext>
  }

  const screen = render(
    <ShellContext value={shell}>
      <FrameStoreContext value={frame}>
        <Scope />
      </FrameStoreContext>
    </ShellContext>,
  )
  const acts: OpenScope['act'] = async (does) => act(async () => does())
  const session = () => drawn.session!

  const quietly: OpenScope['quietly'] = async (...commands) => {
    await changeScope(repositories.scopes, PATH, () => commands)
  }

  return {
    get session() {
      return session()
    },
    get document() {
      return drawn.document!
    },
    get others() {
      return drawn.others!
    },
    dispatch(command, how) {
      let model: StoredModel | undefined
      act(() => {
        model = session().dispatch(command, how)
      })
      return model
    },
    undo: () => act(() => session().undo()),
    redo: () => act(() => session().redo()),
    act: acts,
    written: () => waitFor(() => expect(drawn.document!.status).toBe('clean')),
    stored: async () => (await readScope(repositories.scopes, PATH))!,
    held: () => texts.texts.size,
    quietly,
    async elsewhere(...commands) {
      await quietly(...commands)
      await acts(() => {
        for (const changed of watchers) changed()
      })
    },
    offline: () => line.fail(new ShellError('shell.folderUnavailable')),
    online: () => line.fail(undefined),
    holdNext: line.holdNext,
    refused,
    notWritten: refused.list,
    leave: () => acts(() => screen.unmount()),
    async nextPage() {
      line.holdAll()
      screen.unmount()
      return openOn({ repositories, texts, page: page + 1 }, options)
    },
  }
}

/** A store whose answers come when the test says so. */
function heldLine(beneath: ScopeRepository) {
  const holds: { operation: string; at: string; reached: () => void; goOn: Promise<void> }[] = []
  let failure: Error | undefined
  let isGone = false

  async function pass(operation: string, at: string): Promise<void> {
    if (isGone) await new Promise(() => {})
    const next = holds.findIndex((hold) => hold.operation === operation && hold.at === at)
    if (next < 0) return
    const [hold] = holds.splice(next, 1)
    hold!.reached()
    await hold!.goOn
  }

  const held =
    <Asked extends readonly unknown[], Answer>(
      operation: string,
      run: (...asked: Asked) => Promise<Answer>,
    ) =>
    async (...asked: Asked): Promise<Answer> => {
      await pass(operation, 'begin')
      if (failure && operation === 'apply') throw failure
      const answer = await run(...asked)
      await pass(operation, 'end')
      return answer
    }

  const scopes: ScopeRepository = {
    id: beneath.id,
    tree: () => beneath.tree(),
    state: held('state', (scope: string) => beneath.state(scope)),
    apply: held('apply', (work: Parameters<ScopeRepository['apply']>[0]) => beneath.apply(work)),
    create: (address, scope) => beneath.create(address, scope),
    move: (scope, to, expects) => beneath.move(scope, to, expects),
    remove: (scope, expects, how) => beneath.remove(scope, expects, how),
  }
  return {
    scopes,
    fail(cause: Error | undefined) {
      failure = cause
    },
    holdAll() {
      isGone = true
    },
    holdNext(operation: 'apply' | 'state', at: 'begin' | 'end' = 'begin'): HeldOperation {
      let reach = () => {}
      let goOn = () => {}
      const reached = new Promise<void>((resolve) => (reach = resolve))
      holds.push({ operation, at, reached: reach, goOn: new Promise<void>((resolve) => (goOn = resolve)) })
      onTestFinished(() => goOn())
      return { reached, goOn }
    },
  }
}
