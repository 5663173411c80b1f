import { expect, test } from 'vitest'

import { mergeDraft } from './mergeDraft.ts'

interface Plan {
  title: string
  cost?: number
  note?: string
  owner?: string
  steps?: readonly { id: string; text: string; done?: boolean }[]
}

const step = (id: string, text = id) => ({ id, text })
const started: Plan = { title: 'Move', cost: 4, note: 'Soon', steps: [step('a'), step('b'), step('c')] }

test.each<{
  change: string
  draft: Partial<Plan>
  now: Partial<Plan>
  record: Partial<Plan>
  clashes?: string[]
}>([
  {
    change: 'fields that only one side changed are all kept',
    draft: { title: 'Move house', owner: 'Ada' },
    now: { cost: 5, note: 'Later' },
    record: { title: 'Move house', owner: 'Ada', cost: 5, note: 'Later' },
  },
  {
    change: 'other words for one field clash, and the person’s stand',
    draft: { title: 'Move house' },
    now: { title: 'Move out' },
    record: { title: 'Move house' },
    clashes: ['title'],
  },
  {
    change: 'the same words do not clash, nor do numbers',
    draft: { note: 'Now', cost: 6 },
    now: { note: 'Now', cost: 5 },
    record: { note: 'Now', cost: 6 },
  },
  {
    change: 'entries added, changed and taken out by both sides come together',
    draft: { steps: [step('a', 'A'), step('b'), step('mine')] },
    now: { steps: [step('b', 'B'), step('theirs'), step('c'), step('a')] },
    record: { steps: [step('b', 'B'), step('mine'), step('theirs'), step('a', 'A')] },
  },
  {
    change: 'two fields of one entry, each changed by one side, are both kept',
    draft: { steps: [step('a', 'A'), step('b'), step('c')] },
    now: { steps: [{ ...step('a'), done: true }, step('b'), step('c')] },
    record: { steps: [{ ...step('a', 'A'), done: true }, step('b'), step('c')] },
  },
  {
    change: 'an entry that one side took out and the other changed clashes',
    draft: { steps: [step('a'), step('b')] },
    now: { steps: [step('a'), step('b'), { ...step('c'), done: true }] },
    record: { steps: [step('a'), step('b')] },
    clashes: ['steps'],
  },
  {
    change: 'entries follow the person’s order once the person changed it',
    draft: { steps: [step('c'), step('a'), step('b')] },
    now: { steps: [step('a'), step('theirs'), step('b', 'B'), step('c')] },
    record: { steps: [step('c'), step('a'), step('theirs'), step('b', 'B')] },
  },
  {
    change: 'entries that each side put elsewhere stand where it put them',
    draft: { steps: [step('c'), step('a'), step('b')] },
    now: { steps: [step('b'), step('c'), step('a')] },
    record: { steps: [step('c'), step('b'), step('a')] },
  },
  {
    change: 'entries that either side took out stay out, though none is left',
    draft: { steps: [step('a')] },
    now: { steps: [step('b'), step('c')] },
    record: { steps: [] },
  },
  {
    change: 'an order says nothing about entries that others took out',
    draft: { steps: [step('c'), step('b'), step('a')] },
    now: { steps: [] },
    record: { steps: [] },
  },
  {
    change: 'other words in one entry clash',
    draft: { steps: [step('a', 'mine'), step('b'), step('c')] },
    now: { steps: [step('a', 'theirs'), step('b'), step('c')] },
    record: { steps: [step('a', 'mine'), step('b'), step('c')] },
    clashes: ['steps'],
  },
  {
    change: 'an entry that both sides added in other words clashes',
    draft: { steps: [...started.steps!, step('new', 'mine')] },
    now: { steps: [...started.steps!, step('new', 'theirs')] },
    record: { steps: [...started.steps!, step('new', 'mine')] },
    clashes: ['steps'],
  },
])('$change', ({ draft, now, record, clashes = [] }) => {
  const merged = mergeDraft<Plan>({
    started,
    draft: { ...started, ...draft },
    now: { ...started, ...now },
    entries: { steps: ({ id }) => id },
  })
  expect(merged).toEqual({ record: { ...started, ...record }, clashes })
})

test('a field that the person emptied is absent, and entries with one key are not lost', () => {
  const { note: _, ...draft } = started
  const twins = [step('a', 'one'), step('a', 'other')]
  const merged = mergeDraft<Plan>({
    started,
    draft: { ...draft, steps: [] },
    now: { ...started, steps: twins },
    entries: { steps: ({ id }) => id },
  })
  expect(merged.record).toStrictEqual({ title: 'Move', cost: 4, steps: [step('a', 'other')] })
})

test('other lines of one text are all kept, also in an entry', () => {
  const written = (text: string): Plan => ({ title: 'Move', note: text, steps: [step('a', text)] })
  const merged = mergeDraft<Plan>({
    started: written('one\n\ntwo'),
    draft: written('ONE\n\ntwo'),
    now: written('one\n\nTWO'),
    entries: { steps: ({ id }) => id },
  })
  expect(merged).toEqual({ record: written('ONE\n\nTWO'), clashes: [] })
})
