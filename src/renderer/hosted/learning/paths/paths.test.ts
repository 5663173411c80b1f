import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { isPage } from '#shared/places/pages.ts'
import { LANGUAGES } from '#shared/words/languages.ts'
import { translator } from '#shared/words/translate.ts'

import { isCreditedFinding } from './creditedFindings.ts'
import {
  anchorsOf,
  type LearningPath,
  type Opening,
  type OpeningPlace,
  practisedIn,
  requiredSteps,
  type Step,
  stepAt,
} from './learningPath.ts'
import { KNOWN_PATHS, PATH_GROUPS, pathById, PATHS } from './pathList.ts'
import { registerStepStrings, wordsOf } from './pathWords.ts'

const chain = (opening: Opening | undefined): readonly OpeningPlace[] =>
  !opening || 'stay' in opening ? [] : [opening, ...chain(opening.else)]

/** What a step cannot do without, by what it asks and where it may lead. */
function wanted(step: Step): readonly string[] {
  const { kind } = step
  const points = kind === 'show' || kind === 'do'
  return [
    'why',
    ...(kind === 'recap' ? [] : ['title']),
    ...(points ? ['act'] : []),
    ...(anchorsOf(step).length > 0 ? ['where'] : []),
    ...('arriveIfAbsent' in step ? ['empty'] : []),
    ...(chain(step.opens).some(({ say }) => say === 'alt') ? ['alt'] : []),
  ]
}

test.each(KNOWN_PATHS.map((path) => [path.id, path] as const))(
  'the path %s says all that its steps need, and finds again what it had made',
  (_, { steps }) => {
    for (const step of steps)
      expect(Object.keys(step.says)).toEqual(expect.arrayContaining([...wanted(step)]))
    expect(steps.map(({ kind }) => kind).indexOf('recap')).toBe(steps.length - 1)

    const forgotten = steps.filter((step, index) => {
      const name = 'names' in step ? step.names : undefined
      const later = steps.slice(index + 1).flatMap(({ opens }) => chain(opens))
      const isLast = steps[index + 1]?.kind === 'recap'
      return name !== undefined && !isLast && !later.some(({ at }) => at === name)
    })
    expect(forgotten).toEqual([])
  },
)

test('a path names each control as the screen does, in every language', () => {
  expect(registerStepStrings()).toEqual([])
  const rows = KNOWN_PATHS.flatMap(wordsOf)
  for (const language of LANGUAGES) {
    const named = rows.flatMap(([, said]) => [...said[language].matchAll(/\{say:([^}]+)\}/g)])
    const gone = named.map(([, key]) => key!).filter((key) => translator(language)(key) === key)
    expect(gone).toEqual([])
    expect(rows.filter(([key]) => /[{}]/.test(translator(language)(key)))).toEqual([])
  }
})

test('every control that a step points at is marked somewhere in the app', () => {
  const app = readdirSync('src/renderer', { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.tsx?$/.test(file) && !file.includes('learning') && !file.includes('.test.'))
    .map((file) => readFileSync(join('src/renderer', file), 'utf8'))
    .join('\n')
  // The places of the tree are marked by their pages.
  const isPlace = (name: string) => isPage(name.replace(/^shell\.place\./, ''))
  const names = new Set(KNOWN_PATHS.flatMap(({ steps }) => steps.flatMap(anchorsOf)))
  const unmarked = [...names].filter(
    (name) => !isPlace(name) && !app.includes(`'${name}'`) && !app.includes(`"${name}"`),
  )
  expect(unmarked).toEqual([])
})

const path = (id: string): LearningPath => pathById(KNOWN_PATHS, id)!

test('what the server counts, and where it is practised', () => {
  expect(requiredSteps(path('wayfinding'))).toEqual([0, 1, 2, 3, 4, 5])
  expect(stepAt(path('elements'), [0, 1, 3])).toBe(2)
  expect(stepAt(path('technology'), [0, 1, 2, 3, 4])).toBeUndefined()
  expect(KNOWN_PATHS.filter((each) => !practisedIn(each)).map(({ id }) => id)).toEqual([
    'wayfinding',
    'checks',
  ])
  expect(['check.drift', 'drift', 'check.kindClash'].map(isCreditedFinding)).toEqual([true, true, false])
  const grouped = PATH_GROUPS.flatMap(({ paths }): readonly string[] => paths)
  expect(grouped.toSorted()).toEqual(PATHS.map(({ id }) => id).toSorted())
})
