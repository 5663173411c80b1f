/*
 * Checks what a sheet and a map say about small scopes on a given day. A test lists the elements
 * and relations of one or more scopes; readOn indexes them all and opens one of them, and
 * readSheet or readMap reads the result. Both readers work from the same kind of ScopeOnDay, which
 * is why their answers about a function can be compared directly. Results are often boiled down to
 * short strings or tuples, so that a failure shows the whole picture at once.
 */
import { expect, test } from 'vitest'

import { element, line, unit } from '../../../../test/drivers/smallRecords.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { indexScopes } from '../treeIndex/treeIndex.ts'
import { readMap } from './readMap.ts'
import { readSheet, type SheetChoices } from './readSheet.ts'
import { scopeOnDay } from './scopeOnDay.ts'
import type { RailOptions } from './stakeholderRail.ts'

const DAY = '2030-06-01'

/**
 * A parent is spread in only where there is one, so a root has no parentId key at all.
 */
const fn = (id: string, parentId?: string, more: object = {}) =>
  element(id, { kind: 'function', ...(parentId && { parentId }), ...more })
const step = (id: string, parentId?: string, more: object = {}) =>
  element(id, { kind: 'step', ...(parentId && { parentId }), ...more })
const actor = (id: string, more: object = {}) => element(id, { kind: 'actor', ...more })

interface Lists {
  readonly elements?: readonly object[]
  readonly relations?: readonly object[]
}

/** One scope of several, as it is on the day. */
function readOn(scope: string, scopes: Readonly<Record<string, Lists>>, day = DAY) {
  const models = Object.entries(scopes).map(([path, lists]) => {
    // The given lists come last and replace the empty ones, so a scope needs to name only what
    // matters to its test.
    const model = { name: path, elements: [], relations: [], diagrams: [], ...lists }
    return { path, model: model as unknown as StoredModel }
  })
  // The scope must be a key of the given scopes; otherwise there is nothing to destructure and the
  // test throws here.
  const { model } = models.find(({ path }) => path === scope)!
  // The index holds every scope, the open one included, while the model is that of the open scope
  // alone.
  return scopeOnDay({ index: indexScopes(models), scope, model, day })
}

const sheetOf = (lists: Lists, sheet: SheetChoices = {}, rail?: RailOptions) =>
  readSheet(sheet, readOn('a', { a: lists }), rail)

// The supporting line is stored in scope a only, yet the scope above, which defines the function,
// must report the same coverage.
test('sheet and map say the same of a function, in every scope that has it', () => {
  const sell = fn('sell', 'trade')
  const scopes = {
    '': { elements: [fn('trade'), sell] },
    a: {
      elements: [fn('trade', undefined, { ref: '' }), { ...sell, ref: '' }, element('crm')],
      relations: [line('supports', 'crm', 'sell', { validUntil: DAY })],
    },
  }
  const said = (scope: string, day: string, world: Readonly<Record<string, Lists>> = scopes) => {
    const on = readOn(scope, world, day)
    // Sell has nothing below it, so the sheet holds it as a loose capability of its area and not
    // as a grouping.
    const [area] = readSheet({}, on).areas
    const row = readMap({}, on).rows.find(({ element: { id } }) => id === 'sell')
    return [area?.capabilities[0]?.coverage.coverage, row?.coverage]
  }
  // Keeps both functions and swaps the application for a retired one, whose support must then not
  // count although the line is still valid.
  const old = {
    ...scopes.a,
    elements: [...scopes.a.elements.slice(0, 2), element('crm', { lifecycle: 'retired' })],
  }
  for (const scope of ['', 'a']) {
    expect(said(scope, DAY)).toEqual(['covered', 'covered'])
    // The line is valid until the day itself, inclusive: it covers on the first of June and no
    // longer on the second.
    expect(said(scope, '2030-06-02')).toEqual(['uncovered', 'uncovered'])
    expect(said(scope, DAY, { ...scopes, a: old })).toEqual(['uncovered', 'uncovered'])
  }
})

test('what another scope defines is read as that scope has it', () => {
  // Only the defining scope has these values; the reference in scope a carries none, so finding
  // them on the sheet proves where they were read.
  const above = { lifecycle: 'planned', ratings: { weight: 5 } }
  const on = readOn('a', {
    '': { elements: [fn('sell', undefined, above), actor('buyer', { outside: true })] },
    a: { elements: [fn('sell', undefined, { ref: '' }), actor('buyer', { ref: '' })] },
  })
  const { areas, actors } = readSheet({}, on)
  expect(areas[0]?.element).toMatchObject(above)
  expect(actors).toMatchObject([{ outside: true }])
})

test('what the open scope has taken off no longer counts, though the index still has it', () => {
  const lists = { elements: [fn('sell'), element('crm')], relations: [line('supports', 'crm', 'sell')] }
  const { index, elements } = readOn('a', { a: lists })
  // The same elements without the relation, while the index was built when the relation still
  // existed. Coverage that took the open scope's relations from the index would say covered.
  const model = { elements, relations: [] }
  expect(scopeOnDay({ index, scope: 'a', model, day: DAY }).coverage('sell').coverage).toBe('uncovered')
})

// What has functions below it becomes a grouping, with its descendants listed flat and their depth
// counted from 1; what has none stays loose. The unknown id and the repeated one add no area, and
// the first of several scopes is named as the domain.
test('an area holds groupings with all below them, and loose capabilities', () => {
  const { areas } = sheetOf(
    {
      elements: [
        fn('trade', undefined, { scopes: ['a/x', 'a/y'] }),
        fn('sell', 'trade'),
        fn('quote', 'sell'),
        fn('price', 'quote'),
        fn('buy', 'trade'),
      ],
    },
    { areas: ['gone', 'trade', 'trade'] },
  )
  expect(areas).toMatchObject([
    {
      element: { id: 'trade' },
      domain: 'a/x',
      groupings: [
        {
          element: { id: 'sell' },
          capabilities: [
            { element: { id: 'quote' }, depth: 1 },
            { element: { id: 'price' }, depth: 2 },
          ],
        },
      ],
      capabilities: [{ element: { id: 'buy' }, depth: 1 }],
    },
  ])
})

// The guard is assigned to a step but gets no lane, since only a step's own lane makes one; the
// assignment merely marks the step as outside. A lane named twice by the sheet appears once, even
// with no steps and no such element.
test('a journey has a lane for nobody in particular, for those the sheet names, and for whoever takes steps', () => {
  const phases = ['one', 'two', 'three', 'four']
  const { journey } = sheetOf(
    {
      elements: [
        step('trip'),
        ...phases.map((id) => step(id, 'trip')),
        step('pack', 'one'),
        step('drive', 'one', { lane: 'cab' }),
        step('wait', 'three', { lane: 'cab' }),
        actor('cab', { outside: true }),
        actor('guard', { outside: true }),
      ],
      relations: [line('assigned', 'guard', 'pack')],
    },
    { journeyId: 'trip', lanes: ['idle', 'idle'] },
  )
  const told = journey?.lanes.map(({ actorId, fork, join, cells }) => ({
    actorId,
    fork,
    join,
    cells: cells.map(({ steps, passThrough, inSpan }) => {
      const taken = steps.map(({ element: { id }, outside }) => (outside ? `${id} outside` : id))
      // Passing through is told apart from being empty: cab has steps in the first and third
      // phase, so its lane runs through the second, and the fourth lies behind its end.
      return passThrough ? 'passes' : inSpan ? taken.join() : ''
    }),
  }))
  expect(told).toEqual([
    { actorId: undefined, fork: 'one', join: 'one', cells: ['pack outside', '', '', ''] },
    { actorId: 'idle', fork: undefined, join: undefined, cells: ['', '', '', ''] },
    { actorId: 'cab', fork: 'one', join: 'three', cells: ['drive outside', 'passes', 'wait outside', ''] },
  ])
  // An id without an element leaves the property out altogether, not set to undefined.
  expect(sheetOf({ elements: [] }, { journeyId: 'trip' })).not.toHaveProperty('journey')
})

// A unit that is assigned to something here stands at the top level with what it is responsible
// for, even when its parent is drawn too. A kept unit stands in its tree instead, below its parent
// and without its uses. The number counts units left out, which is 0 when stakeholders are
// switched off as a whole.
test.each<[string, SheetChoices, RailOptions, readonly string[], number]>([
  [
    'stakeholders and the units at work here',
    {},
    {},
    ['0 guests', '1 buyer', '0 lost', '0 ops uses sell'],
    1,
  ],
  ['all units', {}, { allUnits: true }, ['0 guests', '1 buyer', '0 lost', '0 ops uses sell', '0 idle'], 0],
  [
    'a unit that stays, with those above it',
    {},
    { kept: new Set(['ops']) },
    ['0 guests', '1 buyer', '0 lost', '0 idle', '1 ops'],
    0,
  ],
  ['nobody', { showActors: false }, {}, [], 0],
])('beside a sheet stand %s', (_, sheet, rail, rows, unitsNotDrawn) => {
  const elements = [
    fn('sell'),
    actor('guests'),
    actor('buyer', { parentId: 'guests' }),
    actor('lost', { parentId: 'sell' }),
    unit('idle'),
    unit('ops', { parentId: 'idle' }),
  ]
  const read = sheetOf({ elements, relations: [line('assigned', 'ops', 'sell')] }, sheet, rail)
  const said = read.actors.map(({ depth, element: { id }, uses }) =>
    [depth, id, ...(uses ? ['uses', ...uses.responsibleFor] : [])].join(' '),
  )
  expect(said).toEqual(rows)
  expect(read.unitsNotDrawn).toBe(unitsNotDrawn)
})

test('a map gathers what covers the functions below one, and counts the gaps', () => {
  const on = readOn('a', {
    '': { elements: [element('erp', { name: 'ERP' })] },
    a: {
      elements: [
        fn('trade'),
        fn('sell', 'trade'),
        fn('buy', 'trade'),
        fn('store', 'trade'),
        element('crm'),
        actor('ada'),
      ],
      relations: [
        line('supports', 'erp', 'trade'),
        line('supports', 'crm', 'sell'),
        line('supports', 'gone', 'sell'),
        line('assigned', 'ada', 'buy'),
      ],
    },
  })
  // Sell is met before trade, so it stands at the top and is missing below trade; its second
  // mention adds nothing, and crm is skipped because it is no function.
  const { rows, columns, counts } = readMap({ areas: ['sell', 'trade', 'sell', 'crm'] }, on)
  expect(rows.map(({ element: { id }, depth, leaf }) => [id, depth, leaf])).toEqual([
    ['sell', 0, true],
    ['trade', 0, false],
    ['buy', 1, true],
    ['store', 1, true],
  ])
  // Without chosen areas trade is the root and holds all three leaves. It lists erp among its
  // supporters, but the counts by application add up leaves only, and erp supports none of them
  // directly.
  expect(readMap({}, on).rows[0]).toMatchObject({
    supportedBy: ['erp', 'crm', 'gone'],
    assignedNames: ['ada'],
    coverage: 'covered',
    leafCount: 3,
    gaps: 1,
    counts: new Map([
      ['crm', 1],
      ['gone', 1],
    ]),
  })
  // One leaf of each kind: sell has applications, buy only a person, store nothing. Trade is not
  // counted, as it holds others.
  expect(counts).toEqual({ covered: 1, manual: 1, uncovered: 1 })
  // Columns come from the supporters of leaves, so erp has none here. An application that no scope
  // has keeps its column, with its id for a name.
  expect(columns).toEqual([
    { id: 'crm', name: 'crm', known: true },
    { id: 'gone', name: 'gone', known: false },
  ])
  // The organisation's own path is empty, and yet another scope.
  expect(readMap({}, on, { allApplications: true }).groups).toMatchObject([
    { columns: [{ id: 'crm' }, { id: 'gone' }] },
    { where: '', columns: [{ id: 'erp', name: 'ERP' }] },
  ])
})
