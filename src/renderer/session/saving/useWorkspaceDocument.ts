import { useMemo, useState, useSyncExternalStore } from 'react'

import type { ActivityLine } from '#renderer/model/history/activityLine.ts'
import type { NewRefusal } from '#renderer/model/refusedWrites/refusedWrites.ts'
import type { Step } from '#renderer/model/scopes/scopeSteps.ts'
import type { SaveStatus } from '#renderer/shell/sources/providerParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { listeners } from '#shared/listeners.ts'

import type { ModelSession } from '../modelSession/modelSession.ts'
import type { ScopeWriter } from '../scopeWrites/scopeWriter.ts'
import { unwrittenRows } from './unwrittenRows.ts'
import { type DocumentSession, type DocumentSessionInput, useDocumentSession } from './useDocumentSession.ts'

export interface WorkspaceDocumentInput extends Omit<
  DocumentSessionInput,
  'onLeftUnwritten' | 'onResult' | 'onSaved'
> {
  onKeptResult?(landed: boolean, cause?: unknown): void
  /** Has the organisation and its index read again. */
  onTreeChanged?(): void
}

/** The saving of the open scope. It stays the same while that goes on; `useSaveState` follows it. */
export interface WorkspaceDocument {
  readonly document: DocumentSession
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
export function useSaveState({ document, writes }: WorkspaceDocument): SaveState {
  const status = useSyncExternalStore(document.subscribe, document.status)
  const { savedAt, failure } = useSyncExternalStore(writes.subscribe, writes.get)
  return { status, savedAt, saveFailed: failure !== undefined, refusedWith: failure?.cause }
}

export function useWorkspaceDocument(input: WorkspaceDocumentInput): WorkspaceDocument {
  const { session, writer, onKeptResult, onTreeChanged } = input
  const { changes } = useShell()
  const [writes] = useState(lastWrites)

  const document = useDocumentSession({
    ...input,
    onSaved(savedAt) {
      writes.set({ savedAt })
      // Where nobody watches the store, nothing else tells the tree what this scope's records say now.
      if (!changes) onTreeChanged?.()
    },
    onResult(landed, cause) {
      writes.set({ failure: landed ? undefined : { cause } })
      onKeptResult?.(landed, cause)
    },
    onLeftUnwritten: (steps, cause) => writer.handOver(refusalsOf(session, writer, steps, cause)),
  })

  const { history, journal } = session
  return useMemo(
    () => ({
      document,
      writes,
      unwritten: () => unwrittenRows(history(), journal.pending()).map(({ summary }) => summary),
      async putBack() {
        const isTaken = await document.takeTheirs()
        if (isTaken) writes.set({ failure: undefined })
        return isTaken
      },
    }),
    [document, writes, history, journal],
  )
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
  session: ModelSession,
  writer: ScopeWriter,
  steps: readonly Step[],
  cause: unknown,
): NewRefusal[] {
  return unwrittenRows(session.history(), steps).map((row) => ({
    cause,
    scope: writer.scope.path,
    summary: row.summary,
    async retry() {
      await writer.write(row.steps)
      return true
    },
  }))
}
