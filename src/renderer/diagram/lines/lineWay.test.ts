/*
 * Checks the way of a line between two rectangles, and where its label and handle stand, by plain
 * calculation without a rendered board. Several tests read coordinates out of the path text, where
 * the first pair after Q is the first corner before it is rounded; they depend on soft corners and
 * on that notation. The handle tests follow one order: the way gives the label its place, the
 * label shapes the pills, and the pills may then push the label aside.
 */
import { expect, test } from 'vitest'

import { CASCADE_GAP_X, CASCADE_GAP_Y } from '#renderer/geometry/cascade.ts'

import type { LineData } from '../items/boardItems.ts'
import { pathHitsObstacles } from '../routing/ways.ts'
import { chipClearOfPills, pillsOn } from './labelPlaces.ts'
import { labelOn, lineWay } from './linePath.ts'

/**
 * Without waypoints lineWay takes the branch for lines without bends, which all tests here go
 * through.
 */
const line = (rest: Partial<LineData> = {}): LineData => ({
  waypoints: [],
  routeSource: 'manual',
  ...rest,
})
const from = { x: 0, y: 0, width: 100, height: 60 }
const beside = { x: 300, y: 0, width: 100, height: 60 }
const below = { x: 300, y: 200, width: 100, height: 60 }

test.each([
  { ways: 'between level cards', data: line(), to: beside, straight: true },
  {
    ways: 'from top to top',
    data: line({ sourceSide: 'top', targetSide: 'top' }),
    to: beside,
    straight: false,
  },
  { ways: 'a straight line', data: line({ routing: 'straight' }), to: below, straight: true },
  { ways: 'a curved line', data: line({ routing: 'curved' }), to: beside, straight: false },
  { ways: 'between cards apart both ways', data: line(), to: below, straight: false },
])('$ways: straight is $straight', ({ data, to, straight }) => {
  // One M and one L with no other command is a straight line. From top to top both ends have the
  // same y, yet the sides do not face each other, so being level is not enough.
  expect(/^M[^A-Z]*L[^A-Z]*$/.test(lineWay(data, from, to).d)).toBe(straight)
})

test('a line that turns back beside its card does not run under the next one', () => {
  const next = { ...from, x: from.width + CASCADE_GAP_X }
  // Stands in the third column and one row up, so the line has to climb through the gap before the
  // second card.
  const far = { ...next, x: 2 * next.x, y: -(from.height + CASCADE_GAP_Y) }
  const { d } = lineWay(line({ sourceSide: 'right', targetSide: 'top' }), from, far)
  const [, turnsAt] = /Q ?([\d.]+)/.exec(d)!
  expect(Number(turnsAt)).toBeLessThan(next.x)
})

test.each([
  { sides: 'the far side of the other card', data: line({ targetSide: 'right' }) },
  { sides: 'the far side of its own card', data: line({ sourceSide: 'left' }) },
  { sides: 'both far sides', data: line({ sourceSide: 'left', targetSide: 'right' }) },
])('a line by $sides runs around the cards', ({ data }) => {
  // Takes in the control points of rounded corners too, so the obstacle check follows the
  // unrounded corners.
  const points = lineWay(data, from, beside)
    .d.match(/-?[\d.]+,-?[\d.]+/g)!
    .map((pair) => pair.split(',').map(Number))
    .map(([x, y]) => ({ x: x!, y: y! }))
  expect(points.length).toBeGreaterThan(4)
  expect(pathHitsObstacles(points, [from, beside])).toBe(0)
})

test('a line whose card has moved away from its slot meets the card again', () => {
  const anchors = {
    sourceX: 100,
    sourceY: 20,
    sourcePosition: 'right',
    targetX: 300,
    targetY: 220,
    targetPosition: 'left',
  } as const
  expect(lineWay(line({ anchors }), from, below).points[0]).toEqual({ x: 100, y: 20 })
  // The right side now lies at 140 while the slot is still at 100, so both anchors are dropped and
  // the line starts from the middle of the side, at y 30.
  expect(lineWay(line({ anchors }), { ...from, x: 40 }, below).points[0]).toEqual({ x: 140, y: 30 })
})

test('lines from cards beside an application to its long side each have a lane of their own', () => {
  const application = { x: 300, y: 0, width: 600, height: 700 }
  // Two lines of the first card, and one of each other.
  const ends = [
    [0, 20],
    [0, 40],
    [100, 30],
    [200, 30],
  ] as const
  const lanes = ends.map(([y, at], i) => {
    // Both ends must lie on the sides they name, or lineWay would discard the anchors and the
    // lanes would no longer follow these slots.
    const anchors = {
      sourceX: 100,
      sourceY: y + at,
      sourcePosition: 'right',
      targetX: 300,
      targetY: 140 * (i + 1),
      targetPosition: 'left',
    } as const
    const { d } = lineWay(line({ anchors }), { ...from, y }, application)
    return Number(/Q ?([\d.]+)/.exec(d)![1])
  })
  // The application is more than twice as high as a card, so its slots alone count: 140, 280, 420
  // and 560 of 700 give the shares 0.8, 0.6, 0.4 and 0.2 of the lane.
  const apart = lanes.slice(1).map((lane, i) => Math.abs(lane - lanes[i]!))
  expect(Math.min(...apart)).toBeGreaterThan(20)
})

test.each([
  { routeSource: 'auto', to: beside, goes: 'stays on its line' },
  { routeSource: 'auto', to: below, goes: 'goes along with a line that has left it' },
  { routeSource: 'manual', to: below, goes: 'stays where a person put it' },
] as const)('a label $goes', ({ routeSource, to, goes }) => {
  // Lies on the level line at y 30, but far more than the allowed 24 units from the direct line to
  // the lower card.
  const labelPosition = { x: 250, y: 30 }
  const data = line({ routeSource, labelPosition })
  const way = lineWay(data, from, to)
  // The wording of the case picks the expected place, so rewording it can change what is tested.
  expect(labelOn(data, way)).toEqual(goes.startsWith('stays') ? labelPosition : way.labelAt)
})

test('the handle of a leg and the label of its line do not cover each other', () => {
  const way = lineWay(line(), from, beside)
  const chip = { at: way.labelAt, size: { width: 60, height: 16 } }
  const [pill] = pillsOn(way, chip, [from, beside], 1)
  // Half the label, half the pill and the gap make 43. The place at 157 is just as near, but the
  // one after the label is listed first and the sort keeps that order.
  expect(pill?.at).toEqual({ x: 200 + 30 + 9 + 4, y: 30 })
  expect(chipClearOfPills(chip, way, [pill!], [from, beside], 1)).toEqual(way.labelAt)

  const short = lineWay(line(), from, { ...beside, x: 180 })
  const tight = { at: short.labelAt, size: chip.size }
  const pills = pillsOn(short, tight, [], 1)
  // Between the grips the leg has room from 128 to 152, too little to slide past the label, so the
  // pill stays in the middle and the label has to give way.
  expect(pills[0]?.at).toEqual(short.labelAt)
  // The grips reach 10 above the line and the pill only 4, so a label that cleared just the pill
  // would still cover the grips.
  expect(chipClearOfPills(tight, short, pills, [], 1).y).toBeCloseTo(30 - 10 - 4 - 8)
})

test('the handle of a leg leaves the ends of its line to be led to other cards', () => {
  const pillOn = (length: number, width: number) => {
    const way = lineWay(line(), from, { ...beside, x: 100 + length })
    return pillsOn(way, { at: way.labelAt, size: { width, height: 16 } }, [], 1)[0]
  }
  expect(pillOn(100, 30)?.at.x).toBe(150)
  // The grips take 28 at both ends, which leaves 4 of 60, less than the 18 a pill needs. Of 100
  // there remain 44.
  expect(pillOn(60, 30)?.isShown).toBe(false)
})

test('between two cards that stand close a line steps over once, and leaves the places where new lines begin', () => {
  const next = { ...from, x: from.width + CASCADE_GAP_X }
  const slots = { sourceX: 100, sourceY: 20, targetX: next.x, targetY: 30 }
  const way = lineWay(
    line({ anchors: { ...slots, sourcePosition: 'right', targetPosition: 'left' } }),
    from,
    next,
  )
  const across = way.d
    .match(/-?[\d.]+/g)!
    .map(Number)
    .filter((_, at) => at % 2 === 0)
  // Path numbers alternate between x and y. An x smaller than the one before would mean that the
  // line runs back, as it would if it ran out further than half its lane.
  expect(across).toEqual(across.toSorted((one, other) => one - other))
  const chip = { at: way.labelAt, size: { width: 60, height: 16 } }
  const pills = pillsOn(way, chip, [from, next], 1)
  expect(pills[0]?.isShown).toBe(false)
  // Half of the 16 unit square where a new line begins and half the label height make 16; any
  // closer to y 30 and the two would overlap.
  expect(Math.abs(chipClearOfPills(chip, way, pills, [from, next], 1).y - 30)).toBeGreaterThanOrEqual(16)
})

test('two opposite lines between cards that are not level run apart, and do not cross', () => {
  const under = { ...from, x: 40, y: 160 }
  const there = { sourceX: 36, sourceY: 60, targetX: 76, targetY: 160 }
  const back = { sourceX: 104, sourceY: 160, targetX: 64, targetY: 60 }
  const stepOf = (way: string) => /Q ?[\d.]+,([\d.]+)/.exec(way)![1]
  // Both lines get the share 0.64, counted from their own starts at y 60 and y 160, so one steps
  // over below the middle of the lane and the other above it.
  const ways = [
    lineWay(line({ anchors: { ...there, sourcePosition: 'bottom', targetPosition: 'top' } }), from, under),
    lineWay(line({ anchors: { ...back, sourcePosition: 'top', targetPosition: 'bottom' } }), under, from),
  ].map(({ d }) => Number(stepOf(d)))
  expect(ways[0]! - ways[1]!).toBeGreaterThan(8)
})
