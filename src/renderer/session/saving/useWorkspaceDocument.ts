import { useEffect, useLayoutEffect, useMemo, useRef, useState, useSyncExternalStore } from 'react'

import { modelAfter } from '#renderer/model/allCommands/stepsOver.ts'
import type { ActivityLine } from '#renderer/model/history/activityLine.ts'
import type { NewRefusedWrite } from '#renderer/model/refusedWrites/refusedWrites.ts'
import type { Step } from '#renderer/model/scopes/scopeSteps.ts'
import { useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { SaveStatus } from '#renderer/shell/sources/providerParts.ts'
import { type OpenShell, useShell } from '#renderer/shell/sources/useShell.ts'
import { given } from '#shared/given.ts'
import { listeners } from '#shared/listeners.ts'

import type { ModelSession } from '../modelSession/modelSession.ts'
import { type Began, writeAfterAll } from '../scopeWrites/mineOverTheirs.ts'
import type { ScopeWriter } from '../scopeWrites/scopeWriter.ts'
import { type DocumentSaving, documentSaving } from './documentSaving.ts'
import { holdsUnsavedWork } from './saveRule.ts'
import { unwrittenRows } from './unwrittenRows.ts'

export interface WorkspaceDocumentInput {
  readonly session: ModelSession
  readonly writer: ScopeWriter
  onKeptResult?(landed: boolean, cause?: unknown): void
  /** Has the organisation and its index read again. */
  onTreeChanged?(): void
}

/** The saving of the open scope. It stays the same while that goes on; `useSaveState` follows it. */
export interface WorkspaceDocument extends Pick<
  DocumentSaving,
  'flush' | 'forceSave' | 'keepMine' | 'takeTheirs'
> {
  /** How the scope stands to what is stored of it, as its source words it. */
  status(): SaveStatus
  subscribe(listener: () => void): () => void
  readonly writes: LastWrites
  unwritten(): readonly ActivityLine[]
  /** Takes the stored version in place of what could not be written; answers whether it did. */
  putBack(): Promise<boolean>
}

interface LastWrites {
  get(): { readonly savedAt?: number; readonly failure?: { readonly cause: unknown } | undefined }
  subscribe(listener: () => void): () => void
}

export interface SaveState {
  readonly status: SaveStatus
  readonly savedAt: number | undefined
  readonly saveFailed: boolean
  /** Why, while the save has failed. */
  readonly refusedWith: unknown
}

/** For what tells of the saving, so that an edit does not draw the whole scope again for each step of it. */
export function useSaveState({ status: read, subscribe, writes }: WorkspaceDocument): SaveState {
  const status = useSyncExternalStore(subscribe, read)
  const { savedAt, failure } = useSyncExternalStore(writes.subscribe, writes.get)
  return { status, savedAt, saveFailed: failure !== undefined, refusedWith: failure?.cause }
}

/** Writes the open scope while it is open, and when the page goes. Draws nothing again as that goes on. */
export function useWorkspaceDocument(input: WorkspaceDocumentInput): WorkspaceDocument {
  const { session, writer } = input
  const shell = useShell()
  const latest = useLatest({ ...input, shell })
  const [writes] = useState(lastWrites)
  const [saving] = useState(() =>
    documentSaving({
      session,
      writer,
      writeAfterMs: shell.writeAfterMs,
      // A source that sends the steps by itself keeps them by itself too, and words their state.
      heldSteps: shell.publishesSteps ? undefined : shell.heldSteps,
      publishes: shell.sourceStatus !== undefined,
      tells: () => ({
        onSaved(savedAt) {
          writes.set({ savedAt })
          // Where nobody watches the store, nothing else tells the tree what this scope's records say now.
          if (!latest.current.shell.changes) latest.current.onTreeChanged?.()
        },
        onResult(landed, cause) {
          writes.set({ failure: landed ? undefined : { cause } })
          latest.current.onKeptResult?.(landed, cause)
        },
        onLeftUnwritten(steps, cause, began) {
          const now = latest.current
          now.writer.handOver(refusalsOf(now, steps, cause, began))
        },
      }),
    }),
  )
  const { model, logoLibrary, imageLibrary, unitTypeId, history, journal } = session
  useToldOf([model, logoLibrary, unitTypeId], saving.changed)
  useToldOf([imageLibrary], saving.hold)
  useKeptWhileOpen(saving, writer)

  return useMemo(
    () => ({
      ...saving,
      writes,
      status() {
        const state = saving.state()
        return latest.current.shell.sourceStatus?.(state) ?? state.status
      },
      subscribe(listener) {
        const stops = [saving.subscribe(listener), latest.current.shell.onSourceWork?.(listener)]
        return () => {
          for (const stop of stops) stop?.()
        }
      },
      unwritten: () => unwrittenRows(history(), journal.unwritten()).map(({ summary }) => summary),
      async putBack() {
        const isTaken = await saving.takeTheirs()
        if (isTaken) writes.set({ failure: undefined })
        return isTaken
      },
    }),
    [saving, writes, latest, history, journal],
  )
}

/** Tells whenever one of the values is another than at the drawing before. */
function useToldOf(values: readonly unknown[], tell: () => void): void {
  const last = useRef(values)
  useLayoutEffect(() => {
    const before = last.current
    last.current = values
    if (values.some((value, at) => value !== before[at])) tell()
  })
}

/** Connects the saving with the store, the window and the frame. */
function useKeptWhileOpen(saving: DocumentSaving, writer: ScopeWriter): void {
  const { changes } = useShell()
  const frame = useFrameStore()
  const { path } = writer.scope
  useEffect(() => saving.open(), [saving])
  useEffect(() => changes?.(path, saving.changedElsewhere), [saving, changes, path])
  const at = useRef(path)
  useEffect(() => {
    if (at.current === path) return
    at.current = path
    saving.moved()
  }, [saving, path])
  useEffect(() => writer.watchHandedLanded(() => void saving.follow()), [saving, writer])
  useEffect(() => savedWhenLeft(saving), [saving])
  useEffect(() => {
    const tell = () => frame.set({ unsaved: holdsUnsavedWork(saving.state()) || undefined })
    tell()
    const stop = saving.subscribe(tell)
    return () => {
      stop()
      frame.set({ unsaved: undefined })
    }
  }, [saving, frame])
}

function savedWhenLeft(saving: DocumentSaving): () => void {
  const blurred = () => void saving.forceSave()
  const hidden = () => {
    if (document.visibilityState === 'hidden') saving.hidden()
  }
  const leaving = (event: BeforeUnloadEvent) => {
    if (saving.leaving()) event.preventDefault()
  }
  window.addEventListener('blur', blurred)
  document.addEventListener('visibilitychange', hidden)
  window.addEventListener('beforeunload', leaving)
  return () => {
    window.removeEventListener('blur', blurred)
    document.removeEventListener('visibilitychange', hidden)
    window.removeEventListener('beforeunload', leaving)
  }
}

function lastWrites() {
  let last: ReturnType<LastWrites['get']> = {}
  const changed = listeners()
  return {
    get: () => last,
    subscribe: changed.add,
    set(next: typeof last) {
      last = { ...last, ...next }
      changed.tell()
    },
  }
}

/** One for each step of the person's; on another try they land on whatever stands then. */
function refusalsOf(
  {
    session,
    writer,
    shell,
  }: Pick<WorkspaceDocumentInput, 'session' | 'writer'> & { readonly shell: OpenShell },
  steps: readonly Step[],
  cause: unknown,
  began: Began,
): NewRefusedWrite[] {
  const { id, path } = writer.scope
  const rows = unwrittenRows(session.history(), steps)
  const waiting = new Set(rows)
  let { model } = began
  return rows.map((row) => {
    const madeOn = { ...began, model }
    model = modelAfter(model, row.steps)
    let hasLanded = false
    return {
      cause,
      scope: path,
      summary: row.summary,
      async retry() {
        await writeAfterAll(writer, row.steps, madeOn)
        hasLanded = true
        return true
      },
      // Else the next page would bring back what was given up. What landed tells it, while others still wait, that
      // nobody else has changed those records.
      ended() {
        waiting.delete(row)
        if (hasLanded && waiting.size > 0) return
        const over = waiting.size === 0 ? steps : row.steps
        const stepIds = over.map(({ stepId }) => stepId)
        shell.heldSteps?.drop({ ...given({ id }), address: path }, stepIds)
      },
    }
  })
}
