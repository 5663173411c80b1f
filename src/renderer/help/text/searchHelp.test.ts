import { expect, test } from 'vitest'

import type { HelpText } from './helpText.ts'
import type { ChapterOutline } from './outline.ts'
import { excerptOf, helpIndex, searchHelp } from './searchHelp.ts'

const OUTLINE: readonly ChapterOutline[] = [
  { id: 'board', sections: [{ id: 'board.add' }, { id: 'board.unwritten' }] },
  { id: 'people', sections: [{ id: 'people.add', minor: true }] },
]

const TEXT: HelpText = {
  start: { title: 'Start', intro: '', steps: [{ title: 'Begin', text: 'Press **Grüße** first' }] },
  chapters: { board: { title: 'Boards', intro: 'Cards and lines' } },
  sections: {
    'board.add': ['Add a card', 'A card for an application', 'Bar', ['Type a name'], 'Billing', 'Enter'],
    'people.add': ['Add a person', 'With a card of their own', 'Page', [], 'A fitter'],
  },
  background: { board: [{ title: 'How lines run', text: 'Around **every** card' }] },
}

const found = (query: string) => searchHelp(helpIndex(OUTLINE, TEXT), query).map(({ id }) => id)

test.each([
  { query: '   ', ids: [] },
  { query: 'GRUSSE', ids: ['getting-started~0'] },
  { query: 'GRUße', ids: ['getting-started~0'] },
  { query: 'card', ids: ['board.add', 'board', 'board~0', 'people.add'] },
  { query: 'add card', ids: ['board.add', 'people.add'] },
  { query: 'applic', ids: ['board.add'] },
  { query: 'card nowhere', ids: [] },
])('“$query” finds every place that says all of it, titles first', ({ query, ids }) => {
  expect(found(query)).toEqual(ids)
})

test('marks of a text are neither searched nor shown', () => {
  expect(searchHelp(helpIndex(OUTLINE, TEXT), '**grüße')).toEqual([])
  expect(searchHelp(helpIndex(OUTLINE, TEXT), 'press')[0]?.excerpt).toBe('Press Grüße first')
})

test('a search shows no more hits than people read', () => {
  const [entry] = helpIndex(OUTLINE, TEXT)
  if (!entry) throw new Error('nothing was indexed')
  expect(searchHelp(Array(75).fill(entry), 'begin')).toHaveLength(60)
})

test.each([
  { at: 30, length: 100, starts: 'x', says: [0, 100], before: '', after: '' },
  { at: 200, length: 500, starts: 'x', says: [150, 310], before: '…', after: '…' },
  { at: -1, length: 500, starts: 'x', says: [0, 140], before: '', after: '' },
])('the excerpt for a word at $at of $length characters', ({ at, length, says, before, after }) => {
  const plain = Array.from({ length }, (_, index) => String(index % 10)).join('')
  const text = at < 0 ? plain : `${plain.slice(0, at)}word${plain.slice(at + 4)}`
  expect(excerptOf({ body: text, text }, 'word')).toBe(before + text.slice(...says) + after)
})
