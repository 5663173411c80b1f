import { expect, test } from 'vitest'

import type { PictureSize } from '../analysis/pictureLayout.ts'
import { fitPicture, fitZoom } from './fitPicture.ts'

test.each([
  { content: [1000, 500], room: [508, 1000], zoom: 0.5, floor: 0.2 },
  { content: [1000, 500], room: [8, 8], zoom: 0.6, floor: undefined },
  { content: [100, 100], room: [900, 900], zoom: 1, floor: undefined },
  { content: [0, 0], room: [900, 900], zoom: 1, floor: undefined },
])('content of $content fits a room of $room at $zoom', ({ content, room, zoom, floor }) => {
  const size = ([width = 0, height = 0]: readonly number[]) => ({ width, height })
  expect(fitZoom(size(content), size(room), floor)).toBe(zoom)
})

test('a fitted picture has one size and one zoom, also where its far layout would fit larger', () => {
  const heights: Readonly<Record<PictureSize, number>> = { large: 1200, far: 500, small: 900 }
  const contentOf = (size: PictureSize) => ({ width: 100, height: heights[size] })
  const room = { width: 900, height: 708 }
  expect(fitPicture('large', contentOf, room)).toEqual({ zoom: 0.79, size: 'far' })
  expect(fitPicture('small', contentOf, room)).toEqual({ zoom: 0.77, size: 'small' })
})
