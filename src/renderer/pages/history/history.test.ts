import { expect, test } from 'vitest'

import type { Change } from '#renderer/model/differences/change.ts'
import { draftEntrySubject } from '#renderer/model/history/entrySubject.ts'
import { subjectFrom, subjectValue } from '#renderer/model/history/subjectPlace.ts'
import type { HistoryEntry } from '#renderer/model/repositories/repositories.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import type { SessionStep } from '#renderer/shell/sources/scopeSession.ts'
import { translator } from '#shared/words/translate.ts'

import { entriesByDay } from './entryWords.ts'
import { isChangeOf, scopesOf } from './subjects.ts'
import { stepsAfter } from './TakeSnapshot.tsx'
import { unreadName } from './useSaveUnread.ts'

const s = translator('en')

test.each([
  { value: '', subject: undefined },
  { value: 'decision:a:b', subject: { what: 'decision', id: 'a:b' } },
  { value: 'decision', subject: undefined },
  { value: 'plan:a', subject: undefined },
])('the choice “$value” is $subject', ({ value, subject }) => {
  const read = subjectFrom(value)
  expect([read, subjectValue(read)]).toEqual([subject, subject ? value : ''])
})

test('entries stand under the day on which they were made where the person is', () => {
  const entry = (id: string, at: Date, more: Partial<HistoryEntry> = {}): HistoryEntry => {
    return { id, scope: 'sales', at: at.getTime(), by: 'Mo', labels: [], ...more }
  }
  const summaries = [{ key: 'activity.elementAdded', name: 'CRM' }]
  const days = entriesByDay(
    [
      entry('3', new Date(2030, 0, 2, 0, 10), { subject: 'Night\n\n- All of it', labels: ['v1', 'v2'] }),
      entry('2', new Date(2030, 0, 1, 23, 50), { summaries }),
      entry('1', new Date(2030, 0, 1, 9, 0), { moved: { from: 'a', to: 'b' } }),
    ],
    'en',
    s,
  )
  expect(days.map(({ id, rows }) => [id, rows.map(({ text, note }) => [text, note])])).toEqual([
    ['2030-01-02', [['Night', 'v1, v2']]],
    [
      '2030-01-01',
      [
        ['23:50 · Mo · Added “CRM”', undefined],
        ['Moved the scope from a to b', undefined],
      ],
    ],
  ])
})

test.each([
  { names: ['a', 'b'], subject: 'Added “a”, added “b”' },
  { names: ['a', 'a'], subject: 'Added “a” (×2)' },
  {
    names: ['a', 'b', 'c', 'd'],
    subject:
      'Added “a”, added “b”, added “c” and 1 more\n\n- Added “a”\n- Added “b”\n- Added “c”\n- Added “d”\n',
  },
  { names: [], subject: '' },
])('a snapshot of $names is called by what was done', ({ names, subject }) => {
  const summaries = names.map((name) => ({ key: 'activity.elementAdded', name }))
  expect(draftEntrySubject(summaries, s, 'en')).toBe(subject)
})

test('a step that puts back an earlier state says its day as people write it', () => {
  const summary = { key: 'activity.scopeRestored', asOf: '2026-12-31' }
  expect(draftEntrySubject([summary], s, 'en')).toContain('31 Dec 2026')
})

test('a snapshot goes on after the last one, also when the undo has let go of its step', () => {
  const steps = [1, 2, 3].map((at) => ({ stepId: `s${at}`, at }) as SessionStep)
  const after = (covered: { stepId: string; at: number } | undefined) =>
    stepsAfter(steps, covered).map(({ at }) => at)
  expect([after(undefined), after({ stepId: 's2', at: 2 }), after({ stepId: 'gone', at: 2 })]).toEqual([
    [1, 2, 3],
    [3],
    [3],
  ])
})

test('a description is told by every scope that holds the element, and by its own field alone', () => {
  const element = { id: 'crm', kind: 'application', name: 'CRM' } as const
  const index = indexScopes(
    ['shop', 'it', 'sales'].map((path) => ({
      path,
      model: { elements: [path === 'it' ? element : { ...element, ref: 'it' }], relations: [] } as never,
    })),
  )
  const subject = { what: 'description', id: 'crm' } as const
  expect(scopesOf(subject, 'shop', index)).toEqual(['shop', 'it', 'sales'])
  expect(scopesOf({ what: 'diagram', id: 'crm' }, 'shop', index)).toEqual(['shop'])

  const change = (fields: string[]): Change => ({
    kind: 'changed',
    what: 'element',
    id: 'crm',
    name: '',
    fields,
  })
  expect([['name'], ['name', 'description']].map((fields) => isChangeOf(change(fields), subject))).toEqual([
    false,
    true,
  ])
})

test('a file that is saved from the history has a name that no scope can bend', () => {
  const at = new Date(2030, 0, 2).getTime()
  expect([unreadName('../Café / 1', { at }, 'j/son'), unreadName('…', { at }, '.')]).toEqual([
    'cafe-1-2030-01-02.json',
    '2030-01-02.txt',
  ])
})
