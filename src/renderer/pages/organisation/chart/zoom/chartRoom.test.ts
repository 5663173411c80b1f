import { expect, test } from 'vitest'

import { roomsFor } from '#renderer/kit/zoom/canvasRooms.ts'

import { chartRoom } from './chartRoom.ts'

const pane = { left: 0, top: 0, right: 1100, bottom: 600, width: 1100, height: 600 }

test.each([
  {
    what: 'a low legend',
    float: { left: 16, right: 800, top: 520, bottom: 580 },
    free: { left: 16, bottom: 96 },
  },
  {
    what: 'a tall panel',
    float: { left: 16, right: 300, top: 20, bottom: 580 },
    free: { left: 316, bottom: 16 },
  },
])('a tall chart keeps as much space beside $what as there is', ({ float, free }) => {
  expect(chartRoom(pane, { width: 180, height: 900 }, roomsFor(pane, [float]))).toMatchObject(free)
})
