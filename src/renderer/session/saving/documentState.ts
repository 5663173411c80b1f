import type { SaveStatus } from '#renderer/shell/sources/providerParts.ts'

/** How the open scope stands to what is stored of it. */
export interface DocumentState {
  readonly path: string
  readonly status: SaveStatus
  readonly editedWhileSaving: boolean
  /** Why the last write failed. Nothing tries again by itself while it stands. */
  readonly lastError?: string
}

export type DocumentEvent =
  | {
      readonly type:
        | 'edited'
        | 'externalChangeDetected'
        | 'mineKept'
        | 'reloadAccepted'
        | 'saveRequested'
        | 'saveSucceeded'
    }
  | { readonly type: 'saveFailed'; readonly reason: string }

/** The status that follows an event; where none stands here, the event changes nothing. */
const NEXT: {
  readonly [Type in DocumentEvent['type']]: { readonly [Status in SaveStatus]?: SaveStatus }
} = {
  edited: { clean: 'dirty', 'external-changed': 'conflict' },
  externalChangeDetected: { clean: 'external-changed', dirty: 'conflict', saving: 'conflict' },
  mineKept: { conflict: 'dirty' },
  reloadAccepted: { dirty: 'clean', saving: 'clean', 'external-changed': 'clean', conflict: 'clean' },
  saveFailed: { saving: 'dirty' },
  saveRequested: { dirty: 'saving', 'external-changed': 'conflict' },
  saveSucceeded: { saving: 'clean' },
}

export function openedDocument(path: string): DocumentState {
  return { path, status: 'clean', editedWhileSaving: false }
}

/** The state after an event; the very same one where nothing changed. */
export function documentSession(state: DocumentState, event: DocumentEvent): DocumentState {
  if (state.status === 'saving' && event.type === 'edited') {
    return state.editedWhileSaving ? state : { ...state, editedWhileSaving: true }
  }
  const status = NEXT[event.type][state.status]
  if (status === undefined) return state

  const { path, editedWhileSaving, lastError } = state
  const keepsError = event.type === 'edited' || event.type === 'externalChangeDetected'
  return {
    path,
    status: event.type === 'saveSucceeded' && editedWhileSaving ? 'dirty' : status,
    editedWhileSaving: false,
    ...(event.type === 'saveFailed' && { lastError: event.reason }),
    ...(keepsError && lastError !== undefined && { lastError }),
  }
}
