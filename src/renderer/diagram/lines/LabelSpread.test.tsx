import { expect, test, vi } from 'vitest'

import { pointsAlong } from './LabelSpread.tsx'

test('a line lies where its zoomed board shows it, also for a browser that leaves the zoom out', () => {
  document.body.innerHTML =
    '<div class="react-flow__viewport"><svg><g><path class="react-flow__edge-path" /></g></svg></div>'
  const layer = document.querySelector<HTMLElement>('div')!
  vi.spyOn(layer, 'offsetWidth', 'get').mockReturnValue(1000)
  vi.spyOn(layer, 'getBoundingClientRect').mockReturnValue(new DOMRect(30, 200, 500, 400))
  Object.assign(document.querySelector('path')!, {
    getTotalLength: () => 100,
    getPointAtLength: (x: number) => new DOMPoint(x, 0),
    getScreenCTM: () => new DOMMatrix([1, 0, 0, 1, 30, 200]),
  })
  expect(pointsAlong(document.querySelector('g')!, () => 50)).toEqual([
    { x: 30, y: 200 },
    { x: 55, y: 200 },
    { x: 80, y: 200 },
  ])
})
