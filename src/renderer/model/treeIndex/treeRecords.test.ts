import { expect, test } from 'vitest'

import type { ModelAt } from '../repositories/readScopes.ts'
import type { ScopeSummary } from '../scopes/scopeSummary.ts'
import { indexScopes } from './treeIndex.ts'
import { treeRecords } from './treeRecords.ts'

const keeps = (path: string, ...principles: readonly object[]) =>
  ({ path, model: { elements: [], relations: [], principles } }) as unknown as ModelAt

test('principles hold where they are kept, below, and where a topic is relevant on the day', () => {
  const index = indexScopes([
    keeps('', { id: 'all', number: 1 }, { id: 'merged', number: 2, mergedInto: 'all' }),
    keeps('it', { id: 'own', number: 1 }),
    keeps('topics/care', { id: 'care', number: 1 }),
  ])
  const links = [
    { path: 'it', until: '2030-01-31' },
    { path: 'sales', from: '2031-01-01' },
  ]
  const topic = { path: 'topics/care', name: 'Care', kind: 'topic', relevantTo: links }
  const scopes = [
    topic,
    { path: 'topics/care/home', name: '' },
    { path: 'it', name: 'IT' },
  ] as unknown as readonly ScopeSummary[]
  const inForce = (day: string) =>
    treeRecords(index, scopes, day)
      .inForce('it')
      .map(({ via, principle }) => `${principle.id} ${via}`)
  expect(inForce('2030-01-31')).toEqual(['own here', 'all above', 'care topic'])
  expect(inForce('2030-02-01')).toEqual(['own here', 'all above'])
  expect(treeRecords(index, scopes, '2030-01-31').topics).toEqual([
    { path: 'topics/care', name: 'Care', links, relevantTo: ['it'] },
    {
      path: 'topics/care/home',
      name: 'topics/care/home',
      parent: 'topics/care',
      links: [],
      relevantTo: ['it'],
    },
  ])
})
