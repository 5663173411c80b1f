import { useCallback, useState } from 'react'

import type { ActivityLine } from '#renderer/model/history/activityLine.ts'
import type { NewRefusal } from '#renderer/model/refusedWrites/refusedWrites.ts'
import type { Step } from '#renderer/model/scopes/scopeSteps.ts'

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

export interface WorkspaceDocument {
  readonly document: DocumentSession
  readonly savedAt?: number | undefined
  readonly saveFailed: boolean
  /** Why, while the save has failed. */
  readonly refusedWith?: unknown
  unwritten(): readonly ActivityLine[]
  /** Takes the stored version in place of what could not be written; answers whether it did. */
  putBack(): Promise<boolean>
}

/** The saving of the open scope as its screen tells of it. */
export function useWorkspaceDocument(input: WorkspaceDocumentInput): WorkspaceDocument {
  const { session, writer, watch, onKeptResult, onTreeChanged } = input
  const [savedAt, setSavedAt] = useState<number>()
  const [failure, setFailure] = useState<{ readonly cause: unknown }>()

  const document = useDocumentSession({
    ...input,
    onSaved(at) {
      setSavedAt(at)
      // Where nobody watches the store, nothing else tells the tree what this scope's records say now.
      if (!watch) onTreeChanged?.()
    },
    onResult(landed, cause) {
      setFailure(landed ? undefined : { cause })
      onKeptResult?.(landed, cause)
    },
    onLeftUnwritten: (steps, cause) => writer.handOver(refusalsOf(session, writer, steps, cause)),
  })
  const { takeTheirs } = document

  const putBack = useCallback(async () => {
    const isTaken = await takeTheirs()
    if (isTaken) setFailure(undefined)
    return isTaken
  }, [takeTheirs])

  const { history, journal } = session
  const unwritten = useCallback(
    () => unwrittenRows(history(), journal.pending()).map(({ summary }) => summary),
    [history, journal],
  )

  return {
    document,
    savedAt,
    saveFailed: failure !== undefined,
    refusedWith: failure?.cause,
    unwritten,
    putBack,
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
