import { expect, test } from 'vitest'

import { drawnPart } from './drawnPart.ts'

const WORDS = 'The meter hangs behind the stairs and is read once a year.'

test.each([
  { what: 'plain text of 50,000 lines', markdown: `${WORDS}\n`.repeat(50_000) },
  { what: 'prose of 50,000 lines', markdown: `${WORDS}\n\n`.repeat(25_000) },
  {
    what: 'a document of 10,000 lines',
    markdown: `## Street\n\n**Who** [reads](element:a) it.\n\n- one\n  - two\n\n> ${WORDS}\n\n`.repeat(1111),
  },
])('$what is drawn whole', ({ markdown }) => {
  expect(drawnPart(markdown).rest).toBe('')
})
