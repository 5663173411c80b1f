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
const PIECES = 16

function timeToRead(pieces: number, repeats: number): number {
  const start = performance.now()
  for (let piece = 0; piece < pieces; piece += 1) {
    for (const mark of LONE_MARKS) {
      const text = `${mark.repeat(repeats)}${piece}`
      for (const line of [text, `# ${text}`, `| ${text}`]) {
        for (const read of [wordCount, headingsAt, shortDescription, hasDocumentation]) read(line)
      }
    }
  }
  return performance.now() - start
}

test('a text takes as long as its length, also when its marks pair with none', () => {
  const inPieces = timeToRead(PIECES, 3000)
  expect(timeToRead(1, PIECES * 3000) / inPieces).toBeLessThan(PIECES / 4)
})
