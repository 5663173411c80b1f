import { expect, test } from 'vitest'

import { headingsAt } from './headings.ts'

test('headings are read outside fenced blocks, with their place and their anchor', () => {
  const text = [
    '# Über **Kunden** & Daten ##',
    '```',
    '# code',
    '~~~',
    '``` js',
    '````',
    '```npm start``` takes too long',
    '#tag',
    '####### seven',
    '## ##',
    '  ### C#\r',
  ].join('\n')
  expect(headingsAt(text)).toEqual([
    { level: 1, text: 'Über Kunden & Daten', at: 0, id: 'über-kunden-daten' },
    { level: 3, text: 'C#', at: text.indexOf('  ###'), id: 'c' },
  ])
  expect(headingsAt(undefined)).toEqual([])
})
