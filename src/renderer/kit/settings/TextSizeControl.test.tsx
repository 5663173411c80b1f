/*
 * Renders the control with a mock onChoose and a size that never changes, so each press in a case
 * starts from the size it was given and not from the one just asked for.
 */
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { TextSizeControl } from './TextSizeControl.tsx'

// At 110, which is no step, indexOf gives -1: the smaller neighbour is steps[-2], so undefined,
// and the larger is steps[0], which is 90.
test.each([
  { size: 100, chosen: [90, 125] },
  { size: 90, chosen: [100] },
  { size: 125, chosen: [100] },
  { size: 110, chosen: [90] },
])('from $size% the presses lead to $chosen', async ({ size, chosen }) => {
  const onChoose = vi.fn<(size: number) => void>()
  render(<TextSizeControl size={size} steps={[90, 100, 125]} normal={100} onChoose={onChoose} />)
  await userEvent.click(screen.getByRole('button', { name: 'Smaller text' }))
  await userEvent.click(screen.getByRole('button', { name: 'Larger text' }))
  // A press that is turned away leaves no call, so 90 yields [100] and not two entries.
  expect(onChoose.mock.calls.flat()).toEqual(chosen)
})

test('the menu names each step and the way back, refused while the size is normal', async () => {
  const onChoose = vi.fn<(size: number) => void>()
  render(<TextSizeControl size={100} steps={[90, 100]} normal={100} onChoose={onChoose} />)
  await userEvent.click(screen.getByRole('button', { name: 'Text size: 100%' }))
  expect(screen.getByRole('menuitemradio', { checked: true }).textContent).toBe('100%')
  await userEvent.click(screen.getByText('Back to normal size'))
  expect(onChoose).not.toHaveBeenCalled()
  await userEvent.click(screen.getByRole('menuitemradio', { name: '90%' }))
  expect(onChoose.mock.calls).toEqual([[90]])
})
