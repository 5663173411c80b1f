import { expect, test, vi } from 'vitest'

import { rectsIntersect } from '#renderer/geometry/rectangles.ts'

import { pageRatio } from './captureSheet.ts'
import { pictureCuts } from './pictureCuts.ts'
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

test('a crowded picture is cut into areas that leave no gap, each with all that lies on it', () => {
  const partAt = (x: number, y: number) => ({
    place: { x, y, width: 90, height: 90 },
    markup: 'x'.repeat(30_000),
  })
  const parts = Array.from({ length: 60 }, (_, at) => partAt((at % 10) * 100, Math.floor(at / 10) * 100))
  const across = { place: { x: 0, y: 300, width: 1000, height: 10 }, markup: '' }
  const cuts = pictureCuts({ x: 0, y: 0, width: 1000, height: 600 }, [...parts, across])

  expect(cuts.length).toBeGreaterThan(5)
  expect(cuts.reduce((sum, { area }) => sum + area.width * area.height, 0)).toBe(1000 * 600)
  for (const { area, parts: drawn } of cuts) {
    expect(drawn).toEqual([...parts, across].filter(({ place }) => rectsIntersect(place, area)))
  }
  const stacked = Array.from({ length: 60 }, () => partAt(0, 0))
  expect(pictureCuts({ x: 0, y: 0, width: 1000, height: 600 }, stacked)).toHaveLength(1)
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
