import { expect, test } from 'vitest'

import { madrTemplate } from '#renderer/model/decisions/madrTemplate.ts'
import { translator } from '#shared/words/translate.ts'

import { bodyParts, joinedParts, partName, writtenBody } from './bodyParts.ts'

test.each([
  {
    what: 'only headings of the second and third level cut',
    body: '# A\n\n## B\nb\n### C\n#### D\n',
    names: ['', 'B', 'C'],
  },
  { what: 'a heading in a code block does not', body: '```\n## A\n```\n## B', names: ['', 'B'] },
  { what: 'a text without headings is one part', body: 'a\r\nb', names: [''] },
  { what: 'so is none', body: '', names: [''] },
])('$what, and the parts join to the same text', ({ body, names }) => {
  const parts = bodyParts(body)
  expect(parts.map(partName)).toEqual(names)
  expect(joinedParts(parts)).toBe(body)
})

test.each(['en', 'nl', 'de'] as const)('nothing of a template in “%s” reads as written', (language) => {
  expect(writtenBody(madrTemplate(translator(language)))).toBe('')
})

test('a heading stays while something under it is written', () => {
  const t = translator('en')
  const body = `## ${t('adr.tplProsCons')}\n\n### Rent it\n\n* Good, because it is cheap\n\n### Buy it\n\n## ${t('adr.tplMore')}\n`
  expect(writtenBody(body)).toBe(
    `## ${t('adr.tplProsCons')}\n\n### Rent it\n\n* Good, because it is cheap\n\n`,
  )
})
