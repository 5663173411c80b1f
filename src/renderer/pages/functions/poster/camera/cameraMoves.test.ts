/*
 * Checks the camera arithmetic with plain numbers and no DOM: where a poster opens, what a kept
 * place comes back as, and how far the poster can be pushed.
 */
import { expect, test } from 'vitest'

import { heldInView, keptCamera, openingCamera } from './cameraMoves.ts'

const pane = { width: 1000, height: 600 }

test.each([
  { poster: 'small', width: 500, height: 300, scale: 1, opens: { x: 250, y: 150, zoom: 1 } },
  { poster: 'large', width: 2000, height: 1400, scale: 1, opens: { x: 16, y: 16, zoom: 0.9 } },
  { poster: 'wide', width: 2000, height: 300, scale: 1, opens: { x: 16, y: 165, zoom: 0.9 } },
  { poster: 'large', width: 2000, height: 1400, scale: 1.5, opens: { x: 16, y: 16, zoom: 1.35 } },
  { poster: 'empty', width: 0, height: 0, scale: 1, opens: { x: 16, y: 16, zoom: 0.9 } },
])('a $poster poster opens readable at a text size of $scale', ({ scale, opens, ...page }) => {
  // The wide poster is 270 px high at zoom 0.9, so it opens at y = (600 - 270) / 2 = 165.
  const camera = openingCamera(pane, page, scale)
  expect(camera.zoom).toBeCloseTo(opens.zoom)
  expect([camera.x, camera.y].map(Math.round)).toEqual([opens.x, opens.y])
})

test.each([
  { kept: { x: 5, y: 6, zoom: 1.5, scale: 1 }, zoom: 1.5 },
  { kept: { x: 5, y: 6, zoom: 1.5, scale: 2 }, zoom: 0.75 },
  { kept: { x: 5, y: 6, zoom: 99 }, zoom: 3 },
  { kept: { x: 5, y: '6', zoom: 1 }, zoom: undefined },
  { kept: 'here', zoom: undefined },
])('$kept comes back at $zoom', ({ kept, zoom }) => {
  // Kept at scale 2 and read at 1, zoom 1.5 is halved to 0.75.
  expect(keptCamera(kept, 1)?.zoom).toBe(zoom)
})

test('a poster cannot be pushed out of its pane', () => {
  const page = { width: 800, height: 500 }
  // The bounds leave 64 px in view: x stops at 64 - 800 = -736, y at 600 - 64 = 536.
  expect(heldInView({ x: -5000, y: 5000, zoom: 1 }, pane, page)).toEqual({ x: -736, y: 536, zoom: 1 })
})
