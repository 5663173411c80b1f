import { expect, test } from 'vitest'

import type { StoredDiagram } from '#renderer/model/boards/diagram.ts'
import type { StoredModel } from '#renderer/model/lists/workingModel.ts'

import { deploymentBoxes } from './deploymentBoxes.ts'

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
