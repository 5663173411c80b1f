import { expect, test } from 'vitest'

import type { ModelAt } from '#renderer/model/repositories/readScopes.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { element } from '#test/drivers/smallRecords.ts'

import { chosenFor, solutionsChosenAs } from './chosenSolutions.ts'

const chose = (chosen: string) => [
  { id: `-~log${chosen}`, block: { scope: '', id: 'log' }, contexts: [], options: [], coverage: {}, chosen },
]
const block = element('log', {
  kind: 'buildingBlock',
  name: 'Log',
  sbbs: [
    { id: 'a', name: 'Files', elements: ['disk'] },
    { id: 'b', name: 'Stream', elements: ['kafka'] },
  ],
})
const index = indexScopes([
  { path: '', model: { elements: [block], relations: [], evaluations: chose('a') } },
  { path: 'it/web', model: { elements: [], relations: [], evaluations: chose('b') } },
  { path: 'it/old', model: { elements: [], relations: [], evaluations: chose('gone') } },
] as unknown as readonly ModelAt[])

test.each([
  { scope: 'it/web', holds: ['kafka'] },
  { scope: 'it/old', holds: ['disk'] },
  { scope: 'it', holds: ['disk'] },
])('for $scope the nearest choice of a block holds: $holds', ({ scope, holds }) => {
  expect([...chosenFor(index, scope).keys()]).toEqual(holds)
})

test('an element tells for which blocks it was chosen, and where', () => {
  expect(solutionsChosenAs(index, 'kafka')).toMatchObject([
    { block: { name: 'Log' }, sbb: 'Stream', scope: 'it/web' },
  ])
})
