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

const ASKED = /\b[ts]\(\s*'([a-z]\w*(?:\.[\w-]+)+)'/g
const CHOSEN = /\b[ts]\([^'()]*\?\s*'([a-z]\w*(?:\.[\w-]+)+)'\s*:\s*'([a-z]\w*(?:\.[\w-]+)+)'/g
/** What tables and refusals name, to be worded by whoever shows it. */
const NAMED = /\b(?:detail|empty|hint|label|message|text|title|words?)\??[:=]\s*'([a-z]\w*(?:\.[\w-]+)+)'/g
const MENU = /'(menu\.\w+)'/g
const REFUSED = /'((?:command|shell)\.\w+)'/g

test.each([
  { what: 'a screen asks for', within: 'src', pattern: ASKED },
  { what: 'a screen chooses', within: 'src', pattern: CHOSEN },
  { what: 'a table names', within: 'src/renderer', pattern: NAMED },
  { what: 'a menu names', within: 'src', pattern: MENU },
  { what: 'the model refuses with', within: 'src/renderer/model', pattern: REFUSED },
  { what: 'a store fails with', within: 'src/renderer/storage', pattern: REFUSED },
  { what: 'the host fails with', within: 'src/main', pattern: REFUSED },
])('every word that $what is there', ({ within, pattern }) => {
  const known = new Set(rows.map(([key]) => key))
  const missing = readdirSync(within, { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file))
    .flatMap((file) =>
      [...readFileSync(join(within, file), 'utf8').matchAll(pattern)]
        .flatMap(([, ...keys]) => keys)
        .filter((key) => !known.has(key))
        .map((key) => `${key} in ${file}`),
    )
  expect(missing).toEqual([])
})
