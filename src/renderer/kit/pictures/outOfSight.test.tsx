import { expect, test, vi } from 'vitest'

import { watchOutOfSight } from './outOfSight.ts'

/** A window whose frames and ticks come as the test says. */
function watched() {
  vi.useFakeTimers({ toFake: ['performance', 'setInterval', 'clearInterval'] })
  let onFrame: FrameRequestCallback = () => {}
  vi.stubGlobal('requestAnimationFrame', (call: FrameRequestCallback) => {
    onFrame = call
    return 1
  })
  const told: string[] = []
  const stop = watchOutOfSight({ gone: () => told.push('gone'), back: () => told.push('back') })
  return { told, stop, draw: () => onFrame(0) }
}

test('a window whose frames stop while time goes on is out of sight until it is drawn again', () => {
  const { told, stop, draw } = watched()
  vi.advanceTimersByTime(1500)
  expect(told).toEqual([])
  vi.advanceTimersByTime(1000)
  expect(told).toEqual(['gone'])
  draw()
  expect(told).toEqual(['gone', 'back'])
  stop()
  vi.advanceTimersByTime(5000)
  expect(told).toHaveLength(2)
})

test('a page that is merely busy, so that its ticks are late as well, is in sight', () => {
  const { told, stop } = watched()
  const now = vi.spyOn(performance, 'now')
  for (const late of [2000, 4000, 6000]) {
    now.mockReturnValue(late)
    vi.advanceTimersToNextTimer()
  }
  expect(told).toEqual([])
  stop()
})

test('a hidden window is out of sight at once', () => {
  const { told, stop } = watched()
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  document.dispatchEvent(new Event('visibilitychange'))
  expect(told).toEqual(['gone'])
  stop()
})
