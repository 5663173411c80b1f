/*
 * Checks that a stack folds all but its first band, and that a band picks its mark and offers only
 * the steps it was given.
 */
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { Band, BandStack } from './Band.tsx'

/**
 * Each band is a status, while the strip with the unfold button is not, so this lists just the
 * bands on show.
 */
const titles = () => screen.getAllByRole('status').map((band) => band.textContent?.trim())

test('a stack shows its first band, and unfolds the others', async () => {
  const { rerender } = render(<BandStack bands={[{ id: 'a', title: 'A' }]} />)
  expect(screen.queryByRole('button')).toBeNull()

  rerender(<BandStack bands={['a', 'b', 'c'].map((id) => ({ id, title: id.toUpperCase() }))} />)
  expect(titles()).toEqual(['A'])
  await userEvent.click(screen.getByRole('button', { name: '2 more', expanded: false }))
  expect(titles()).toEqual(['A', 'B', 'C'])
})

test('a band has its tone’s mark or its own, and only the ways on that there are', () => {
  const { container, rerender } = render(
    <Band tone="problem" title="A" position={{ at: 1, total: 5, onNext: () => {} }} />,
  )
  const mark = () => container.querySelector<SVGElement>('.kit-mark')?.dataset['kind']
  expect(mark()).toBe('fix')
  expect(screen.getAllByRole('button').map((button) => button.getAttribute('aria-label'))).toEqual(['Next'])

  // The tone is still "problem", whose mark is "fix", so "agree" can only come from the prop.
  rerender(<Band tone="problem" mark="agree" title="A" />)
  expect(mark()).toBe('agree')
})
