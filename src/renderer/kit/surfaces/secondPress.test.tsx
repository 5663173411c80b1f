import { fireEvent } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { dropSecondPress } from './secondPress.ts'

test.each([
  { where: 'at the edge of the closing press', x: 104, after: 499, heard: 0 },
  { where: 'beside it', x: 105, after: 499, heard: 1 },
  { where: 'at the same point, later', x: 100, after: 500, heard: 1 },
])('a press $where is heard $heard times', ({ x, after, heard }) => {
  vi.useFakeTimers()
  const click = vi.fn<() => void>()
  document.body.onclick = click
  dropSecondPress({ x: 100, y: 50 })
  vi.advanceTimersByTime(after)
  const press = new MouseEvent('click', { clientX: x, clientY: 50, bubbles: true })
  fireEvent(document.body, Object.assign(press, { isTrusted: true }))
  vi.runAllTimers()
  document.body.onclick = null
  expect(click).toHaveBeenCalledTimes(heard)
})
