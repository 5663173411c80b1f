import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react'

import type { PendingSteps } from '#renderer/model/scopes/pendingSteps.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { SaveStatus, StatusOfWork } from '#renderer/shell/sources/providerParts.ts'

import type { ModelSession } from '../modelSession/modelSession.ts'
import type { ScopeWriter } from '../scopeWrites/scopeWriter.ts'
import { type DocumentSaving, documentSaving, type SavingTold } from './documentSaving.ts'
import { holdsUnsavedWork } from './saveRule.ts'

export interface DocumentSessionInput extends SavingTold {
  readonly session: ModelSession
  readonly writer: ScopeWriter
  /** Calls back whenever somebody else changed the stored scope. */
  readonly watch?: ((changed: () => void) => () => void) | undefined
  readonly onUnsavedWork?: ((holds: boolean) => void) | undefined
  /** Given by a source that sends the steps by itself, and words their state. */
  readonly sourceStatus?: StatusOfWork | undefined
  readonly onSourceWork?: ((listener: () => void) => () => void) | undefined
  readonly writeAfterMs?: number | undefined
  readonly pendingSteps?: PendingSteps | undefined
}

export interface DocumentSession extends Pick<
  DocumentSaving,
  'flush' | 'follow' | 'forceSave' | 'keepMine' | 'takeTheirs'
> {
  /** How the scope stands to what is stored of it, as its source words it. */
  status(): SaveStatus
  subscribe(listener: () => void): () => void
}

/** Writes the open scope while it is open, and when the page goes. Draws nothing again as that goes on. */
export function useDocumentSession(input: DocumentSessionInput): DocumentSession {
  const { session, writer, watch, onUnsavedWork } = input
  const latest = useLatest(input)
  const [saving] = useState(() =>
    documentSaving({ ...input, publishes: input.sourceStatus !== undefined, tells: () => latest.current }),
  )

  const { model, logoLibrary, imageLibrary } = session
  const opened = useRef({ model, logoLibrary, imageLibrary })
  useLayoutEffect(() => {
    if (model !== opened.current.model || logoLibrary !== opened.current.logoLibrary) saving.changed()
  }, [saving, model, logoLibrary])
  useLayoutEffect(() => {
    if (imageLibrary !== opened.current.imageLibrary) saving.hold()
  }, [saving, imageLibrary])

  useEffect(() => saving.open(), [saving])
  useEffect(() => watch?.(saving.changedElsewhere), [saving, watch])
  useEffect(() => writer.watchHandedLanded(() => void saving.follow()), [saving, writer])
  useEffect(() => savedWhenLeft(saving), [saving])
  useEffect(() => {
    const tell = () => onUnsavedWork?.(holdsUnsavedWork(saving.state()))
    tell()
    const stop = saving.subscribe(tell)
    return () => {
      stop()
      onUnsavedWork?.(false)
    }
  }, [saving, onUnsavedWork])

  return useMemo(
    () => ({
      ...saving,
      status() {
        const state = saving.state()
        return latest.current.sourceStatus?.(state) ?? state.status
      },
      subscribe(listener) {
        const stops = [saving.subscribe(listener), latest.current.onSourceWork?.(listener)]
        return () => {
          for (const stop of stops) stop?.()
        }
      },
    }),
    [saving, latest],
  )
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
