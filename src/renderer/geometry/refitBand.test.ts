import { expect, test } from 'vitest'

import { clampPlacementIntoZone, refitBand } from './refitBand.ts'
import { spotNear } from './spotNear.ts'

const small = { canvas: { width: 840, height: 1040 } }
const actor = (id: string, x: number, y = 40) => ({
  figure: 'actor' as const,
  placement: { id, zone: 'actors' as const, x, y },
})

test('a card is cut and pulled to fit its band', () => {
  const narrow = { zones: { externalSystems: { size: 120 } } }
  const wide = { zone: 'externalSystems', x: 1500, y: 0, width: 200 } as const
  expect(clampPlacementIntoZone(wide, 'externalSystem', narrow)).toEqual({
    ...wide,
    x: 1560,
    y: 150,
    width: 140,
  })
  expect(clampPlacementIntoZone({ ...wide, zone: 'landscape' }, 'externalSystem', narrow)).toBeUndefined()
})

test.each([
  {
    what: 'stranded cards move in as one block, and those that still fit stay',
    members: [actor('stays', 20), actor('left', 1000), actor('right', 1200, 60)],
    moved: { left: [490, 40], right: [690, 60] },
  },
  {
    what: 'a block wider than its band is drawn together',
    members: [actor('a', 700), actor('b', 1100), actor('c', 1500)],
    moved: { a: [0, 40], b: [345, 40], c: [690, 40] },
  },
  {
    what: 'cards that the block would lay over others each find a spot',
    members: [actor('stays', 690), actor('a', 1500), actor('b', 1300)],
    moved: { b: [504, 72], a: [504, 0] },
  },
])('$what', ({ members, moved }) => {
  const places = refitBand(members, {}, small).map(({ id, x, y }) => [id, [x, y]])
  expect(Object.fromEntries(places)).toEqual(moved)
})

test('the spot nearest to a card hides nothing, or as little as can be', () => {
  const card = { x: 40, y: 0, width: 100, height: 50 }
  const area = { x: 0, y: 0, width: 354, height: 50 }
  expect(spotNear(card, area, [])).toEqual({ x: 0, y: 0 })
  expect(spotNear(card, area, [card])).toEqual({ x: 236, y: 0 })
  expect(spotNear(card, { ...area, width: 60 }, [])).toEqual({ x: 0, y: 0 })
})
