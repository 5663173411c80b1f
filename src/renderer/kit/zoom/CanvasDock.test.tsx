/*
 * Checks the percentage that the dock shows, which step button is marked at a limit, and that the
 * overview can be switched from two places.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { CanvasDock } from './CanvasDock.tsx'

const acts = { onZoomIn: () => {}, onZoomOut: () => {}, onFit: () => {}, onHome: () => {} }

// 0.736 is rounded to 74%. The outer rows rest on the default limits: 0.6 has to be at or below
// the floor, and 2 at or above the ceiling.
test.each([
  { zoom: 0.6, says: '60%', limits: ['zoom-out'] },
  { zoom: 0.736, says: '74%', limits: [] },
  { zoom: 2, says: '200%', limits: ['zoom-in'] },
])('at $zoom the dock says $says and marks its limits: $limits', ({ zoom, says, limits }) => {
  const { container } = render(<CanvasDock zoom={zoom} {...acts} />)
  expect(screen.getByTestId('zoom-value').textContent).toBe(says)
  const marked = [...container.querySelectorAll<HTMLElement>('[data-limit]')]
  expect(marked.map(({ dataset }) => dataset['testid'])).toEqual(limits)
})

test('the overview is switched at the dock, and in a narrow canvas in its menu', () => {
  const onToggle = vi.fn<() => void>()
  render(<CanvasDock zoom={1} {...acts} map={{ on: true, onToggle }} />)
  fireEvent.click(screen.getByRole('button', { name: 'Overview', pressed: true }))
  fireEvent.click(screen.getByRole('button', { name: 'Grid and overview' }))
  fireEvent.click(screen.getByRole('menuitemcheckbox', { name: 'Overview', checked: true }))
  // `on` stays true throughout, since the mock changes nothing, so both controls are found as
  // switched on and each adds one call.
  expect(onToggle).toHaveBeenCalledTimes(2)
})
