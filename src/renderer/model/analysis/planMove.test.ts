/*
 * Checks the planning of a move: what goes along with an observation, when it is refused, and
 * which scopes must be read first. The first test moves 'late' from 'sales' to 'it', then feeds
 * the resulting scopes back in to move it home again. The refusal cases build small scopes of
 * their own but share the address `from`.
 */
import { expect, test } from 'vitest'

import { translator } from '#shared/words/translate.ts'

import type { Cause, CauseLink } from '../kinds/cause.ts'
import type { Observation, ObservationEvent } from '../kinds/observation.ts'
import type { ScopeAnalysis } from './analysisWork.ts'
import { newObservation } from './observations.ts'
import { type MoveRequest, planMove, scopesForMove } from './planMove.ts'
import { newSolution } from './solutions.ts'

const t = translator('en')
const date = '2025-03-01'
/**
 * The extra events follow the single one that a new observation starts with, which is why a check
 * below skips the first entry.
 */
const seen = (id: string, number: number, ...more: ObservationEvent[]): Observation => {
  const observation = newObservation({ id, number, title: id, date, t })
  return { ...observation, history: [...observation.history, ...more] }
}
const cause = (id: string, explains: CauseLink[], more: Partial<Cause> = {}): Cause => ({
  id,
  number: 1,
  title: id,
  state: 'assumed',
  body: '',
  explains,
  ...more,
})
const read = (scope: string, lists: Partial<ScopeAnalysis>): ScopeAnalysis => ({
  scope,
  observations: [],
  causes: [],
  solutions: [],
  experiments: [],
  ...lists,
})
const from = { scope: 'sales', id: 'late' }
const comment = {
  id: 'c',
  about: { kind: 'observation', id: 'late' },
  by: { person: 'ada' },
  at: date,
  body: 'x',
}
const citation = {
  id: 'p',
  about: comment.about,
  principle: { scope: '', id: 'open' },
  stance: 'holds',
  on: date,
} as const

/**
 * 'late' has taken in 'slow', and both histories say so. Behind 'late' the causes run from 'haste'
 * to 'rush' to 'root', and solution 's' addresses only the last.
 */
const sales = read('sales', {
  observations: [
    { ...seen('late', 4, { date, kind: 'absorbed', id: 'slow', seen: 1 }), about: ['crm', 'erp'] },
    seen('slow', 2, { date, kind: 'merged', id: 'late' }),
  ],
  causes: [
    cause('haste', [{ id: 'late', strength: 'weak' }]),
    // The loop must not keep the walk to the solutions going.
    cause('rush', [
      { id: 'haste', strength: 'normal' },
      { id: 'root', strength: 'normal' },
    ]),
    cause('root', [{ id: 'rush', strength: 'normal' }], { root: true }),
  ],
  solutions: [
    newSolution({ id: 's', number: 1, title: 's', date, t, addresses: [{ id: 'root', strength: 'strong' }] }),
  ],
  comments: [comment],
  citations: [citation],
})
/**
 * The highest number here is 7, so a newcomer gets 8.
 */
const it = read('it', { observations: [seen('other', 7)], comments: [], citations: [] })

/**
 * Fails with the refusal by name, and narrows the plan to its successful form for the checks that
 * follow.
 */
const planned = (request: MoveRequest) => {
  const plan = planMove(request)
  if (!plan.ok) expect.fail(`refused: ${plan.refusal}`)
  return plan
}

test('an observation moves with all that was said of it, and leaves a tombstone', () => {
  // The new scope knows only 'crm', which leaves 'erp' dangling.
  const plan = planned({ scopes: [sales, it], from, to: 'it', date, holds: (id) => id === 'crm' })

  expect(plan).toMatchObject({ number: 8, revived: false, restored: [], comments: 1, dangling: ['erp'] })
  // Only 'haste' explains 'late' directly; 's' is found by walking on through 'rush' to 'root'.
  expect(plan.cut).toEqual([
    { holder: { scope: 'sales', id: 'haste' }, strength: 'weak', solutions: [{ scope: 'sales', id: 's' }] },
  ])
  // Told in 'it', the event about 'slow' must now name 'sales', where 'slow' stayed. The old
  // number 4 is kept in 'movedIn'.
  expect(plan.observation.history.slice(1)).toEqual([
    { date, kind: 'absorbed', id: 'slow', scope: 'sales', seen: 1 },
    { date, kind: 'movedIn', id: 'late', scope: 'sales', number: 4 },
  ])
  const [old, home] = plan.writes
  expect(old?.observations.map(({ history }) => history.at(-1))).toEqual([
    { date, kind: 'moved', id: 'late', scope: 'it', number: 8 },
    { date, kind: 'merged', id: 'late', scope: 'it' },
  ])
  // The causes stay untouched, link to 'late' included; that link is what lets the way back
  // restore the explanation.
  expect([old?.causes, old?.comments, old?.citations]).toEqual([sales.causes, [], []])
  expect(home?.comments).toEqual([{ ...comment, from: { ...comment.about, scope: 'sales' } }])
  expect([home?.observations.at(-1), home?.citations]).toEqual([plan.observation, [citation]])

  // The tombstone in 'sales' still has number 4, so the observation takes that one again and not a
  // new one.
  const back = planned({ scopes: plan.writes, from: { ...from, scope: 'it' }, to: 'sales', date })
  expect(back).toMatchObject({ number: 4, revived: true, cut: [], restored: plan.cut })
  // The new home is second among the writes, which on the way back is 'sales'.
  const [late, slow] = back.writes[1]?.observations ?? []
  // Back beside 'slow', the event drops the scope it had gained in 'it'.
  expect(late?.history[1]).toEqual({ date, kind: 'absorbed', id: 'slow', seen: 1 })
  expect(slow?.history.at(-1)).toEqual({ date, kind: 'merged', id: 'late' })
})

// `held` is put in 'sales' and `above` in the scope with the empty path; a row without `held` has
// nothing to move.
test.each<{ refusal: string; held?: Observation; to?: string; above?: Observation }>([
  { refusal: 'missing' },
  { refusal: 'sameScope', held: seen('late', 1), to: 'sales' },
  { refusal: 'unknownScope', held: seen('late', 1), to: 'gone' },
  { refusal: 'moved', held: seen('late', 1, { date, kind: 'moved', id: 'late', scope: 'it' }) },
  { refusal: 'merged', held: seen('late', 1, { date, kind: 'merged', id: 'x' }) },
  {
    refusal: 'merged',
    held: seen('late', 1),
    above: seen('up', 1, { date, kind: 'absorbed', id: 'late', scope: 'sales' }),
  },
  { refusal: 'archived', held: { ...seen('late', 1), archived: true } },
  { refusal: 'taken', held: seen('late', 1) },
])('an observation does not move: $refusal', ({ refusal, held, to = 'it', above }) => {
  // 'it' has a standing 'late' in each row, so the other refusals also show that they come before
  // 'taken'.
  const scopes = [
    read('', { observations: above ? [above] : [] }),
    read('sales', { observations: held ? [held] : [] }),
    read('it', { observations: [seen('late', 1)] }),
  ]
  // No scope here has causes, so `cut` is empty throughout.
  expect(planMove({ scopes, from, to, date })).toEqual({ ok: false, refusal, cut: [] })
})

test('a move reads both scopes, all above them, and those from which the observation took others in', () => {
  const home = read('sales/emea', {
    observations: [seen('late', 1, { date, kind: 'absorbed', id: 'x', scope: 'it/ops' })],
  })
  // 'it/ops' comes from the 'absorbed' event and is listed without 'it', while the two ends of the
  // move bring the scopes above them.
  expect(scopesForMove({ scope: 'sales/emea', id: 'late' }, 'sales', [home])).toEqual([
    '',
    'it/ops',
    'sales',
    'sales/emea',
  ])
})
