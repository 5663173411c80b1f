import { expect, test } from 'vitest'

import { hasDocumentation, shortDescription } from './shortDescription.ts'

const table = (...rows: string[]) => ['| --- | --- |', ...rows].join('\n')

test.each([
  { written: 'nothing', text: undefined, short: '', more: false },
  {
    written: 'one paragraph',
    text: '\nKeeps **every** meter\nin [one](x) place.',
    short: 'Keeps every meter in one place.',
    more: false,
  },
  { written: 'two paragraphs', text: 'First.\n\nSecond.', short: 'First.', more: true },
  {
    written: 'a heading first',
    text: '## About\n\n```\ncode\n```\n\n- [ ] Reads `order_intake_v2`',
    short: 'Reads order_intake_v2',
    more: true,
  },
  {
    written: 'the table’s row alone',
    text: table('| **Korte omschrijving:** | Meet a\\|b |'),
    short: 'Meet a|b',
    more: false,
  },
  { written: 'an empty row', text: `${table('| Short description | |')}\n\nMore.`, short: '', more: false },
  {
    written: 'an owner beside it',
    text: table('| Short description | Meters |', '| Owner | Team |'),
    short: 'Meters',
    more: true,
  },
])('of a description with $written, a card shows one line', ({ text, short, more }) => {
  expect([shortDescription(text), hasDocumentation(text)]).toEqual([short, more])
})
