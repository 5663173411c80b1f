import { useEffect, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react'

import type { PendingSteps } from '#renderer/model/repositories/pendingSteps.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { StatusOfWork } from '#renderer/shell/sources/providerParts.ts'

import type { ModelSession } from '../modelSession/modelSession.ts'
import type { ScopeWriter } from '../scopeWrites/scopeWriter.ts'
import { type DocumentSaving, documentSaving, type SavingTold } from './documentSaving.ts'
import type { DocumentState } from './documentState.ts'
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

export type DocumentSession = Pick<
  DocumentSaving,
  'flush' | 'follow' | 'forceSave' | 'keepMine' | 'takeTheirs'
> & { readonly state: DocumentState }

const NEVER = () => () => {}

/** Writes the open scope while it is open, and when the page goes. */
export function useDocumentSession(input: DocumentSessionInput): DocumentSession {
  const { session, writer, watch, onUnsavedWork, sourceStatus, onSourceWork = NEVER } = input
  const latest = useLatest(input)
  const [saving] = useState(() =>
    documentSaving({ ...input, publishes: sourceStatus !== undefined, tells: () => latest.current }),
  )
  const state = useSyncExternalStore(saving.subscribe, saving.state)
  const status = useSyncExternalStore(onSourceWork, () => sourceStatus?.(state) ?? state.status)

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

  const isUnsaved = holdsUnsavedWork(state)
  useEffect(() => {
    onUnsavedWork?.(isUnsaved)
    return () => onUnsavedWork?.(false)
  }, [onUnsavedWork, isUnsaved])

  const { flush, follow, forceSave, keepMine, takeTheirs } = saving
  return {
    state: status === state.status ? state : { ...state, status },
    flush,
    follow,
    forceSave,
    keepMine,
    takeTheirs,
  }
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
