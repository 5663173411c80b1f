import { expect, test } from 'vitest'

import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { translator } from '#shared/words/translate.ts'

import { whereToWord } from './whereToWord.ts'

const views = new Map([['main', { id: 'main', name: 'At a glance' }]]) as unknown as Model['diagrams']

test.each([
  { to: { scope: 'sales', page: 'board', id: 'main' }, says: 'At a glance' },
  { to: { scope: 'other', page: 'board', id: 'main' }, says: undefined },
  { to: { scope: 'sales', page: 'home' }, says: 'Home' },
  { to: { scope: 'sales', page: 'plan', id: 'p' }, says: 'Roadmap' },
  { to: { scope: '', page: 'topics' }, says: 'Topics' },
  { to: { scope: 'sales', page: 'settings' }, says: 'Settings' },
])('a person who leaves for $to hears “$says”', ({ to, says }) => {
  expect(whereToWord(to, { scope: 'sales', views }, translator('en'))).toBe(says)
})
