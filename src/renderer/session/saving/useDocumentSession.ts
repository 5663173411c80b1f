import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react'

import { useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { SaveStatus } from '#renderer/shell/sources/providerParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import type { ModelSession } from '../modelSession/modelSession.ts'
import type { ScopeWriter } from '../scopeWrites/scopeWriter.ts'
import { type DocumentSaving, documentSaving, type SavingTold } from './documentSaving.ts'
import { holdsUnsavedWork } from './saveRule.ts'

export interface DocumentSessionInput extends SavingTold {
  readonly session: ModelSession
  readonly writer: ScopeWriter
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
  const { session, writer } = input
  const shell = useShell()
  const frame = useFrameStore()
  const latest = useLatest({ ...input, shell })
  const [saving] = useState(() =>
    documentSaving({
      session,
      writer,
      writeAfterMs: shell.writeAfterMs,
      pendingSteps: shell.pendingSteps,
      // Such a source sends the steps by itself, and words their state.
      publishes: shell.sourceStatus !== undefined,
      tells: () => latest.current,
    }),
  )

  const { model, logoLibrary, imageLibrary, unitTypeId } = session
  const opened = useRef({ model, logoLibrary, imageLibrary, unitTypeId })
  useLayoutEffect(() => {
    const { current: was } = opened
    const isSame = model === was.model && logoLibrary === was.logoLibrary && unitTypeId === was.unitTypeId
    if (!isSame) saving.changed()
  }, [saving, model, logoLibrary, unitTypeId])
  useLayoutEffect(() => {
    if (imageLibrary !== opened.current.imageLibrary) saving.hold()
  }, [saving, imageLibrary])

  useEffect(() => saving.open(), [saving])
  const { changes } = shell
  const { path } = writer.scope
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

  return useMemo(
    () => ({
      ...saving,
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
