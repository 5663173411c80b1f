import { beforeEach, expect, test, vi } from 'vitest'

import { registerStrings } from './registerStrings.ts'
import { fillKeys, plural, t, translator } from './translate.ts'

const table = (texts: Record<string, string>) => new Map(Object.entries(texts))

beforeEach(() => vi.stubGlobal('navigator', { platform: 'Linux x86_64' }))

test('a word is looked for in the language, then in English, and shows as its key when nobody has it', () => {
  registerStrings('en', table({ 'trial.greeting': 'Hello {name}', 'trial.english': 'Only here' }))
  registerStrings('nl', table({ 'trial.greeting': 'Dag {name}', 'trial.dutch': 'Alleen hier' }))

  expect(t('nl', 'trial.greeting', { name: 'Ada' })).toBe('Dag Ada')
  expect(t('de', 'trial.greeting', { name: 'Ada' })).toBe('Hello Ada')
  expect(t('de', 'trial.english')).toBe('Only here')
  expect(t('de', 'trial.dutch')).toBe('trial.dutch')
  expect(t(undefined, 'common.cancel')).toBe('Cancel')
  expect(t('en', 'constructor')).toBe('constructor')
})

test('words that come along never replace the words of the app', () => {
  const words = table({ 'common.cancel': 'Stop', 'trial.kept': 'Kept' })
  expect(registerStrings('en', words)).toEqual(['common.cancel'])
  expect([t('en', 'common.cancel'), t('en', 'trial.kept')]).toEqual(['Cancel', 'Kept'])

  const strict = table({ 'common.cancel': 'Stop', 'trial.strict': 'Lost' })
  expect(() => registerStrings('en', strict, { strict: true })).toThrow(/common\.cancel$/)
  expect(t('en', 'trial.strict')).toBe('trial.strict')
})

test.each([
  { values: { count: 3, query: 'tree' }, text: '3 places say “tree”' },
  { values: { count: 3 }, text: '3 places say “{query}”' },
  { values: { count: 1, query: '{count}' }, text: '1 places say “{count}”' },
  { values: { count: 2, query: '{key:Mod}' }, text: '2 places say “Ctrl”' },
  { values: undefined, text: '{count} places say “{query}”' },
])('values $values fill a text once: $text', ({ values, text }) => {
  expect(t('en', 'help.results', values)).toBe(text)
})

test.each([
  ['{key:Mod+K}', '⌘K', 'Ctrl+K', 'Strg+K'],
  ['{key:Mod+Shift+Z|Ctrl+Y}', '⇧⌘Z', 'Ctrl+Y', 'Strg+Y'],
  ['{key:Mod K} stays', '{key:Mod K} stays', '{key:Mod K} stays', '{key:Mod K} stays'],
])('the chord %s is named for the machine and the language', (text, mac, english, german) => {
  expect([fillKeys(text, 'en'), fillKeys(text, 'de')]).toEqual([english, german])
  vi.stubGlobal('navigator', { userAgentData: { platform: 'macOS' } })
  expect(fillKeys(text, 'en')).toBe(mac)
})

test('a count chooses one of a pair, and may print another number', () => {
  const changes = { one: 'changes.countOne', other: 'changes.countOther' }
  const s = translator('en')
  expect([0, 1, 2].map((count) => plural(s, changes, count))).toEqual(['0 changes', '1 change', '2 changes'])
  expect(plural(s, changes, 2, { count: 7 })).toBe('7 changes')
})
