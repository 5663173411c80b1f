import { expect, test } from 'vitest'

import {
  frontMatterNumber,
  frontMatterPerson,
  frontMatterRows,
  frontMatterString,
  frontMatterText,
  personFrontMatter,
  readFrontMatter,
} from './frontMatter.ts'
import { markdownBody, markdownFile } from './markdownFile.ts'

const read = (...lines: string[]) => {
  const { fields, body } = readFrontMatter(lines.join('\n'))
  const plain = [...fields].map(([key, value]) => [
    key,
    typeof value === 'object' ? value.map((row) => Object.fromEntries(row)) : value,
  ])
  return { fields: Object.fromEntries(plain) as object, body }
}

test('a file may end with its front matter', () => {
  expect(read('---', 'a: b', '---')).toEqual({ fields: { a: 'b' }, body: '' })
})

test('fields are written in their order, and what holds nothing is left out', () => {
  const text = frontMatterText({
    id: 'tr-1',
    number: 1,
    from: undefined,
    initiative: true,
    decisions: [],
    moves: [{ unitId: 'a', parentId: undefined, on: '2025-03-01' }, {}, { unitId: 'b' }],
    empty: [{}],
  })
  expect(text).toBe(`---
id: tr-1
number: 1
initiative: true
moves:
  - unitId: a
    on: 2025-03-01
  - unitId: b
empty:
---
`)
})

test.each([
  'plain: with a colon',
  '',
  ' blank ends ',
  '12',
  '-3.5',
  '007',
  '1e3',
  '12345678901234567890',
  'true',
  '"quoted"',
  '- a',
  '---',
  '# no heading',
  'two\nlines\r\n',
  'odd\u2028line',
  '\uFEFF',
])('the text %j comes back from a field and from a row', (text) => {
  const { fields } = readFrontMatter(frontMatterText({ text, rows: [{ text }] }))
  expect(frontMatterString(fields, 'text')).toBe(text)
  expect(frontMatterRows(fields, 'rows').map((row) => frontMatterString(row, 'text'))).toEqual([text])
})

test('front matter written by hand is taken as far as it reads', () => {
  expect(
    read(
      '\uFEFF---\r',
      'title: A: B\r',
      'number: 0012\r',
      '  - id: nowhere\r',
      'rows:\r',
      '  - id: x\r',
      '\r',
      '   odd: 1\r',
      '    note:\r',
      '  - id: y\r',
      'blank: \r',
      '    late: 1\r',
      'title: C\r',
      '---\r',
      '\r',
      'Body\r',
    ),
  ).toEqual({
    fields: { title: 'C', number: '0012', rows: [{ id: 'x', note: '' }, { id: 'y' }], blank: '' },
    body: '\nBody\r',
  })
  expect(frontMatterNumber(new Map([['number', '0012']]), 'number')).toBe(12)
})

test.each([
  { what: 'no fields', text: ['---', '---', 'a'], body: 'a' },
  { what: 'no end', text: ['---', 'a: b'], body: '---\na: b' },
  { what: 'no beginning', text: ['a: b', '---', ''], body: 'a: b\n---\n' },
])('a file with $what has no front matter', ({ text, body }) => {
  expect(read(...text)).toEqual({ fields: {}, body })
})

test.each([{ person: 'p-1' }, 'Ann', '12', undefined])('the person %j is read as written', (person) => {
  const { fields } = readFrontMatter(frontMatterText(personFrontMatter('owner', person)))
  expect(frontMatterPerson(fields, 'owner')).toEqual(person)
})

test('a Markdown text comes back from its file, from Windows too', () => {
  for (const text of ['', 'a', 'a\n', '\n\na  \n\n']) {
    expect(markdownBody(markdownFile(text))).toBe(text)
    expect(markdownBody(markdownFile(text).replaceAll('\n', '\r\n'))).toBe(text)
  }
  expect(markdownFile('a\r\nb\r')).toBe('a\nb\n\n')
})
