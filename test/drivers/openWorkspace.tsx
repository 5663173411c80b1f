/*
 * Opens the screen of a scope in a test, with stores in memory and the app's own moves between
 * places. The given models are written to the store and read back, and the tree, the index and the
 * open project are made from what was read. Writes from the screen pass through a layer that
 * watches them and one that can fail on demand before they reach the store. While drawing, the
 * inner components leave the frame and the workspace parts in `drawn`, from where the returned
 * handles read them.
 */
import { act, render, within } from '@testing-library/react'
import { type ReactNode, useMemo } from 'react'

import type { AgentTree } from '#renderer/agent/session/agentTree.ts'
import { PlaceHostContext } from '#renderer/kit/pages/placeHostContext.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { writeRefusals } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { indexedModel } from '#renderer/model/repositories/indexedModel.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { watchRepositories } from '#renderer/model/repositories/watchRepositories.ts'
import { withApply } from '#renderer/model/repositories/withApply.ts'
import type { HeldSteps } from '#renderer/model/scopes/heldSteps.ts'
import { scopeTree } from '#renderer/model/treeIndex/scopeTree.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { commandBus } from '#renderer/shell/commands/useHostCommands.ts'
import type { FrameStore } from '#renderer/shell/frame/frameStore.ts'
import type { WorkspaceFacts } from '#renderer/shell/frame/screenFacts.ts'
import { movesOn } from '#renderer/shell/moves/movesOn.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import { PartsContext, useParts } from '#renderer/shell/parts/useParts.ts'
import { arriveAt } from '#renderer/shell/places/arriveAt.ts'
import { findingsOn } from '#renderer/shell/tree/treeReading.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { InScope } from '#renderer/workspace/InScope.tsx'
import { ProjectWorkspace } from '#renderer/workspace/ProjectWorkspace.tsx'
import { useWorkspace, type WorkspaceParts } from '#renderer/workspace/workspaceParts.ts'
import type { Place } from '#shared/places/place.ts'
import { ShellError } from '#shared/words/shellError.ts'
import { translator } from '#shared/words/translate.ts'

import { AppAround, type FramedOptions, scopeNamed } from './frameDriver.tsx'
import { keepScope } from './keepScope.ts'

export interface WorkspaceOptions {
  /** Of the scope that is open; “sales” unless it matters which. */
  readonly path?: string
  /** Other scopes of the organisation, by path. */
  readonly others?: Readonly<Record<string, Partial<StoredModel>>>
  readonly readOnly?: boolean
  /** The scopes that may only be read. */
  readonly closed?: readonly string[]
  /** Where the person is in the scope. */
  readonly place?: Partial<Place>
  readonly pageUp?: boolean
  /** What of the open scope did not read. */
  readonly unreadable?: readonly string[]
  /** Where the page holds what is not written. */
  readonly heldSteps?: HeldSteps
  /** Drawn inside the open scope in place of its whole screen. */
  readonly children?: ReactNode
}

/**
 * A notice as the person was told it, with the press it offered, if there was one.
 */
interface Toast {
  readonly words: string
  readonly act: (() => void) | undefined
}

/** The screen of a scope as the app opens it, over real stores and moves, with what it tells the frame and the person. */
export async function openWorkspace(model: Partial<StoredModel>, options: WorkspaceOptions = {}) {
  const {
    path: open = 'sales',
    others = {},
    readOnly = false,
    closed = [],
    place,
    pageUp = false,
    unreadable = [],
    heldSteps,
    children,
  } = options
  const repositories = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const { scopes } = repositories
  // Every scope is kept before anything is read, since the reads below count on finding it.
  for (const [path, lists] of Object.entries({ [open]: model, ...others })) {
    await keepScope(scopes, path, lists)
  }
  // The open scope comes first, and the others follow in the order of their entries.
  const models = await Promise.all(
    [open, ...Object.keys(others)].map(async (path) => {
      const { id, model: held } = (await readScope(scopes, path))!
      return { id, path, model: indexedModel(held) }
    }),
  )

  // `unreadable` is laid over what was read, so a test can name parts as unreadable without
  // spoiling the store.
  const project = { ...(await readScope(scopes, open))!, unreadable }
  // Takes the ids that the store answered, so that the tree and the models speak of the same
  // scopes.
  const tree = scopeTree(models.map(({ id, path }) => scopeNamed(path, path, { id })))
  const index = indexScopes(models)
  const shellTree: Partial<AgentTree> = {
    index: () => index,
    models: () => models,
    findings: (day = today(), over = index) => findingsOn({ index: over, listing: tree, day }),
    listing: () => tree,
  }
  const ignore = () => {}
  const refused = writeRefusals(ignore, ignore)
  // Set by failNext and cleared by the write that fails, so one write is refused and the next try
  // gets through.
  let fails = false
  const failing = withApply(scopes, async (...asked) => {
    if (!fails) return scopes.apply(...asked)
    fails = false
    throw new ShellError('shell.folderUnavailable')
  })
  // The watching layer lies outside the failing one, so it meets a failure made there as it would
  // meet one of the store.
  const watched = watchRepositories({ ...repositories, scopes: failing }, refused)
  const given: FramedOptions = {
    readOnly,
    frame: { ...arriveAt({ scope: open, ...place }, project), open: project },
    props: {
      repositories: watched,
      writeAfterMs: 1,
      // One counter serves all prefixes: asked for a flow and then a note, it gives flow-1 and
      // note-2. `made` is declared further down, which works because no id is asked for before the
      // screen is drawn.
      makeId: (prefix) => `${prefix}-${++made}`,
      ...(heldSteps && { heldSteps }),
    },
    parts: {
      ancestry: { ancestorDecisions: [], groupName: 'Acme', groupClient: '', crumbs: [] },
      todayDay: '2030-01-01',
      findings: { shellTree } as never,
      tree: { index, models, answered: 1 } as never,
      workingFiles: { interchange: { accepts: '' } } as never,
      refusals: refused,
      // readOnly shuts every scope, while `closed` shuts only the paths it lists.
      writable: (path) => !readOnly && !closed.includes(path),
    },
    organisation: { tree } as never,
  }
  let made = 0
  const toasts: Toast[] = []
  // The tone is dropped, and `act` stays undefined unless the offer has an onClick.
  const notify: Notify = (words, _tone, offer) =>
    void toasts.push({ words, act: offer && 'onClick' in offer ? offer.onClick : undefined })
  const bus = commandBus()
  // Attached to the document, so that what the screen draws into it is really on the page; it
  // comes back wrapped for queries.
  const views = document.body.appendChild(document.createElement('div'))
  const host = { page: document.body.appendChild(document.createElement('div')), views, pageUp }
  const drawn: { frame?: FrameStore; parts?: WorkspaceParts } = {}

  // Has to sit inside InScope, where the parts of the workspace are given. It is drawn only with
  // `children`, so without them `parts` stays undefined.
  function Probe() {
    const parts = useWorkspace()
    Object.assign(drawn, { parts })
    return children
  }

  function Workspace() {
    const parts = useParts()
    const { frame, services } = parts
    // The real moves are laid over those of the parts, and they stay the same object for as long
    // as the frame does.
    const moves = useMemo(
      () => ({
        ...parts.moves,
        ...movesOn(frame, () => ({
          scopes,
          failed: services.failed,
          treeChanged() {},
          writable: () => true,
          idOf: () => undefined,
          viewGone() {},
          writePreference: services.prefs.writePreference,
        })),
      }),
      // The parts are made anew on every drawing.
      // oxlint-disable-next-line react/exhaustive-deps
      [frame],
    )
    Object.assign(drawn, { frame })
    // Only notify is replaced, so notices land in `toasts` and the other services stay as they
    // were.
    const told = { ...services, toasts: { ...services.toasts, notify } }
    return (
      <PartsContext value={{ ...parts, moves, services: told }}>
        <PlaceHostContext value={host}>
          {children === undefined ? (
            <ProjectWorkspace project={project} />
          ) : (
            <InScope project={project}>
              <Probe />
            </InScope>
          )}
        </PlaceHostContext>
      </PartsContext>
    )
  }
  render(
    <AppAround options={given} heard={{ places: [], commands: [], bus }}>
      <Workspace />
    </AppAround>,
  )
  // Workspace has been drawn once by the time render returns, so the frame is set here.
  const frame = drawn.frame!
  // Asked anew on each call, so a test sees the model after its last step and not the one from the
  // opening.
  const modelNow = () => frame.get().session!.snapshot().model
  return {
    /** As the screen last drew them; only with `children`. */
    get parts() {
      return drawn.parts!
    },
    facts: () => frame.get().screen as WorkspaceFacts,
    frame,
    s: translator('en'),
    toasts,
    views: within(views),
    // Sent over the bus that the screen was given, inside act, so that React has drawn the outcome
    // before the test looks.
    command: (type: 'deleteSelection' | 'redo' | 'undo') => act(() => bus.send({ type })),
    model: modelNow,
    // Reads the store itself, past the watching and failing layers. It shows what was written,
    // while `model` shows what the session holds, which may be ahead of it.
    stored: (path = open) => readScope(scopes, path),
    /** The writes that wait for another try. */
    refused,
    /** The next write into any scope finds the store away. */
    failNext: () => void (fails = true),
    /** Closes what was written since the last time into an entry of the history. */
    record: () => repositories.history.record({}),
    /** Does something with what is open, and lets the screen follow. */
    act: <Answer,>(does: () => Answer | Promise<Answer>): Promise<Answer> => act(async () => does()),
  }
}
