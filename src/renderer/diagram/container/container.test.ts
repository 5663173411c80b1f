import { expect, test } from 'vitest'

import type { StoredDiagram } from '#renderer/model/boards/diagram.ts'
import type { StoredModel } from '#renderer/model/lists/workingModel.ts'

import { categoryBands } from './categoryBands.ts'
import { deploymentBoxes } from './deploymentBoxes.ts'

const box = (id: string, y: number, category?: string) => ({ id, x: 0, y, width: 200, height: 100, category })

test.each([
  {
    boxes: 'two rows apart',
    of: [box('a', 0, 'Screens'), box('b', 150, 'Data')],
    names: ['Screens', 'Data'],
  },
  { boxes: 'rows that overlap', of: [box('a', 0, 'Screens'), box('b', 50, 'Data')], names: [] },
  { boxes: 'a box without a category', of: [box('a', 0, 'Screens'), box('b', 150)], names: [] },
  { boxes: 'one row', of: [box('a', 0, 'Data'), box('b', 0, 'Data ')], names: [] },
])('$boxes give the bands $names', ({ of, names }) => {
  expect(categoryBands(of).map(({ category }) => category)).toEqual(names)
})

test('a container stands in every place around its platform, the outermost first', () => {
  const model = {
    elements: [
      { id: 'web', kind: 'component', parentId: 'shop' },
      { id: 'store', kind: 'component', parentId: 'shop' },
      { id: 'country', kind: 'platform', name: 'Country', platformArchetype: 'place' },
      { id: 'hall', kind: 'platform', name: 'Hall', platformArchetype: 'place', parentId: 'country' },
      { id: 'cluster', kind: 'platform', name: 'Cluster', parentId: 'hall' },
    ],
    relations: [
      { id: '1', type: 'hostedOn', sourceId: 'web', targetId: 'cluster' },
      { id: '2', type: 'hostedOn', sourceId: 'store', targetId: 'country' },
    ],
  } as unknown as StoredModel
  const board = { kind: 'container', applicationElementId: 'shop' } as StoredDiagram
  expect(deploymentBoxes(model, board, ['web', 'store'])).toEqual([
    { id: 'country', name: 'Country', depth: 0, memberIds: ['web', 'store'] },
    { id: 'hall', name: 'Hall', depth: 1, memberIds: ['web'] },
  ])
})
