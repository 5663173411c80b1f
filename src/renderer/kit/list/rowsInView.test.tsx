/*
 * Checks the page step against a box of set size, with the one row that stays in sight taken off.
 */
import { expect, test } from 'vitest'

import { rowsInView } from './rowsInView.ts'

test.each([
  { room: 300, height: 30, rows: 9 },
  { room: 30, height: 30, rows: 1 },
  { room: 300, height: 0, rows: 299 },
])('a page of $room with rows of $height moves by $rows', ({ room, height, rows }) => {
  const around = document.createElement('div')
  around.style.overflowY = 'auto'
  const row = around.appendChild(document.createElement('div'))
  // Content of 9000 exceeds the room in each case, so the box counts as a scroller and the
  // window's height stays out of it.
  Object.defineProperties(around, { clientHeight: { value: room }, scrollHeight: { value: 9000 } })
  Object.defineProperty(row, 'offsetHeight', { value: height })
  document.body.append(around)
  expect(rowsInView(row)).toBe(rows)
  around.remove()
})
