import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { readSheet } from '#renderer/model/sheets/readSheet.ts'
import { scopeOnDay } from '#renderer/model/sheets/scopeOnDay.ts'
import { EMPTY_INDEX } from '#renderer/model/treeIndex/treeIndex.ts'
import { element } from '#test/drivers/smallRecords.ts'

import { drawnOnSheet, rowAbove, rowsOfArea } from './sheetRows.ts'

const fn = (id: string, parentId?: string) => element(id, { kind: 'function', ...(parentId && { parentId }) })
const step = (id: string, parentId?: string) => element(id, { kind: 'step', ...(parentId && { parentId }) })
const elements = [
  fn('area'),
  fn('grouping', 'area'),
  fn('a', 'grouping'),
  fn('a1', 'a'),
  fn('b', 'grouping'),
  fn('loose', 'area'),
  step('trip'),
  step('phase', 'trip'),
  step('go', 'phase'),
  element('guests', { kind: 'actor' }),
  fn('elsewhere'),
]
const model = { elements, relations: [] } as unknown as StoredModel
const sheet = readSheet(
  { areas: ['area'], journeyId: 'trip' },
  scopeOnDay({ index: EMPTY_INDEX, scope: '', model, day: '2030-06-01' }),
)
const rows = rowsOfArea(sheet.areas[0]!)

test('the functions of an area are rows, however deep they lie', () => {
  expect(rows.map((row) => [row.element.id, row.depth, row.parentId, row.parent, row.leaves])).toEqual([
    ['grouping', 0, 'area', true, ['a1', 'b']],
    ['a', 1, 'grouping', true, ['a1']],
    ['a1', 2, 'a', false, ['a1']],
    ['b', 1, 'grouping', false, ['b']],
    ['loose', 0, 'area', false, ['loose']],
  ])
})

test('a row is indented under the one before it at its depth', () => {
  const above = ['loose', 'b', 'a', 'grouping', 'gone'].map((id) => rowAbove(rows, id)?.element.id)
  expect(above).toEqual(['grouping', 'a', undefined, undefined, undefined])
})

test('everything that is drawn is listed with what it is drawn in', () => {
  expect(drawnOnSheet(sheet).map((hit) => [hit.element.id, hit.band, hit.within])).toEqual([
    ['guests', 'actor', undefined],
    ['phase', 'phase', 'trip'],
    ['go', 'step', 'phase'],
    ['area', 'area', undefined],
    ['grouping', 'grouping', 'area'],
    ['a', 'capability', 'grouping'],
    ['a1', 'capability', 'grouping'],
    ['b', 'capability', 'grouping'],
    ['loose', 'capability', 'area'],
    ['elsewhere', 'unmapped', undefined],
  ])
})
