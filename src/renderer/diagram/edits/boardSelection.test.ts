/*
 * Checks the pure functions that keep a selection in step with the model, the open board and the
 * canvas.
 */
import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import {
  type BoardSelection,
  EMPTY_SELECTION,
  mirrorGraphSelection,
  pruneSelection,
  selectDomainGroup,
  selectionEquals,
} from './boardSelection.ts'

/**
 * The cast allows records with nothing but ids and groups.
 */
const model = {
  elements: [{ id: 'crm' }, { id: 'billing' }],
  relations: [{ id: 'c#1' }],
  diagrams: [
    { id: 'landscape', geometry: { groups: [{ id: 'sales' }] } },
    { id: 'other', geometry: {} },
  ],
} as unknown as StoredModel

const picked: BoardSelection = {
  elementIds: ['billing', 'crm'],
  connectionIds: ['c#1'],
  domainGroups: ['sales'],
}

test('a selection loses what the model or the board no longer holds, and else stays itself', () => {
  // `toBe` asks for the very same object, so callers can tell by identity that nothing was lost.
  expect(pruneSelection(picked, model, 'landscape')).toBe(picked)
  expect(pruneSelection({ ...picked, connectionIds: ['gone', 'c#1'] }, model, 'landscape')).toEqual(picked)
  // `sales` exists in the model, but on the other board, so it goes too.
  expect(pruneSelection(selectDomainGroup('sales'), model, 'other')).toEqual(EMPTY_SELECTION)
})

test('groups stay selected until the canvas picks something else', () => {
  // An empty report from the canvas drops cards and lines but keeps the groups; a single picked
  // card clears them.
  expect(mirrorGraphSelection(picked, [], [])).toEqual(selectDomainGroup('sales'))
  expect(mirrorGraphSelection(picked, ['crm'], [])).toEqual({ ...EMPTY_SELECTION, elementIds: ['crm'] })
})

test('selections are equal whatever the order of picking', () => {
  expect(selectionEquals(picked, { ...picked, elementIds: ['crm', 'billing'] })).toBe(true)
  expect(selectionEquals(picked, { ...picked, elementIds: ['crm'] })).toBe(false)
})
