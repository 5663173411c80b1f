import { readFileSync, readdirSync } from 'node:fs'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { agentsWords } from '#renderer/hosted/words/agents.ts'
import { feedbackPanelWords } from '#renderer/hosted/words/feedbackPanel.ts'
import { HOSTED_AREAS } from '#renderer/hosted/words/hostedWords.ts'
import { learningWords } from '#renderer/hosted/words/learning.ts'

import { WORD_AREAS } from './wordTables.ts'

const LATER_AREAS = [agentsWords, feedbackPanelWords, learningWords]
const rows = [...Object.values(WORD_AREAS), ...HOSTED_AREAS, ...LATER_AREAS].flatMap((area) =>
  Object.entries(area),
)
const blanksOf = (text: string) => [...new Set(text.match(/\{[^}]+\}/g))].sort()

test('a key stands in one area only', () => {
  const keys = rows.map(([key]) => key)
  expect(keys.filter((key, at) => keys.indexOf(key) !== at)).toEqual([])
})

test('a text asks for the same values in every language', () => {
  const uneven = rows.filter(([, { en, nl, de }]) =>
    [nl, de].some((text) => text.trim() === '' || String(blanksOf(text)) !== String(blanksOf(en))),
  )
  expect(uneven.map(([key]) => key)).toEqual([])
})

test('every word that a screen asks for by its key is there', () => {
  const known = new Set(rows.map(([key]) => key))
  const missing = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file))
    .flatMap((file) =>
      [...readFileSync(join('src', file), 'utf8').matchAll(/\b[ts]\(\s*'([a-z]\w*(?:\.[\w-]+)+)'/g)]
        .map((asked) => asked[1] ?? '')
        .filter((key) => !known.has(key))
        .map((key) => `${key} in ${file}`),
    )
  expect(missing).toEqual([])
})
