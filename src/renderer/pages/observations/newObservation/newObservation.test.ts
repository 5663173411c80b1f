import { expect, test } from 'vitest'

import { BLANK_CAUSE } from '../forms/causeFromDraft.ts'
import { causesToRecord, NO_CAUSES, recordLabel, withDraft, withExisting } from './namedCauses.ts'
import { splitLongTitle } from './splitLongTitle.ts'

const long = (before: string, after: string) => before.padEnd(50, 'x') + after.padEnd(50, 'y')

test.each([
  {
    where: 'after its first statement',
    title: 'Old. Two meters hang at one address, both get a bill',
    first: 'Old. Two meters hang at one address',
  },
  { where: 'between two words', title: long('', ' '), first: 'x'.repeat(50) },
  {
    where: 'nowhere, when the first word is all there is',
    title: `Two ${'x'.repeat(90)}`,
    first: `Two ${'x'.repeat(90)}`,
  },
])('a long title is parted $where', ({ title, first }) => {
  const parted = splitLongTitle(title)
  expect(parted.title).toBe(first)
  expect(parted.title.length + parted.rest.length).toBeGreaterThanOrEqual(title.length - 2)
})

test('a cause that is still being written is recorded too, and the button says so', () => {
  const draft = { ...BLANK_CAUSE, title: ' Haste ' }
  const linked = withExisting(withExisting(withDraft({ ...NO_CAUSES, draft }), 'held'), 'held')
  const writing = { ...linked, draft: { ...draft, title: 'Waste' }, isWriting: true }
  expect(causesToRecord(writing)).toMatchObject([
    { kind: 'new', draft: { title: 'Haste' } },
    { kind: 'existing', id: 'held' },
    { kind: 'new', draft: { title: 'Waste' } },
  ])
  const key = (text: string, said: object = {}) => [text, ...Object.values(said)].join(' ')
  expect(recordLabel(causesToRecord(writing), key)).toMatch(/formNewCausesMany 2 .*formLinksOne/)
  expect(causesToRecord({ ...writing, isWriting: false })).toHaveLength(2)
})
