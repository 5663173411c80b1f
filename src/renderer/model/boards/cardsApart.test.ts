import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { transaction } from '../commands/command.ts'
import type { Member, StoredDiagram } from '../kinds/diagram.ts'
import { fromArrays, toArrays } from '../kinds/workingModel.ts'
import { cardsApart } from './cardsApart.ts'

const at = { x: 300, y: 200 }
const ids = ['one', 'two', 'three']

test.each<{
  where: string
  board?: Partial<StoredDiagram>
  member?: Partial<Member>
  needsLayout?: true
  moved: string[]
}>([
  { where: 'on a landscape', moved: ['two', 'three'] },
  { where: 'in a band', member: { zone: 'management' }, moved: ['two', 'three'] },
  {
    where: 'inside an application',
    board: { kind: 'container', applicationElementId: 'one' },
    moved: ['three'],
  },
  { where: 'in a group', member: { group: 'sales' }, moved: [] },
  { where: 'on a board still to be laid out', needsLayout: true, moved: [] },
])('of cards that lie on one place $where, $moved move', ({ board, member, needsLayout, moved }) => {
  const nodes = ids.map((id) => ({ id, ...at }))
  const stored = {
    name: 'Sales',
    elements: ids.map((id) => ({ id, kind: 'application', name: id, lifecycle: 'live' }) as const),
    relations: [],
    diagrams: [
      {
        id: 'land',
        kind: 'layer7',
        name: 'Land',
        members: ids.map((id) => ({ id, ...member })),
        groups: [{ id: 'sales', name: 'Sales' }],
        geometry: { nodes, ...(needsLayout && { needsLayout }) },
        ...board,
      } as const,
    ],
  }
  const parted = toArrays(landsAndReturns(fromArrays(stored), transaction(cardsApart(stored))))
  const places = parted.diagrams[0]!.geometry!.nodes
  expect(places.filter(({ x, y }) => x !== at.x || y !== at.y).map(({ id }) => id)).toEqual(moved)
  expect(new Set(places.map(({ x, y }) => `${x} ${y}`)).size).toBe(1 + moved.length)
  expect(cardsApart(parted)).toEqual([])
})
