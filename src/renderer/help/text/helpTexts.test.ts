import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { helpForScreen, PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { LANGUAGES } from '#shared/words/languages.ts'
import { t } from '#shared/words/translate.ts'

import { PICTURES } from '../pictures/chapterPictures.ts'
import { registerHostedHelp } from './hostedChapters.ts'
import { keysSaid, loadHelpText, NAMED_WORD } from './loadHelpText.ts'
import { helpContributions, helpOutline, idsIn, registerHelpChapters } from './outline.ts'
import { REFERENCE, topicId } from './places.ts'

registerHostedHelp()
const outline = helpOutline()
const sections = outline.flatMap((chapter) => chapter.sections)

test.each(LANGUAGES)(
  'in %s every place of the help has its words, and leads to others that have',
  async (language) => {
    const text = await loadHelpText(language)
    const written = Object.keys(text.sections ?? {})
    expect(written.toSorted()).toEqual(sections.map(({ id }) => id).toSorted())
    expect(Object.keys(text.chapters ?? {}).toSorted()).toEqual(outline.map(({ id }) => id).toSorted())

    const linked = [
      ...outline.flatMap(({ first = [] }) => first),
      ...sections.flatMap(({ seeAlso = [] }) => seeAlso),
    ]
    expect(linked.filter((id) => !written.includes(id))).toEqual([])
    expect(JSON.stringify(text)).not.toMatch(/[{}]key:|\{[a-z]+\.|\{count|\{name/)
  },
)

/** The keys that screens are made of. Where the last word is a kind, a screen has only what stands before it. */
const asked = new Set(
  readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.tsx?$/.test(file) && !/(renderer.help|words)[\\/]|\.test\./.test(file))
    .map((file) => readFileSync(join('src', file), 'utf8'))
    .flatMap((source) =>
      [...source.matchAll(/['"`](\w+(?:\.\w+)*(?:(?=['"`])|\.(?=\$)))/g)].map(([, key]) => key),
    ),
)
const isOnScreen = (key: string) => asked.has(key) || asked.has(key.slice(0, key.lastIndexOf('.') + 1))

test.each(LANGUAGES)('in %s a control is named as its screen names it', async (language) => {
  const { TEXT: core } = await import(`./${language}/coreText.ts`)
  const parts = [core, ...(await Promise.all(helpContributions().map(({ text }) => text(language))))]
  const named = [...JSON.stringify(parts).matchAll(NAMED_WORD)].map(([, , key = '']) => key)
  expect(named.length).toBeGreaterThan(100)
  expect(named.filter((key) => !isOnScreen(key))).toEqual([])
  // A key without words reads as itself, and words that begin with a gap are no control's name.
  expect(named.filter((key) => t(language, key) === key || t(language, key).startsWith('{'))).toEqual([])
})

test('the help is there wherever the app opens it', async () => {
  const { background = {} } = await loadHelpText('en')
  const topics = Object.entries(background).flatMap(([id, list]) => list.map((_, at) => topicId(id, at)))
  const places = new Set([...idsIn(outline), ...topics, REFERENCE])
  const source = await import('#renderer/kit/guide/helpTopics.ts?raw')
  const screens = [...String(source.default).matchAll(/^ {2}'?([\w:-]+)'?: '[^']+',$/gm)].map(
    ([, screen = '']) => screen,
  )
  expect(screens.length).toBeGreaterThan(50)
  const asked = [
    ...screens.map((screen) => helpForScreen(...screen.split(':'))),
    ...Object.values(PANEL_HELP),
  ]
  expect(asked.filter((id) => !places.has(id))).toEqual([])
  expect([...PICTURES.keys()].filter((id) => !places.has(id))).toEqual([])
})

test('a chapter whose place is taken adds nothing', () => {
  const taken = { id: 'new', sections: [{ id: 'board.add' }] }
  expect(() => registerHelpChapters({ chapters: [taken], text: async () => ({}) })).toThrow(
    "the help already has a place called 'board.add'",
  )
  expect(helpOutline()).toEqual(outline)
})

test.each([
  { language: 'en', says: 'Press “Add” twice, then “Open Folder”.' },
  { language: 'de', says: 'Press „Hinzufügen“ twice, then „Ordner öffnen“.' },
] as const)('a text in $language quotes what it names', ({ language, says }) => {
  expect(keysSaid('Press {bar.add} twice, then {menu.connect}.', language)).toBe(says)
  expect(keysSaid(['**{bar.add}**', '{chart.linesOn}'], 'en')).toEqual(['**Add**', '“Lines”'])
})
