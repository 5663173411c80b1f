import { expect, test } from 'vitest'

import { personRefKey } from '#renderer/model/kinds/personReference.ts'
import { analysis, cause, observation } from '#test/drivers/analysisRecords.ts'

import { type MergeKind, mergeCandidates, mergeRecord } from './mergeCandidates.ts'
import { mergeFields, valueOf } from './mergeFields.ts'
import { nearestScopes } from './nearestScopes.ts'

const SCOPES = [
  analysis('sales', {
    observations: [
      observation('late', { tone: 'problem', by: 'Ada', where: 'Depot' }),
      observation('early', { number: 2, tone: 'bright' }),
      observation('lost', { number: 3, by: 'Ada', where: 'Shop' }),
      observation('old', { number: 4, archived: true }),
    ],
    causes: [cause('rush')],
  }),
  analysis('sales/shop', { observations: [observation('queue', { number: 9 })] }),
]
const at = (id: string, kind: MergeKind = 'observation') => mergeRecord(kind, SCOPES, { scope: 'sales', id })!

test('the nearest scopes come first', () => {
  const paths = ['', 'ops', 'sales', 'sales/shop/till', 'sales/shop']
  expect(nearestScopes(paths, 'sales/shop')).toEqual(['sales/shop', 'sales', 'sales/shop/till', '', 'ops'])
})

test.each<[string, { readonly across?: boolean; readonly query?: string }, readonly string[]]>([
  ['what stands in the open scope, the newest first', {}, ['lost', 'late']],
  ['what other scopes hold, when asked', { across: true }, ['lost', 'late', 'queue']],
  ['what a search finds by its place', { query: 'shop' }, ['lost']],
  ['what a search finds by its scope', { across: true, query: 'ob-0009 SHOP' }, ['queue']],
])('with a problem picked are offered: %s', (_, { across = false, query = '' }, ids) => {
  const sought = {
    kind: 'observation',
    scopes: SCOPES,
    picked: [at('late')],
    scopeName: (path: string) => path,
  } as const
  expect(mergeCandidates({ ...sought, across, query }).map((each) => each.at.id)).toEqual(ids)
})

test('fields offer what the records say, each once, and read it back', () => {
  const words = {
    t: (key: string) => key,
    day: (date: string) => date,
    person: String,
    codeOf: ({ code }: { readonly code: string }) => code,
  }
  const fields = mergeFields(
    [at('late'), at('lost')],
    { title: 'Late', by: 'Ada', date: '2026-03-02' },
    words,
  )
  expect(fields.map(({ key, options }) => [key, ...options.map(({ said }) => said)])).toEqual([
    ['title', 'late', 'lost'],
    ['where', 'Depot', 'Shop'],
    ['by', 'Ada'],
    ['impact', 'observation.impactMinor'],
    ['date', '2026-03-02'],
  ])
  expect(valueOf('by', personRefKey({ person: 'p1' }))).toEqual({ by: { person: 'p1' } })
  expect(valueOf('impact', 'huge')).toEqual({})
  expect(mergeFields([at('rush', 'cause')], { root: true }, words).at(-1)?.value).toBe('true')
})
