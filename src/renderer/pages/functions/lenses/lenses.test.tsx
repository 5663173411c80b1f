import { expect, test } from 'vitest'

import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { type Coverage, scopeOnDay } from '#renderer/model/sheets/scopeOnDay.ts'
import { EMPTY_INDEX } from '#renderer/model/treeIndex/treeIndex.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'
import { element, line } from '#test/drivers/smallRecords.ts'

import { lookOf } from './lensLook.ts'
import { type LensFacts, lensValue, type SheetLens } from './lensValue.ts'
import { coverageSaid } from './RowEnd.tsx'

const NOTHING: Coverage = { supportedBy: [], assignedTo: [], coverage: 'uncovered' }
const COVERAGES: Readonly<Record<string, Coverage>> = {
  billed: { supportedBy: ['crm', 'old', 'erp'], assignedTo: [], coverage: 'covered' },
  byHand: { supportedBy: [], assignedTo: ['ops'], coverage: 'manual' },
}
const facts: LensFacts = {
  on: {
    coverage: (id) => COVERAGES[id] ?? NOTHING,
    ownCoverage: (id) => COVERAGES[id] ?? NOTHING,
    coveredParts: () => ({ covered: 0, count: 0 }),
    takenUp: new Map([['byHand', ['sales']]]),
  },
  day: '2030-06-01',
  retiring: (id) => id === 'old',
  scales: [
    { key: 'five', label: '', min: 1, max: 5 },
    { key: 'three', label: '', min: 1, max: 3 },
    { key: 'eight', label: '', min: 0, max: 8 },
  ],
}
const fn = (id: string, more: object = {}) => element(id, { kind: 'function', ...more }) as Element

test.each<[SheetLens, string, string, string]>([
  ['coveredBy', 'moving', 'people', 'none'],
  ['who', 'nobody', 'held', 'nobody'],
  ['domains', 'none', 'taken', 'handed'],
  ['lifecycle', 'live', 'live', 'planned'],
  ['retiring', 'retiring', 'not', 'not'],
])('%s says %s, %s and %s of three functions', (lens, ...said) => {
  const planned = { scopes: ['sales'], lifecycleDates: { live: '2031-01-01' } }
  const asked = [fn('billed'), fn('byHand'), fn('new', planned)]
  const values = asked.map((each) => lensValue(each, lens, facts))
  expect(values.map(({ value }) => value)).toEqual(said)
  const looks = new Set(values.map((value) => JSON.stringify(lookOf(lens, value))))
  expect(looks.size).toBe(new Set(said).size)
})

test.each([
  { scale: 'five', rating: 4, heat: 4 },
  { scale: 'three', rating: 2, heat: 3 },
  { scale: 'eight', rating: 1, heat: 2 },
  { scale: 'five', rating: 7, heat: undefined },
  { scale: 'gone', rating: 2, heat: undefined },
])('a rating of $rating on the scale $scale has the heat $heat', ({ scale, rating, heat }) => {
  const value = lensValue(fn('a', { ratings: { [scale]: rating } }), `aspect:${scale}`, facts)
  expect([value.heat, value.value]).toEqual([heat, heat ? String(rating) : 'unrated'])
})

test.each([
  { on: [], is: 'none' },
  { on: ['quote'], is: 'none' },
  { on: ['quote', 'price'], is: 'apps' },
  { on: ['sell'], is: 'apps' },
])('with an application for $on, a function of two parts has $is', ({ on: covered, is }) => {
  const parts = ['quote', 'price'].map((id) => fn(id, { parentId: 'sell' }))
  const elements = [fn('sell'), ...parts, element('crm') as Element]
  const relations = covered.map((id) => line('supports', 'crm', id) as Relation)
  const on = scopeOnDay({ index: EMPTY_INDEX, scope: '', model: { elements, relations }, day: facts.day })
  expect(lensValue(fn('sell'), 'coveredBy', { ...facts, on }).value).toBe(is)
})

test('the coverage of a row is spoken with how many applications there are', () => {
  const said = lensValue(fn('billed'), 'coveredBy', facts)
  expect(coverageSaid(said, DEFAULT_TRANSLATE)).toMatch(/^3 .+ · /)
})
