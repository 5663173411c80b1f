import { expect, test } from 'vitest'

import { translator } from '#shared/words/translate.ts'

import type { Cause } from '../kinds/cause.ts'
import type { Observation } from '../kinds/observation.ts'
import { findObservation, nextObservationNumber } from './labels.ts'
import {
  absorbFromBelow,
  newObservation,
  removeObservation,
  seenAgain,
  setArchived,
  setNoted,
  updateObservation,
} from './observations.ts'
import { liveObservations, movedTo, seenDayProblem, tonesMerge, toneOf } from './observationStates.ts'

const t = translator('en')
const day = '2025-03-01'
const seen = (id: string, more: Partial<Observation> = {}): Observation => ({
  ...newObservation({ id, number: 7, title: id, date: day, t }),
  ...more,
})
const cause = (explains: Cause['explains']): Cause => ({
  id: 'haste',
  number: 1,
  title: 'Haste',
  state: 'assumed',
  body: '',
  explains,
})

test('an observation is kept tidy when it is recorded and when it changes', () => {
  const said = { title: ' Late ', where: ' ', about: ['crm', ' crm', ''], by: ' ', tone: 'neutral' } as const
  const late = newObservation({ id: 'late', number: 1, date: day, t, ...said })
  expect(late).toEqual({
    id: 'late',
    number: 1,
    title: 'Late',
    date: day,
    about: ['crm'],
    impact: 'minor',
    seen: 1,
    body: '## What was seen\n\n## Evidence\n\n## Who is affected\n',
    history: [{ date: day, kind: 'recorded' }],
  })

  const old = seen('old', { bright: true, where: 'Desk', by: 'Ada' })
  const patch = { title: ' Later ', where: ' ', by: { person: 'ada' }, bright: false }
  const { where: _where, bright: _bright, ...rest } = old
  expect(updateObservation([old], 'old', patch)).toEqual([
    { ...rest, title: 'Later', by: { person: 'ada' }, tone: 'problem' },
  ])
  expect(toneOf(old)).toBe('bright')
})

test('a mark is set once, with its note, and taken back', () => {
  const list = [seen('late'), seen('slow')]
  const closed = setArchived(list, 'late', true, day, ' Solved ')
  expect(closed[0]).toMatchObject({
    archived: true,
    history: [{}, { date: day, kind: 'archived', note: 'Solved' }],
  })
  expect(setArchived(closed, 'late', true, day)).toBe(closed)
  expect(setArchived(closed, 'late', false, day)[0]).not.toHaveProperty('archived')
  expect(setNoted(list, 'gone', true, day)).toBe(list)
  expect(seenAgain(list, 'slow', day, ' ')[1]).toMatchObject({
    seen: 2,
    history: [{}, { date: day, kind: 'seen' }],
  })
})

test('a tombstone tells where the observation lives on, until it comes back', () => {
  const moved = { date: day, kind: 'moved', id: 'late', scope: 'sales', number: 3 } as const
  const back = { ...moved, kind: 'movedIn' } as const
  expect(movedTo([moved])).toEqual({ id: 'late', scope: 'sales', number: 3, date: day })
  expect(movedTo([moved, back])).toBeUndefined()
  const list = [
    seen('a', { history: [moved] }),
    seen('b', { history: [moved, back] }),
    seen('c', { archived: true }),
  ]
  expect(liveObservations(list).map(({ id }) => id)).toEqual(['b'])
})

test('an observation of a scope below is taken in with all that explained it', () => {
  const analysis = {
    observations: [seen('late', { about: ['crm'] })],
    causes: [
      cause([
        { id: 'late', strength: 'weak' },
        { id: 'other', strength: 'weak' },
        { id: 'slow', scope: 'sales', strength: 'strong' },
      ]),
    ],
  }
  const below = { scope: 'sales', observation: seen('slow', { seen: 3, about: ['erp', 'crm'] }) }
  const taken = absorbFromBelow(analysis, below, 'late', day)
  expect(taken.observations[0]).toMatchObject({
    about: ['crm', 'erp'],
    seen: 4,
    history: [{}, { date: day, kind: 'absorbed', id: 'slow', scope: 'sales', seen: 3 }],
  })
  expect(taken.causes[0]?.explains).toEqual([
    { id: 'late', strength: 'strong' },
    { id: 'other', strength: 'weak' },
  ])

  expect(absorbFromBelow(taken, below, 'late', day)).toBe(taken)
  for (const more of [{ archived: true }, { tone: 'bright' }] as const) {
    const observation = { ...below.observation, ...more }
    expect(absorbFromBelow(analysis, { scope: 'sales', observation }, 'late', day)).toBe(analysis)
  }
})

test('a removed observation leaves no link of this scope behind', () => {
  const below = { id: 'late', scope: 'sales', strength: 'normal' } as const
  const analysis = {
    observations: [seen('late')],
    causes: [cause([{ id: 'late', strength: 'normal' }, below])],
  }
  expect(removeObservation(analysis, 'late')).toEqual({ observations: [], causes: [cause([below])] })
})

test('numbers, labels, days and tones', () => {
  const list = [seen('a'), seen('b', { number: 12 })]
  expect([nextObservationNumber([]), nextObservationNumber(list)]).toEqual([1, 13])
  expect([findObservation(list, 'OB-0012')?.id, findObservation(list, 'a')?.id]).toEqual(['b', 'a'])
  expect(
    ['2025-02-28', day, '2025-04-02'].map((said) => seenDayProblem({ date: day }, said, '2025-04-01')),
  ).toEqual(['beforeFirst', undefined, 'future'])
  // Where a colleague sees it again, it may still be the day before.
  expect(seenDayProblem({ date: '2025-04-02' }, '2025-04-01', '2025-04-01')).toBeUndefined()
  expect(tonesMerge({ tone: 'problem' }, { tone: 'neutral' })).toBe(true)
  expect(tonesMerge({ tone: 'problem' }, { tone: 'bright' })).toBe(false)
})
