import { expect, test, vi } from 'vitest'

import { pageRatio } from './captureSheet.ts'
import { printScale } from './printPage.ts'
import { renderTurn } from './renderTurn.ts'

test('renders run one after another, also past one that failed, and one that was overtaken is passed over', async () => {
  const told: string[] = []
  let finish = () => {}
  const first = renderTurn(async () => {
    told.push('first begins')
    await new Promise<void>((resolve) => (finish = resolve))
    told.push('first ends')
    throw new Error('refused')
  })
  let overtaken = false
  const second = renderTurn(
    async () => told.push('second'),
    () => overtaken,
  )
  const third = renderTurn(async () => told.push('third'))
  await vi.waitFor(() => expect(told).toEqual(['first begins']))

  overtaken = true
  finish()
  await expect(first).rejects.toThrow('refused')
  expect(await second).toBeUndefined()
  await third
  expect(told).toEqual(['first begins', 'first ends', 'third'])
})

test.each([
  { page: [1200, 900], maxPixels: 16_000_000, ratio: 2 },
  { page: [1200, 900], maxPixels: 1_000_000, ratio: 0.96 },
  { page: [40_000, 9000], maxPixels: 10_000, ratio: 0.05 },
  { page: [20_000, 100], maxPixels: 40_000_000, ratio: 0.81 },
])('a page of $page with at most $maxPixels pixels is drawn at $ratio', ({ page, maxPixels, ratio }) => {
  expect(pageRatio(page[0]!, page[1]!, maxPixels)).toBe(ratio)
})

const A2 = { name: 'A2', widthMm: 594, heightMm: 420 }
const A4 = { name: 'A4', widthMm: 297, heightMm: 210 }

test.each([
  { what: 'fills it', size: { width: 1000, height: 700 }, paper: A2, dressed: false, scale: 2.161 },
  {
    what: 'leaves room for its dress',
    size: { width: 1000, height: 700 },
    paper: A2,
    dressed: true,
    scale: 1.968,
  },
  {
    what: 'keeps the least margin',
    size: { width: 1062.05, height: 100 },
    paper: A4,
    dressed: false,
    scale: 1,
  },
])('a page on its paper $what', ({ size, paper, dressed, scale }) => {
  expect(printScale(size, paper, dressed)).toBeCloseTo(scale, 3)
})
