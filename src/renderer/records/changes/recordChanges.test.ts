/*
 * Tests the three steps from stored states to words apart from any screen: wording one change,
 * choosing the changes that belong to a record, and telling a row of states against each other.
 * The English words are compared in full, so rewording a translation breaks these tests.
 */
import { expect, test } from 'vitest'

import type { Change } from '#renderer/model/differences/change.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { translator } from '#shared/words/translate.ts'

import { changeLine } from './changeLine.ts'
import { aboutRecord } from './changeRows.ts'
import { recordChangeLines } from './recordChanges.ts'

const s = translator('en')

/**
 * A changed element “CRM” unless told otherwise, so each case names only what matters to it.
 */
const change = (more: Partial<Change>): Change => ({
  kind: 'changed',
  what: 'element',
  id: 'crm',
  name: 'CRM',
  ...more,
})

test.each<{ more: Partial<Change>; line: string }>([
  { more: { fields: ['name', 'owner'] }, line: 'Changed “CRM” (name, owner)' },
  { more: { what: 'geometry', name: 'Today', count: 3 }, line: 'Changed the layout of “Today” (3)' },
  { more: { fields: ['ref'], refChanged: {} }, line: '“CRM” is defined here now' },
  {
    more: { fields: ['ref', 'name'], refChanged: { to: '' } },
    line: '“CRM” now refers to its definition in the organisation',
  },
  {
    more: { kind: 'added', what: 'relation', relationType: 'flow', name: 'a → b' },
    line: 'Added the interface a → b',
  },
  {
    more: { kind: 'added', what: 'relation', relationType: 'uses', name: 'a → b' },
    line: 'Added: a → b (Uses)',
  },
  { more: { kind: 'removed', what: 'membership', on: 'Today' }, line: 'Took “CRM” off “Today”' },
])('a change reads “$line”', ({ more, line }) => {
  expect(changeLine(change(more), s)).toBe(line)
})

test('what comes to a view and moves on it is about the view alone', () => {
  // The fourth one has the view's id as its own but lies on another view. It must be left out,
  // since a membership is judged by `onId`.
  const changes = [
    change({ what: 'diagram', id: 'today' }),
    change({ what: 'geometry', id: 'today' }),
    change({ what: 'membership', onId: 'today' }),
    change({ what: 'membership', id: 'today', onId: 'other' }),
    change({}),
  ]
  const told = (kind: string, id: string) => changes.filter((each) => aboutRecord(each, { kind, id }))
  expect(told('diagram', 'today')).toEqual(changes.slice(0, 3))
  expect(told('element', 'crm')).toEqual(changes.slice(-1))
})

test('each state is told against the one before it, as far as both are there', () => {
  const named = (name: string): StoredModel => ({
    name: '',
    elements: [{ id: 'crm', type: 'applicationComponent', name }] as unknown as StoredModel['elements'],
    relations: [],
    diagrams: [],
  })
  // Newest first, with one state missing. The gap empties two lines: its own, and that of “C”,
  // which has nothing to be told against. “D” and “B” still have a neighbour before them.
  const models = [named('D'), named('C'), undefined, named('B'), named('A')]
  expect(recordChangeLines({ kind: 'element', id: 'crm' }, models, 'Created', s)).toEqual([
    'Changed “D” (name)',
    '',
    '',
    'Changed “B” (name)',
    'Created',
  ])
})
