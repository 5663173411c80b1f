/*
 * Drives a whole axis through wheel, buttons, keys and a print event, and checks the state that
 * its parent ends up with or the words that are drawn. A small parent component holds the view and
 * the board's day, as a page would, and copies both into `seen` at each render. The expected dates
 * follow from a ruler of 1200 px.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'

import type { AxisView } from './axisView.ts'
import { TimeAxis } from './TimeAxis.tsx'
import { TimeBar } from './TimeBar.tsx'

const WIDTH = 1200
const YEAR: AxisView = { start: '2026-01-01', days: 365 }

// The test DOM has no layout, so each element is given the same box, which begins at 0.
beforeEach(() => {
  vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(0, 0, WIDTH, 20))
})

function openAxis(first: AxisView, day?: string) {
  // Stays one object that each render writes into, so a test can take it out once and still read
  // the latest state.
  const seen = { view: first, day }
  function Axis() {
    const [view, setView] = useState(first)
    const [shown, show] = useState(day)
    Object.assign(seen, { view, day: shown })
    return (
      <TimeAxis
        view={view}
        onViewChange={setView}
        today="2026-07-01"
        day={shown}
        onDayChange={show}
        dates={['2026-03-01', '9999-12-31']}
        head={null}
        names={{ width: 260, onWidth: () => {} }}
        data-guide="axis"
      >
        <TimeBar from="2026-03-01" to="2026-03-17" name="Agreed" tone="agreed" />
        <TimeBar from="2026-03-01" to="2026-03-17" name="Agreed" tone="agreed" marks={['2026-03-01']} />
      </TimeAxis>
    )
  }
  const { container } = render(<Axis />)
  return { seen, axis: container.querySelector('[data-guide="axis"]')! }
}

test('small turns of the wheel add up to whole days, and none gets lost between two drawings', () => {
  const { seen, axis } = openAxis(YEAR)
  // Ten turns make 30 px, and 30 / 1200 * 365 is 9.1 days, hence 10 January. Rounded one by one,
  // each 0.9 would count as a whole day and give ten.
  for (let turn = 0; turn < 10; turn++) fireEvent.wheel(axis, { deltaX: 3 })
  expect(seen.view).toEqual({ start: '2026-01-10', days: 365 })
})

test.each([
  { what: 'a wheel', turns: 1, deltaY: -100, days: 332 },
  { what: 'a pinch slower than a day at a time', turns: 40, deltaY: -0.1, days: 351 },
])('zooming by $what leaves what lies under the pointer where it is', ({ turns, deltaY, days }) => {
  const { seen, axis } = openAxis(YEAR)
  // The slow pinch takes 14 days off in 40 turns, about a third of a day each, which rounding at
  // each turn would lose.
  for (let turn = 0; turn < turns; turn++) {
    const wheel = new MouseEvent('wheel', { ctrlKey: true, clientX: 0, cancelable: true })
    fireEvent(axis, Object.assign(wheel, { deltaY, deltaMode: 0 }))
  }
  expect(seen.view).toEqual({ start: '2026-01-01', days })
})

test('the tools bring today and all days into view', async () => {
  const { seen } = openAxis({ start: '2030-01-01', days: 84 })
  await userEvent.click(screen.getByRole('button', { name: 'Today' }))
  // Today lands a quarter of the way in: 84 / 4 is 21 days before 1 July.
  expect(seen.view).toEqual({ start: '2026-06-10', days: 84 })
  await userEvent.click(screen.getByRole('button', { name: 'Fit' }))
  // The date in 9999 is left out, so one day remains: 28 days at least, plus one of air on each
  // side.
  expect(seen.view).toEqual({ start: '2026-02-14', days: 30 })
})

test.each([
  { keys: '{PageUp}', day: '2026-07-31' },
  { keys: '{End}{ArrowRight}', day: '2026-12-31' },
  { keys: '{ArrowRight}{ArrowLeft}', day: undefined },
  { keys: '{ArrowRight}{Escape}', day: undefined },
])('the handle takes the board by $keys to $day', async ({ keys, day }) => {
  const { seen } = openAxis(YEAR)
  screen.getByRole('slider').focus()
  await userEvent.keyboard(keys)
  expect(seen.day).toBe(day)
})

test('words are left out where a mark at the start of their bar leaves them no room', () => {
  openAxis(YEAR)
  // Both bars have 17 / 365 of 1200 px, about 56, less 8 of padding; the mark takes another half
  // rem from the second.
  expect(screen.getAllByRole('img').map(({ textContent }) => textContent)).toEqual(['Agreed', ''])
})

test('on paper, which is narrower, the ruler says no more than fits there', () => {
  const { axis } = openAxis(YEAR)
  const firstWord = () => axis.querySelector('.axis__cell')?.textContent
  expect(firstWord()).toBe('Jan 2026')
  act(() => void window.dispatchEvent(new Event('beforeprint')))
  expect(firstWord()).toBe('2026')
})
