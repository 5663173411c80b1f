import { expect, test } from 'vitest'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'
import { landscape as landscapeBoard } from '#test/drivers/openBoard.ts'

import { boxFor, newDomainGroup } from './newDomainGroup.ts'

const landscape = { x: 100, y: 50, width: 1000, height: 800 }

test.each([
  { group: 'the first', count: 0, box: { x: 148, y: 98, width: 420, height: 280 } },
  { group: 'the sixth, which begins anew', count: 5, box: { x: 148, y: 98, width: 420, height: 280 } },
  {
    group: 'one whose usual place is taken, clear of what stands there',
    count: 0,
    clearOf: [{ x: 130, y: 80, width: 300, height: 200 }],
    box: { x: 148, y: 394, width: 420, height: 280 },
  },
  {
    group: 'one at the edge, pushed inside',
    count: 0,
    center: { x: 0, y: 400 },
    box: { x: 100, y: 260, width: 420, height: 280 },
  },
])('$group stands in the landscape', ({ count, center, clearOf, box }) => {
  expect(boxFor(landscape, count, center, clearOf)).toEqual(box)
})

test('in a narrow landscape a group is as wide as that, but never too small to hold a card', () => {
  expect(boxFor({ ...landscape, width: 300 }, 0).width).toBe(300)
  expect(boxFor({ ...landscape, width: 100 }, 0, { x: 0, y: 0 })).toMatchObject({ x: 100, width: 120 })
})

test('where the landscape is full a group stands beside all that it holds', () => {
  const top = 150
  const full = { x: 260, y: 160, width: 1100, height: 700 }
  const { box } = newDomainGroup({
    diagram: landscapeBoard('board'),
    clearOf: [full],
    translate: DEFAULT_TRANSLATE,
  })
  expect(box).toMatchObject({ x: full.x + full.width + 48, y: top + 48 })
})

test('a group without a name gets the usual one, numbered where that is taken', () => {
  const groups = [
    { id: 'a', name: 'New group' },
    { id: 'new-group-3', name: 'New group 2' },
  ]
  const diagram = { groups } as unknown as StoredDiagram
  const { group } = newDomainGroup({ diagram, name: ' ', translate: DEFAULT_TRANSLATE })
  expect(group).toEqual({ id: 'new-group-3-2', name: 'New group 3' })
})
