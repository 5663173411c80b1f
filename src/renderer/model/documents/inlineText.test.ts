import { expect, test } from 'vitest'

import { headingsAt } from './headings.ts'
import { stripInline } from './inlineText.ts'
import { hasDocumentation, shortDescription } from './shortDescription.ts'
import { wordCount } from './wordCount.ts'

test.each([
  ['[[CRM]] and ![its\npicture](image:a.png) on [![a tile](b)](c)', 'CRM and its picture on a tile'],
  ['**bold _and_ `code`**, ***both***, __this__ and ~~that~~', 'bold and code, both, this and that'],
  ['order_intake_v2 reads `a_b_ *c*`, _not_ `d', 'order_intake_v2 reads a_b_ *c*, not `d'],
  ['2 * 3\n4 * 5', '2 * 3 4 * 5'],
])('%j reads %j', (text, words) => {
  expect(stripInline(text)).toBe(words)
})

const LONE_MARKS = ['[', '[[', '![](', '[a](', ' __a', ' _a', '`', '#', '| ', '- ', ' ', '\t|-']
// Reading that looks back for each mark would take many minutes.
const MANY = 40_000

test('a text is read in one go, also when its marks pair with none', () => {
  for (const text of LONE_MARKS.map((mark) => mark.repeat(MANY))) {
    for (const line of [text, `# ${text}`, `| ${text}`]) {
      for (const read of [wordCount, headingsAt, shortDescription, hasDocumentation]) {
        expect(() => read(line)).not.toThrow()
      }
    }
  }
})
