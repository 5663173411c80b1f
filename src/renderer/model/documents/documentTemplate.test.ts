import { expect, test } from 'vitest'

import { LANGUAGES } from '#shared/words/languages.ts'
import { translator } from '#shared/words/translate.ts'

import { documentTemplate } from './documentTemplate.ts'
import { fillEmptySections } from './emptySections.ts'
import { hasDocumentation, shortDescription } from './shortDescription.ts'
import { missingSections, templateSections } from './templateSections.ts'

const template = documentTemplate(translator('en'))

test.each(LANGUAGES)('the first fact of the template is what cards show (%s)', (language) => {
  const text = documentTemplate(translator(language))
  expect([shortDescription(text), hasDocumentation(text)]).toEqual(['', true])
  expect(shortDescription(text.replace('| |', '| Keeps **orders** |'))).toBe('Keeps orders')
})

test('a text lacks the sections whose words are in none of its headings', () => {
  const [purpose, ...others] = templateSections(template)
  expect(purpose).toEqual({ title: 'Purpose', body: '## Purpose' })
  expect(others).toHaveLength(5)
  expect(missingSections(template, '# purpose\n\nOrders.')).toEqual(others)
})

test('empty sections are filled for reading, and all else stays as it was', () => {
  const filled = fillEmptySections(template, 'Nothing yet')
  expect(filled.match(/^## .+\n\n\*Nothing yet\*$/gm)).toHaveLength(6)
  expect(filled.endsWith('\n\n*Nothing yet*')).toBe(true)

  const written = 'Intro\n\n# All\n\n## One\n\n\n```\n## code\n```\n\n## Two\nwords\n\n'
  expect(fillEmptySections(written, '…')).toBe(written)
})
