import { expect, test } from 'vitest'

import type { SaveStatus } from '#renderer/shell/sources/providerParts.ts'

import { type DocumentEvent, documentSession, openedDocument } from './documentState.ts'

test.each<{ events: DocumentEvent['type'][]; status: SaveStatus }>([
  { events: ['edited', 'saveRequested', 'saveSucceeded'], status: 'clean' },
  { events: ['edited', 'saveRequested', 'edited', 'saveSucceeded'], status: 'dirty' },
  { events: ['edited', 'saveRequested', 'externalChangeDetected', 'saveSucceeded'], status: 'conflict' },
  { events: ['externalChangeDetected', 'edited', 'mineKept'], status: 'dirty' },
  { events: ['externalChangeDetected', 'saveRequested'], status: 'conflict' },
  { events: ['externalChangeDetected', 'reloadAccepted'], status: 'clean' },
])('$events leaves a document $status', ({ events, status }) => {
  const state = events.reduce(
    (before, type) => documentSession(before, { type } as DocumentEvent),
    openedDocument('sales'),
  )
  expect(state).toEqual({ path: 'sales', status, editedWhileSaving: false })
})

test('a failure is remembered until another write or a choice, and what changes nothing answers the same', () => {
  const saving = { path: 'sales', status: 'saving', editedWhileSaving: false } as const
  const failed = documentSession(saving, { type: 'saveFailed', reason: 'full' })
  expect(failed).toEqual({ ...saving, status: 'dirty', lastError: 'full' })
  expect(documentSession(failed, { type: 'edited' })).toBe(failed)

  const conflict = documentSession(failed, { type: 'externalChangeDetected' })
  expect(conflict.lastError).toBe('full')
  expect(documentSession(conflict, { type: 'mineKept' })).toEqual({ ...saving, status: 'dirty' })
  expect(documentSession(failed, { type: 'saveRequested' })).toEqual(saving)
})
