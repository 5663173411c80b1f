/*
 * Pins down, with tables of cases, the pure rules behind a guide step: whether the screen shows a
 * place, whether a new step opens its place, what the card offers, and how far the card may be
 * moved. No component is drawn and no timer runs. Each table lays the few facts that a case names
 * over a shared set of defaults, so changing a default changes the meaning of every case built on
 * it.
 */
import { expect, test } from 'vitest'

import type { Place } from '#shared/places/place.ts'
import type { Screen } from '#shared/places/screen.ts'

import { ELEMENTS } from '../paths/elements.ts'
import type { RunningStep } from '../progress/runningStep.ts'
import { arrivedAt } from './arrivedAt.ts'
import { keptOnScreen } from './keptOffset.ts'
import { openDecision, type OpeningFacts } from './openDecision.ts'
import { stepState } from './stepState.ts'

const organisation = { path: '', name: 'Vennmark' }
const board = { path: 'sales', name: 'Sales', view: { id: 'v1', name: 'Today', kind: 'layer7' } }
/**
 * Gives the part of a screen that is spread in beside `open` or `home`; `more` carries the
 * record's id or the tab.
 */
const page = (name: string, more = {}) => ({ page: { page: name, ...more } })

// A page over `board` hides the view for `arrivedAt` when `home` is given too, but a record's page
// does not. `stepState` treats that second case by itself, which is why it can lead back from a
// record though the step has landed.
test.each<[string, Screen, Place, boolean]>([
  ['a view', { open: board }, { scope: 'sales', page: 'board', id: 'v1' }, true],
  ['another view', { open: board }, { scope: 'sales', page: 'board', id: 'v2' }, false],
  [
    'a view under a page of the organisation',
    { open: board, home: organisation, ...page('checks') },
    { scope: 'sales', page: 'board' },
    false,
  ],
  [
    'a view under the page of one of its records',
    { open: board, ...page('document', { id: 'e1' }) },
    { scope: 'sales', page: 'board' },
    true,
  ],
  ['a home', { home: organisation }, { scope: '' }, true],
  [
    'another tab',
    { open: board, ...page('observations', { tab: 'analysis' }) },
    { scope: 'sales', page: 'observations', tab: 'solutions' },
    false,
  ],
  [
    'a page by its older name',
    { home: organisation, ...page('register', { tab: 'services' }) },
    { scope: '', page: 'technologyRegister' },
    true,
  ],
])('the screen shows the place that was asked for, or not: %s', (_, screen, to, isThere) => {
  expect(arrivedAt(screen, to)).toBe(isThere)
})

/**
 * With these facts alone the decision is `open`, so a case that ends otherwise owes it to the
 * facts it names.
 */
const FREE: OpeningFacts = {
  isWatched: true,
  isBusy: false,
  isSettled: true,
  isAgentMoving: false,
  isThere: false,
  selects: false,
  isReached: false,
}

// Pairs of facts fix the precedence: `isReached` wins over `isBusy`, and `selects` overrides
// `isThere`.
test.each<[string, Partial<OpeningFacts>, string]>([
  ['opens it', {}, 'open'],
  ['waits for a dialog', { isBusy: true }, 'wait'],
  ['waits until somebody looks', { isWatched: false }, 'wait'],
  ['stays where the person is right', { isThere: true }, 'stay'],
  ['marks a record also there', { isThere: true, selects: true }, 'open'],
  ['stays where an agent works', { isAgentMoving: true }, 'stay'],
  ['stays where the person has found it', { isReached: true, isBusy: true }, 'stay'],
])('a new step %s', (_, facts, decision) => {
  expect(openDecision({ ...FREE, ...facts })).toBe(decision)
})

/**
 * Takes a real step, the third, after 0 and 1 are done. The cases hold only while that step is a
 * `show` or `do` with at least one anchor; otherwise `isElsewhere` could not be true once landed.
 */
const palette: RunningStep = {
  path: ELEMENTS,
  where: { path: 'elements', done: [0, 1] },
  index: 2,
  step: ELEMENTS.steps[2]!,
}
/**
 * With `alt` true, a landed step would never count as elsewhere. Without `select`, a landed step
 * whose control is missing offers no way there.
 */
const landing = { to: { scope: 'sales', page: 'board', id: 'v1' }, alt: false }
const NOT_THERE = { isCovered: false, isThere: false }
const NOT_MET = { isReached: false, isEmpty: false, isAgentHere: false }
const box = { x: 1, y: 1, width: 9, height: 9 }

test.each<[string, Partial<Parameters<typeof stepState>[0]>, object]>([
  [
    'marks it',
    { control: { ...NOT_THERE, isThere: true, box } },
    { isLit: true, isElsewhere: false, mayTakeMe: false },
  ],
  ['says that it is missing', {}, { isElsewhere: true, mayTakeMe: false, mayGoOn: false }],
  [
    'leads to it',
    { opening: { landing, isLanded: false, isFresh: false } },
    { isElsewhere: true, mayTakeMe: true },
  ],
  [
    'says nothing while a form lies over it',
    { control: { ...NOT_THERE, isThere: true } },
    { isElsewhere: false },
  ],
  [
    'leads back from the page of a record',
    { screen: { open: board, ...page('document') } },
    { isElsewhere: true, mayTakeMe: true },
  ],
  [
    'says nothing yet of a page just opened',
    { opening: { landing, isLanded: false, isFresh: true } },
    { isElsewhere: false, mayTakeMe: false },
  ],
  [
    'goes on once it was pressed',
    { met: { ...NOT_MET, isReached: true } },
    { isElsewhere: false, mayGoOn: true },
  ],
])('a step that points at a control %s', (_, facts, state) => {
  const opening = { landing, isLanded: true, isFresh: false }
  // A case replaces a whole object and not single fields, so one that changes `opening` has to
  // repeat `landing`.
  const given = { running: palette, opening, control: NOT_THERE, met: NOT_MET, screen: { open: board } }
  // Compares only the fields that a case lists.
  expect(stepState({ ...given, ...facts })).toMatchObject(state)
})

test('the card cannot be put outside the window', () => {
  const [card, view] = [
    { width: 340, height: 240 },
    { width: 1000, height: 800 },
  ]
  // The offset is held to 16 on the right and to -528 upwards, which is 800 - 240 - 32.
  expect(keptOnScreen({ x: 50, y: -900 }, card, view)).toEqual({ x: 16, y: -528 })
  // In a window smaller than the card the two limits cross, and 16 wins on both axes, even for a y
  // of 0.
  expect(keptOnScreen({ x: -50, y: 0 }, card, { width: 300, height: 200 })).toEqual({ x: 16, y: 16 })
})
