import { expect, test, vi } from 'vitest'

import { roomsFor } from './canvasRooms.ts'
import { keptAtTextSize, viewportOverRect } from './frameInRoom.ts'
import { canvasZoomProps } from './readingDistance.ts'
import { zoomAbout } from './zoomAbout.ts'
import { stepZoom } from './zoomSteps.ts'

vi.mock('../theme/tokenVariables.ts', () => ({ textScale: () => 1 }))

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

test('what lies under the pointer stays there when the board is zoomed', () => {
  expect(zoomAbout({ x: 10, y: 20, zoom: 1 }, { x: 110, y: 220 }, 2)).toEqual({ x: -90, y: -180, zoom: 2 })
})

test('a board is framed in the room that lets it be largest', () => {
  const legend = { left: 700, top: 560, right: 980, bottom: 590 }
  const rooms = roomsFor(pane, [legend])
  expect(rooms).toEqual([
    { top: 16, right: 16, bottom: 56, left: 16 },
    { top: 16, right: 316, bottom: 16, left: 16 },
  ])
  const tall = { x: 0, y: 0, width: 300, height: 700 }
  expect(viewportOverRect(tall, { width: 1000, height: 600 }, rooms)?.zoom).toBeCloseTo(568 / 700)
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
