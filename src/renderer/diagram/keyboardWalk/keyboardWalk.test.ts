import { expect, test } from 'vitest'

import { panInto } from '#renderer/kit/zoom/panIntoView.ts'

import { tabAfterCard } from './tabAfterCard.ts'

const ends = {
  one: { source: 'a', target: 'b' },
  two: { source: 'c', target: 'a' },
} as const

const walk = (selected: string[]) => ({
  cards: ['a', 'b', 'c'],
  lines: Object.keys(ends),
  selected: new Set(selected),
  endsOf: (id: string) => ends[id as keyof typeof ends],
})
const card = (id: string) => ({ kind: 'card', id }) as const
const line = (id: string) => ({ kind: 'line', id }) as const

test.each([
  { from: card('a'), back: false, selected: ['a'], to: line('one') },
  { from: line('one'), back: false, selected: ['a'], to: line('two') },
  { from: line('two'), back: false, selected: ['a'], to: card('b') },
  { from: line('two'), back: false, selected: ['c'], to: { kind: 'beyond', id: 'c' } },
  { from: line('one'), back: true, selected: ['a'], to: card('a') },
  { from: card('b'), back: true, selected: ['a'], to: line('two') },
  { from: card('b'), back: true, selected: [], to: undefined },
  { from: card('a'), back: true, selected: ['a'], to: undefined },
  { from: card('b'), back: false, selected: ['a'], to: undefined },
  { from: card('b'), back: false, selected: ['a', 'b'], to: undefined },
])('Tab from $from.id (back: $back, selected: $selected) leads to $to.id', ({ from, back, selected, to }) => {
  expect(tabAfterCard(walk(selected), from, back)).toEqual(to)
})

test.each([
  { card: 'in the room', x: 50, dx: 0 },
  { card: 'left of it', x: -40, dx: 56 },
  { card: 'right of it', x: 380, dx: -96 },
  { card: 'wider than it', x: 50, width: 500, dx: -34 },
])('a card $card moves by $dx', ({ x, width = 100, dx }) => {
  const room = { x: 0, y: 0, width: 400, height: 300 }
  expect(panInto({ x, y: 50, width, height: 60 }, room)).toEqual({ dx, dy: 0 })
})
