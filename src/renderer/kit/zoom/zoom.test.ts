import { expect, test, vi } from 'vitest'

import { roomsFor } from './canvasRooms.ts'
import { keptAtTextSize, viewportOverRect } from './frameInRoom.ts'
import { canvasZoomProps } from './readingDistance.ts'
import { zoomAbout } from './zoomAbout.ts'
import { stepZoom, stepZoomAlong } from './zoomSteps.ts'
import { steppedZoomTarget, wheelFactor } from './zoomTarget.ts'

const pane = { left: 0, top: 0, right: 1000, bottom: 600 }

test.each([
  { zoom: 1, way: 'in', next: 1.1 },
  { zoom: 0.73, way: 'in', next: 0.8 },
  { zoom: 0.73, way: 'out', next: 0.7 },
  { zoom: 0.6, way: 'out', next: 0.6 },
  { zoom: 0.48, way: 'out', next: 0.48 },
  { zoom: 2, way: 'in', next: 2 },
] as const)('a step $way from $zoom leads to $next', ({ zoom, way, next }) => {
  expect(stepZoom(zoom, way)).toBe(next)
})

test.each([
  { zoom: 1, way: 'in', next: 2 },
  { zoom: 1.0005, way: 'out', next: 0.5 },
  { zoom: 3, way: 'in', next: 4 },
] as const)('along stops of its own a canvas goes $way from $zoom to $next', ({ zoom, way, next }) => {
  expect(stepZoomAlong(zoom, way, { floor: 0.25, ceiling: 4, stops: [0.5, 1, 2] })).toBe(next)
})

test.each([
  { wheel: 'a notch up', deltaY: -100, deltaMode: 0, factor: 1.1 },
  { wheel: 'a touchpad', deltaY: 4, deltaMode: 0, factor: Math.exp(-0.04) },
  { wheel: 'a line down', deltaY: 1, deltaMode: 1, factor: 1 / 1.1 },
  { wheel: 'a line sideways', deltaY: 0, deltaMode: 1, factor: 1 },
])('$wheel zooms by $factor', ({ factor, ...turned }) => {
  expect(wheelFactor(turned)).toBeCloseTo(factor)
})

test('a board that was fitted below the least zoom is not enlarged by zooming out', () => {
  const to = vi.fn<(zoom: number) => void>()
  const target = steppedZoomTarget({ zoom: () => 0.48, to, fit: () => {} })
  target.go('out')
  target.by(0.9)
  expect(to).not.toHaveBeenCalled()
  target.go('in')
  expect(to).toHaveBeenCalledWith(0.6, undefined)
})

test('what lies under the pointer stays there when the board is zoomed', () => {
  expect(zoomAbout({ x: 10, y: 20, zoom: 1 }, { x: 110, y: 220 }, 2)).toEqual({ x: -90, y: -180, zoom: 2 })
})

test.each([
  { legend: 'low', top: 560, zoom: 528 / 700, middle: 500 },
  { legend: 'high', top: 480, zoom: 568 / 700, middle: 350 },
])('a board stays in the middle above a $legend legend unless it could be much larger beside it', (shown) => {
  const rooms = roomsFor(pane, [{ left: 700, top: shown.top, right: 980, bottom: 590 }])
  const tall = { x: 0, y: 0, width: 300, height: 700 }
  const viewport = viewportOverRect(tall, { width: 1000, height: 600 }, rooms, 1)
  expect(viewport?.zoom).toBeCloseTo(shown.zoom)
  expect(viewport!.x + 150 * viewport!.zoom).toBeCloseTo(shown.middle)
})

test('a board that was left too small to read is framed afresh', () => {
  const left = (zoom: number) => keptAtTextSize({ x: 0, y: 0, zoom }, 1)?.zoom
  expect([left(0.5), left(0.596)]).toEqual([undefined, 0.596])
})

test.each([
  { zoom: 0.69, distance: 'far' },
  { zoom: 0.7, distance: 'middle' },
  { zoom: 1.2, distance: 'middle' },
  { zoom: 1.21, distance: 'near' },
  { zoom: 1.5, scale: 1.25, distance: 'middle' },
])('a board at $zoom is $distance', ({ zoom, scale, distance }) => {
  expect(canvasZoomProps(zoom, undefined, scale)['data-distance']).toBe(distance)
})
