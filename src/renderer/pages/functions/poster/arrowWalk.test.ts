import { expect, test } from 'vitest'

import { nextThatWay } from './arrowWalk.ts'

const at = (x: number, y: number) => ({ x, y, width: 10, height: 10 })
const down = { x: 0, y: 1 }

test.each([
  { way: 'straight down rather than nearer but aside', others: [at(40, 20), at(0, 100)], next: 1 },
  { way: 'to the first of two that are equally near', others: [at(10, 50), at(-10, 50)], next: 0 },
  { way: 'nowhere for what is hardly lower', others: [at(50, 1)], next: undefined },
])('the arrow leads $way', ({ others, next }) => {
  expect(nextThatWay(at(0, 0), others, down)).toBe(next)
})
