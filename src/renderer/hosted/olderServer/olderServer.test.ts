/*
 * Checks how an older server is recognised by its two version numbers, what it lacks, which
 * commands carry something it could not keep, and which words people get for that. The two
 * languages below are shared by the tests: lacks add up from a server's own row to the newest, so
 * the oldest server has those of both rows.
 */
import { expect, test } from 'vitest'

import { textsIn } from '#shared/words/wordRows.ts'

import { olderServerWords } from '../words/olderServer.ts'
import { carriedAnywhere, carriedLack, lacksOf } from './lacksOf.ts'
import { cannotKeepOf, heldBackKey, notSentKey, olderLine } from './lackWords.ts'
import { AS_OURSELVES, speakingTo } from './speakingTo.ts'

const older = speakingTo({ generation: 15, folderFormat: 18 })!
const oldest = speakingTo({ generation: 14, folderFormat: 17 })!
const english = textsIn(olderServerWords, 'en')
const s = (key: string) => english.get(key) ?? `no words for ${key}`

test('an older server is spoken to as it speaks itself, and lacks all that came after it', () => {
  expect(speakingTo({ generation: 16, folderFormat: 19 })).toEqual(AS_OURSELVES)
  expect(oldest).toMatchObject({ generation: 14, folderFormat: 17 })
  // Generation 14 lacks its own two things and then the five of generation 15, in that order.
  expect(lacksOf(oldest)).toEqual(['observation.about', 'agent.scripts', ...lacksOf(older)])
  expect(lacksOf(older)).toHaveLength(5)
})

// Both numbers must match one row. The first pair mixes two rows, the second is newer than this
// build, and the last says nothing.
test.each([{ generation: 15, folderFormat: 17 }, { generation: 17, folderFormat: 19 }, {}])(
  'a server that says %o cannot be spoken to',
  (server) => {
    expect(speakingTo(server)).toBeUndefined()
  },
)

/**
 * The one duty states a certainty and no other field that is looked for, so “duty.certainty” is
 * the first lack found.
 */
const role = { id: 'r', name: 'Owner', duties: [{ responsibility: 'x', raci: 'A', certainty: 'assumed' }] }
const describing = { type: 'role.update', id: 'r', patch: { description: 'Decides' } }
const about = { type: 'observation.add', observation: { id: 'o', about: ['a'] } }
const whole = (model: object) => ({ type: 'scope.replace', content: { model, images: [] } })

// Steps within steps are searched to any depth, and entries that are no records are passed over. A
// whole scope may hold its records as a list or by id. Clearing a field with null carries nothing
// that could be lost, so it is not held back.
test.each([
  { what: 'an observation about elements', command: about, lack: 'observation.about' },
  { what: 'a described role', command: describing, lack: 'role.description' },
  { what: 'a role with an assumed letter', command: { type: 'role.add', role }, lack: 'duty.certainty' },
  {
    what: 'a step of several changes',
    command: {
      type: 'transaction',
      commands: [
        null,
        { type: 'element.update', id: 'a', patch: {} },
        { type: 'restore', commands: [describing] },
      ],
    },
    lack: 'role.description',
  },
  { what: 'a whole scope', command: whole({ roles: [role] }), lack: 'duty.certainty' },
  {
    what: 'a scope of lists by id',
    command: whole({ observations: { o: { about: ['a'] } } }),
    lack: 'observation.about',
  },
  {
    what: 'a cleared field',
    command: { type: 'role.update', id: 'r', patch: { description: null } },
    lack: undefined,
  },
  { what: 'a broken step', command: { type: 'transaction', commands: {} }, lack: undefined },
])('$what: no older server keeps $lack', ({ command, lack }) => {
  expect(carriedAnywhere(command)).toBe(lack)
})

test('only what this very server lacks is held back', () => {
  expect([carriedLack(about, older), carriedLack(about, oldest)]).toEqual([undefined, 'observation.about'])
})

test('people are told each lack once, and of a field only while it is lacked', () => {
  // Seven lacks make four sentences after the title: the role description and the three duty
  // fields share one, which stands where the first of them comes.
  expect(olderLine(oldest, s)).toBe(
    [
      'hosted.older.title',
      'hosted.older.lacks.observation.about',
      'hosted.older.lacks.agent.scripts',
      'hosted.older.lacks.roles',
      'hosted.older.lacks.agent.operatingModel',
    ]
      .map(s)
      .join(' '),
  )
  expect([olderLine(AS_OURSELVES, s), olderLine(undefined, s)]).toEqual([undefined, undefined])

  let language = oldest
  // The language is passed as a function and asked for on each call, so the same cannotKeep
  // follows a change of server.
  const cannotKeep = cannotKeepOf(() => language)
  expect(cannotKeep('observation.about')).toBe('hosted.older.cannotKeep.about')
  language = older
  expect(cannotKeep('observation.about')).toBeUndefined()
})

test('every reason that is given has its words', () => {
  const commands = [about, describing, { type: 'role.add', role }, { type: 'unheard.of' }]
  // A lack without a reason of its own falls back to the title in notSentKey() and heldBackKey(),
  // while cannotKeepOf() gives undefined, which flatMap drops here.
  const keys = [
    ...commands.map(heldBackKey),
    ...lacksOf(oldest).map(notSentKey),
    ...lacksOf(oldest).flatMap((lack) => cannotKeepOf(() => oldest)(lack) ?? []),
  ]
  expect(keys.filter((key) => !english.has(key))).toEqual([])
  expect(heldBackKey({ type: 'unheard.of' })).toBe('hosted.older.title')
})
