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

const source = { x: 0, y: 0, width: 200, height: 100 }
const target = { x: 840, y: 0, width: 200, height: 100 }
const orders = { label: 'orders' }
const group = (x: number, width: number) => ({ x, y: 0, width, height: 100 })
const chip = (x: number) => ({ x: x - 22.5, y: 42, width: 45, height: 16 })

test.each([
  { what: 'in the middle of a free line', groups: [], avoid: [], x: 520 },
  { what: 'beside a group that holds the middle', groups: [group(480, 60)], avoid: [], x: 570 },
  { what: 'beside the label of another line', groups: [], avoid: [chip(520)], x: 470 },
  {
    what: 'where labels stand everywhere, as if there were none',
    groups: [],
    avoid: [group(200, 640)],
    x: 520,
  },
])('a label stands $what', ({ groups, avoid, x }) => {
  const cards = [source, target]
  expect(labelSpotFor(orders, source, target, [], [...groups, ...cards], groups, avoid)).toEqual({ x, y: 50 })
})

test('a label follows the bends, and has no place on a line without length or under a group', () => {
  const bends = [
    { x: 300, y: 50 },
    { x: 300, y: 650 },
    { x: 400, y: 650 },
  ]
  const below = { ...source, x: 500, y: 600 }
  expect(labelSpotFor(orders, source, below, bends, [], [])).toEqual({ x: 300, y: 400 })
  expect(labelSpotFor(orders, source, { ...source, x: 200 }, [], [], [])).toBeUndefined()
  expect(labelSpotFor(orders, source, target, [], [], [group(0, 1040)])).toBeUndefined()
})
