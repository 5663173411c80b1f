import { expect, test } from 'vitest'

import { LANGUAGES } from '#shared/words/languages.ts'
import { translator } from '#shared/words/translate.ts'

import { registerHostedStrings } from './hostedWords.ts'

test('the words of a shared server join those of the app in every language', () => {
  expect(registerHostedStrings()).toEqual([])
  const texts = LANGUAGES.map((language) => translator(language)('hosted.work.waiting.other', { count: 3 }))
  expect(texts.every((text) => text.startsWith('3 '))).toBe(true)
  expect(new Set(texts).size).toBe(3)
})
