import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { element } from '../../../../test/drivers/smallRecords.ts'
import { fromArrays, type StoredModel, toArrays } from '../kinds/workingModel.ts'
import { indexScopes } from '../treeIndex/treeIndex.ts'
import { claimable, claimCommand } from './claimCommand.ts'

const fn = (id: string, more: object = {}) => element(id, { kind: 'function', ...more })
const modelOf = (elements: readonly object[], diagrams: readonly object[] = []) =>
  ({ name: '', elements, relations: [], diagrams }) as unknown as StoredModel

const TREE = {
  '': modelOf([
    fn('trade'),
    fn('sell', { parentId: 'trade' }),
    fn('quote', { parentId: 'sell' }),
    element('crm'),
  ]),
  a: modelOf([fn('bill')]),
  'a/x': modelOf([fn('own'), fn('lost', { ref: 'gone' })]),
  b: modelOf([fn('store')]),
}

function openOn(model: StoredModel) {
  const models = Object.entries({ ...TREE, 'a/x': model }).map(([path, each]) => ({ path, model: each }))
  return { index: indexScopes(models), scope: 'a/x', model }
}

function takenUp(...asked: Parameters<typeof claimCommand>) {
  const plan = claimCommand(...asked)
  if ('command' in plan) return plan
  throw new Error('It was not taken up')
}

test('a function is taken up into its place, with those that belong under it', () => {
  const sheet = (id: string, areas?: readonly string[]) => ({
    id,
    kind: 'sheet',
    name: id,
    members: [],
    geometry: { nodes: [] },
    ...(areas && { areas }),
  })
  const before = modelOf(
    [fn('own', { order: 1 }), fn('quote', { ref: '' })],
    [sheet('s', ['quote', 'own']), sheet('t', ['quote']), sheet('u')],
  )
  const plan = takenUp({ ...openOn(before), functionId: 'sell', sheetId: 's', origin: 'agent' })
  expect(plan).toMatchObject({ drawnOn: 's', adopted: ['quote'], command: { origin: 'agent' } })

  const after = toArrays(landsAndReturns(fromArrays(before), plan.command))
  expect(after.elements.slice(1)).toMatchObject([
    { id: 'quote', parentId: 'sell' },
    { id: 'sell', name: 'sell', ref: '' },
  ])
  expect(after.diagrams.map(({ areas }) => areas)).toEqual([['own', 'sell'], [], undefined])

  // Its own area is then above it, and it leaves the sheet for a place in there.
  const next = takenUp({ ...openOn(after), functionId: 'trade', sheetId: 's' })
  const last = toArrays(landsAndReturns(fromArrays(after), next.command))
  expect(last.diagrams[0]?.areas).toEqual(['own', 'trade'])
})

test.each([
  ['nowhere', { refused: 'claim.unknown' }],
  ['crm', { refused: 'claim.notAFunction', detail: 'crm is a application' }],
  ['own', { refused: 'claim.definedHere', detail: 'own' }],
  ['store', { refused: 'claim.notAbove', detail: 'store is defined in "b"' }],
  ['lost', { already: true }],
])('%s is not taken up', (functionId, plan) => {
  expect(claimCommand({ ...openOn(TREE['a/x']), functionId })).toEqual(plan)
})

test('what may be taken up is listed from the top, and says where it lies', () => {
  const offered = claimable(openOn(modelOf([fn('trade', { ref: '' })])))
  expect(offered.map(({ entry, within }) => [entry.id, ...within])).toEqual([
    ['quote', 'trade', 'sell'],
    ['sell', 'trade'],
    ['bill'],
  ])
})
