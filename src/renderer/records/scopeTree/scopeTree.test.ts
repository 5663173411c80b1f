import { expect, test } from 'vitest'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { indexedModel } from '#renderer/model/repositories/indexedModel.ts'
import { scopeTree } from '#renderer/model/treeIndex/scopeTree.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { heldInWords } from './heldInWords.ts'
import { holdingsOf } from './holdings.ts'
import { markedName } from './markedName.ts'
import { nearestWork } from './nearestWork.ts'
import { outlineBoards } from './outlineBoards.ts'
import { pathWords, rowsOf, visibleRows } from './treeRows.ts'
import { whenChanged } from './whenChanged.ts'

const scope = (path: string, diagrams = 0, personal = false) => ({
  path,
  name: path.toUpperCase(),
  diagrams,
  children: [],
  ...(personal && { personal }),
})
const TREE = scopeTree([scope('a'), scope('a/b', 2), scope('a/own', 3, true), scope('c'), scope('c/d')])

const modelAt = (path: string, model: object) => ({
  path,
  model: indexedModel({ name: path, elements: [], relations: [], diagrams: [], ...model } as StoredModel),
})
const HOLDINGS = holdingsOf(TREE, [
  modelAt('c', {
    principles: [{ status: 'accepted' }, { status: 'retired' }, { status: 'accepted', mergedInto: 'x' }],
  }),
  modelAt('a/b', { decisions: [{}, {}], transitions: [{}] }),
])

test('a scope holds what lies below it, but not what is personal, and principles are no work', () => {
  expect(heldInWords(HOLDINGS.all('a'), (key, values) => `${key} ${String(values?.['count'])}`)).toBe(
    'org.heldViewOther 2, org.heldDecisionOther 2, org.heldPlanOne 1',
  )
  expect(['', 'a/own', 'c', 'gone'].map((path) => HOLDINGS.work(path))).toEqual([5, 3, 0, 0])
  expect(HOLDINGS.withWork).toEqual(new Set(['', 'a', 'a/b', 'c']))
  expect(HOLDINGS.personal).toEqual(new Set(['a/own']))
})

test.each([
  { when: 'one is folded', given: { folded: ['a'] }, rows: 'a c c/d' },
  {
    when: 'only work is asked for, whatever is folded',
    given: { folded: ['a'], onlyWork: true },
    rows: 'a a/b c',
  },
  { when: 'something is found', given: { folded: ['a'], matching: ['c/d', 'a/b'] }, rows: 'a/b c/d' },
  { when: 'both', given: { onlyWork: true, matching: ['c/d', 'a/b'] }, rows: 'a/b' },
  { when: 'nothing is found', given: { matching: [] }, rows: '' },
])('when $when, the tree lists “$rows”', ({ given, rows }) => {
  const {
    folded = [],
    onlyWork = false,
    matching,
  }: { folded?: string[]; onlyWork?: boolean; matching?: string[] } = given
  const shown = {
    folded: new Set(folded),
    onlyWork,
    holdings: HOLDINGS,
    matching: matching && new Set(matching),
  }
  expect(
    rowsOf(TREE, shown)
      .map(({ path }) => path)
      .join(' '),
  ).toBe(rows)
})

test('the words above a scope leave out the organisation', () => {
  const deep = scopeTree([scope('a'), scope('a/b'), scope('a/b/c')])
  const rows = visibleRows(deep, new Set()).map(({ path }) => pathWords(deep, path))
  expect(rows).toEqual(['', 'A', 'A / A/B'])
})

test.each([
  { name: 'Metering', asked: 'ETE', marked: 'M[ete]ring' },
  { name: 'Long names at the depot', asked: 'depot', marked: 'Long names at the [depot]' },
  { name: 'The long names at the depot', asked: 'depot', marked: '…es at the [depot]' },
  { name: 'Cafe\u0301', asked: 'cafe', marked: '[Cafe\u0301]' },
  { name: 'Großhandel', asked: 'handel', marked: 'Groß[handel]' },
  { name: 'Straße', asked: 'strass', marked: '[Straß]e' },
  { name: 'Metering', asked: '', marked: 'Metering[]' },
])('“$asked” found in “$name” is drawn $marked', ({ name, asked, marked }) => {
  const { before, found, after } = markedName(name, asked)
  expect(`${before}[${found}]${after}`).toBe(marked)
})

test.each([
  { at: 'c/d', near: 'a/b beside, a/own beside, c above' },
  { at: '', near: 'a/b below, a/own below, c below' },
  { at: 'gone', near: '' },
])('from “$at” the nearest work is “$near”', ({ at, near }) => {
  const found = nearestWork(TREE, at, HOLDINGS).map(({ path, stands }) => `${path} ${stands}`)
  expect(found.join(', ')).toBe(near)
})

test('boards are listed under those they belong to', () => {
  const board = (id: string, kind: StoredDiagram['kind'], more: object = {}) => ({
    id,
    kind,
    members: [],
    ...more,
  })
  const { entries, loose } = outlineBoards([
    board('crm', 'container', { applicationElementId: 'crm' }),
    board('map', 'map'),
    board('first', 'layer7', { members: [{ id: 'crm' }] }),
    board('second', 'layer7', { members: [{ id: 'crm' }] }),
    board('sheet', 'sheet'),
    board('lost', 'container'),
  ])
  const listed = entries.map(({ board: { id }, under }) => [id, ...under.map((each) => each.id)].join(' > '))
  expect(listed).toEqual(['first > crm', 'second', 'sheet > map'])
  expect(loose.map(({ id }) => id)).toEqual(['lost'])
  expect(outlineBoards([board('map', 'map')]).entries).toHaveLength(1)
})

test('a change of another year is told with its year', () => {
  expect(whenChanged('2019-11-08T09:05:00', 'en', DEFAULT_TRANSLATE)).toContain('2019')
})
