import { expect, test } from 'vitest'

import { edgeLabelSize, labelSpotFor } from './labelSpots.ts'

test.each([
  { words: { label: '  ', protocol: 'REST' }, size: undefined },
  { words: { label: 'orders' }, size: { width: 45, height: 16 } },
  { words: { label: 'all\nthe orders', protocol: 'REST, nightly' }, size: { width: 83, height: 28 } },
  { words: { label: 'x'.repeat(500) }, size: { width: 315, height: 16 } },
])('the label $words takes $size', ({ words, size }) => {
  expect(edgeLabelSize(words)).toEqual(size)
})

const way = [
  { x: 200, y: 50 },
  { x: 840, y: 50 },
]
const orders = { label: 'orders' }
const box = (x: number, width: number) => ({ x, y: 0, width, height: 100 })
const chip = (x: number) => ({ x: x - 22.5, y: 42, width: 45, height: 16 })
const passing = (x: number) => [
  { x, y: 0 },
  { x, y: 100 },
]
const free = { groups: [], labels: [], cards: [box(0, 200), box(840, 200)], lines: [], endGroups: [] }

test.each([
  { what: 'in the middle of a free line', room: {}, x: 520 },
  { what: 'beside a group that holds the middle', room: { groups: [box(480, 60)] }, x: 570 },
  { what: 'beside the label of another line, also from afar', room: { labels: [chip(520)] }, x: 440 },
  { what: 'between the groups of its cards', room: { endGroups: [box(480, 400)] }, x: 430 },
  { what: 'beside a line that crosses', room: { lines: [passing(520)] }, x: 480 },
  {
    what: 'on a line that crosses sooner than on a label',
    room: { labels: [box(200, 290)], lines: [520, 560, 600, 640, 680, 720, 760, 800].map(passing) },
    x: 630,
  },
  {
    what: 'on a line that crosses sooner than where a card cuts it from afar',
    room: { lines: Array.from({ length: 15 }, (_, i) => passing(256 + 40 * i)) },
    x: 520,
  },
  { what: 'in the middle where labels stand everywhere', room: { labels: [box(200, 640)] }, x: 520 },
])('a label stands $what', ({ room, x }) => {
  expect(labelSpotFor(orders, way, { ...free, ...room })).toEqual({ x, y: 50 })
})

test('a label follows the bends, and has no place on a line without length or under a group', () => {
  const bent = [way[0]!, { x: 300, y: 50 }, { x: 300, y: 650 }, { x: 400, y: 650 }]
  expect(labelSpotFor(orders, bent, free)).toEqual({ x: 300, y: 350 })
  expect(labelSpotFor(orders, [way[0]!, way[0]!], free)).toBeUndefined()
  expect(labelSpotFor(orders, way, { ...free, groups: [box(0, 1040)] })).toBeUndefined()
})
