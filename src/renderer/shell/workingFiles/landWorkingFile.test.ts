import { expect, test, vi } from 'vitest'

import type { Destination as Chosen } from '#renderer/kit/prompts/OpenIntoDialog.tsx'
import type { Arrival } from '#renderer/model/repositories/interchange.ts'
import { landedInPart } from '#renderer/model/repositories/landedInPart.ts'
import { readWhole } from '#renderer/model/repositories/readWhole.ts'
import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { carryScopes } from '#renderer/storage/workingFile/packWorkingFile.ts'
import { WORKING_FILE_INTERCHANGE } from '#renderer/storage/workingFile/workingFileInterchange.ts'
import { ShellError } from '#shared/words/shellError.ts'
import { translator } from '#shared/words/translate.ts'

import type { ChosenDestination } from '../sources/sourceProvider.ts'
import { landingSentence } from './landingSentence.ts'
import { type FileLanding, landWorkingFile } from './landWorkingFile.ts'

const s = translator('en')
const people = {
  people: [
    { id: 'ada', pseudonym: 'A', kind: 'internal', state: 'active' },
    { id: 'bo', pseudonym: 'B', kind: 'internal', state: 'active' },
  ],
  removed: ['cy'],
  distinct: [{ a: 'ada', b: 'bo', on: '2026-01-01' }],
} as const
const { bytes } = await carryScopes([bareScope('', 'Acme'), bareScope('sales', 'Sales')], people)

/** A person who opens the file over their own work, and answers the questions in this order. */
async function lands({ answers = [], ...more }: Partial<FileLanding> & { answers?: (Chosen | undefined)[] }) {
  const here = memoryRepositories()
  const [askDestination, notify] = [vi.fn(async () => answers.shift()), vi.fn()]
  await landWorkingFile({
    name: 'acme.tolmar',
    bytes,
    into: { path: '', name: ' ' },
    interchange: WORKING_FILE_INTERCHANGE,
    prompts: { askDestination, confirmReplace: async () => false },
    underWay: (work) => work(),
    here: (opened) => WORKING_FILE_INTERCHANGE.bringIn(here, opened),
    read: (paths) => readWhole(here, paths),
    notify,
    s,
    ...more,
  })
  const { root } = await here.scopes.tree()
  return { asked: askDestination.mock.calls, told: notify.mock.calls, landed: root.children.length > 0 }
}

const ARRIVED = 'All of acme.tolmar has arrived: 2 scopes and 0 views, in 4 files.'

test('the person says where a file goes, and may save a copy of their work first as often as they like', async () => {
  const saveCopyFirst = vi.fn(async () => {})
  const { asked, told, landed } = await lands({
    answers: ['copyFirst', 'copyFirst', 'here'],
    saveCopyFirst,
    below: ['care', 'sales', 'sales/north'],
  })
  expect(saveCopyFirst).toHaveBeenCalledTimes(2)
  expect(asked).toHaveLength(3)
  expect(asked[0]).toEqual([
    {
      file: 'acme.tolmar',
      here: 'Unnamed scope',
      canGoElsewhere: false,
      holdsName: 'Acme',
      holds: '2 scopes, 0 views',
      below: 1,
      canSaveCopyFirst: true,
    },
  ])
  expect([told, landed]).toEqual([[[ARRIVED, 'success']], true])
})

test('nothing is asked where nothing has been made yet', async () => {
  const { asked, landed } = await lands({ isUntouched: async () => true })
  expect([asked, landed]).toEqual([[], true])
})

test.each<{ what: string; given: Parameters<typeof lands>[0]; told?: readonly unknown[] }>([
  { what: 'the person cancels', given: { answers: [undefined] } },
  { what: 'the safeguard fails', given: { answers: ['here'], beforeReplace: async () => false } },
  { what: 'the place declines', given: { answers: ['here'], here: async () => undefined } },
  {
    what: 'the file is none',
    given: { bytes: new Uint8Array(4) },
    told: [[s('shell.unknownFile'), 'error']],
  },
])('nothing lands when $what', async ({ given, told = [] }) => {
  await expect(lands(given)).resolves.toMatchObject({ told, landed: false })
})

test.each([
  { what: 'an empty place takes the file and opens' },
  { what: 'who stays is told here', stays: true },
  { what: 'a place with work in it is left alone when the person says no', occupied: true, lands: false },
  {
    what: 'a place with work in it is written over when the person agrees, who hears what was kept beside',
    occupied: true,
    setAside: ['a.json'],
    words: `${ARRIVED} ${s('history.keptBeside', { files: 'a.json' })}`,
  },
])(
  '$what',
  async ({ occupied = false, stays = false, lands: agrees = true, setAside = [], words = ARRIVED }) => {
    const there = memoryRepositories()
    const place = vi.fn<ChosenDestination['place']>(async ([top, ...rest]) => {
      await WORKING_FILE_INTERCHANGE.bringIn(there, { top: top!, rest, unopened: [] })
      return { setAside }
    })
    const open = vi.fn(async () => !stays)
    const destination: ChosenDestination = {
      name: 'Archive',
      occupied,
      place,
      open,
      read: async (path) => (await readWhole(there, [path]))[0],
    }
    const { told, landed } = await lands({
      into: { path: 'x', name: 'X' },
      chooseDestination: async () => destination,
      prompts: { askDestination: async () => 'elsewhere', confirmReplace: async () => agrees },
    })
    expect(place.mock.calls.map(([, register]) => register)).toEqual(agrees ? [people] : [])
    expect(open.mock.calls).toEqual(agrees ? [[{ words, severity: 'success' }]] : [])
    expect([told, landed]).toEqual([stays ? [[ARRIVED, 'success']] : [], false])
  },
)

test('a landing that broke off half-way tells what is missing', async () => {
  const { told } = await lands({
    isUntouched: async () => true,
    here: () => Promise.reject(landedInPart(new Error('full'))),
  })
  expect(told).toEqual([
    [
      'acme.tolmar did not arrive whole. What differs: changed files in “Acme” (1) and the scope “Sales” (sales).',
      'error',
    ],
  ])
})

test('people that the place did not take are told of in words', async () => {
  const here = memoryRepositories()
  vi.spyOn(here.people, 'bringIn').mockRejectedValue(new ShellError('people.unwritable'))
  const people = [{ id: 'a', pseudonym: 'A', kind: 'internal', state: 'active' }] as const
  const { told } = await lands({
    isUntouched: async () => true,
    here: (opened) => WORKING_FILE_INTERCHANGE.bringIn(here, { ...opened, people }),
    read: (paths) => readWhole(here, paths),
  })
  expect(told).toEqual([
    [
      'Only part of it was written: The list of people in this folder cannot be read here, so it is left as it is. Mend .brackwyn-architecture/people.json, or use the newest version of the app. Look at what is there, and try again.',
      'error',
    ],
  ])
})

test('a shortfall is told scope by scope, in one sentence', () => {
  const arrival: Arrival = {
    accounted: true,
    scopes: [{ address: '', name: 'Acme' }],
    totals: { scopes: 1, views: 1, parts: 9 },
    short: {
      scopes: [
        {
          address: '',
          name: 'Acme',
          absent: false,
          views: [{ id: 'b', name: 'Board' }],
          missing: 0,
          changed: 2,
        },
        {
          address: '',
          name: 'Top',
          absent: true,
          views: [{ id: 'b', name: 'Board' }],
          missing: 3,
          changed: 0,
        },
      ],
      omitted: [{ address: '', parts: 1 }],
      people: true,
    },
  }
  expect(landingSentence('a.tolmar', arrival, s)).toBe(
    'a.tolmar did not arrive whole. What differs: the view “Board” of “Acme”, changed files in “Acme” (2), the scope “Top” (/), files that “Acme” came without (1) and part of its list of people, which cannot be read here; keep the file for that.',
  )
})
