import { expect, test } from 'vitest'

import { completionAt } from './completionAt.ts'
import { insertReferable } from './insertReferable.ts'

const long = 'x'.repeat(41)

test.each([
  { typed: 'See [[Order in', finds: { trigger: '[[', start: 4, query: 'Order in' } },
  { typed: '[[Order]] and' },
  { typed: '[[Order\nand' },
  { typed: `[[${long} @bo`, finds: { trigger: '@', start: 44, query: 'bo' } },
  { typed: 'a\n@', finds: { trigger: '@', start: 2, query: '' } },
  { typed: '[[a @bo', finds: { trigger: '[[', start: 0, query: 'a @bo' } },
  { typed: 'ada@work' },
  { typed: '@ada says' },
  { typed: `@${long}` },
  { typed: '' },
])('“$typed” asks for $finds', ({ typed, finds }) => {
  expect(completionAt(`${typed}\n[[later`, typed.length)).toEqual(finds)
})

const inline = { markdown: '[[CRM]]', block: false }
const block = { markdown: '![A](view:a)', block: true }

/** The bar in a text stands for the caret, or two of them for what is replaced. */
test.each([
  { what: inline, text: 'Ask|@c|.', reads: 'Ask [[CRM]]|.' },
  { what: inline, text: 'Ask (||now', reads: 'Ask ([[CRM]]| now' },
  { what: block, text: '|[[a|', reads: '![A](view:a)\n\n|' },
  { what: block, text: 'One||two', reads: 'One\n\n![A](view:a)\n\n|two' },
  { what: block, text: 'One\n||\ntwo', reads: 'One\n\n![A](view:a)\n|\ntwo' },
  { what: block, text: 'One\n\n||\n\ntwo', reads: 'One\n\n![A](view:a)|\n\ntwo' },
])('$what.markdown put into “$text” reads “$reads”', ({ what, text, reads }) => {
  const [head = '', replaced = '', tail = ''] = text.split('|')
  const to = head.length + replaced.length
  const put = insertReferable(head + replaced + tail, head.length, to, what)
  expect(`${put.text.slice(0, put.caret)}|${put.text.slice(put.caret)}`).toBe(reads)
})
