import { render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { AppAround } from '../../../../test/drivers/frameDriver.tsx'
import { landscape } from '../../../../test/drivers/openBoard.ts'
import { laidOutViews } from './laidOutViews.tsx'

test('a view that breaks costs itself alone', () => {
  // React says each failure on the console too.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  render(
    <AppAround options={{}}>
      <p>The tabs</p>
      {/* Without an open scope around it, its page fails. */}
      {laidOutViews.render(landscape('covered', { kind: 'map' }), {} as never)}
    </AppAround>,
  )
  expect(screen.getByText('The tabs')).toBeTruthy()
  expect(screen.getByTestId('crash-fallback').textContent).toContain('no open scope')
})
