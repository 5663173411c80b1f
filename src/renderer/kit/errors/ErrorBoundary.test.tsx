import { render, screen, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { beforeEach, expect, test, vi } from 'vitest'

import { PlaceHostContext } from '../pages/placeHostContext.ts'
import { ErrorBoundary, type ErrorBoundaryProps } from './ErrorBoundary.tsx'
import { ProblemOfferContext } from './problemOffer.ts'

const report = vi.fn<ErrorBoundaryProps['diagnostics']['report']>()
const copyDiagnostics = vi.fn<() => Promise<void>>()
const cause = new TypeError('no such row')

// React says each failure on the console too.
beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}))

function Faulty(): never {
  throw cause
}

function drawFaulty(given: Partial<ErrorBoundaryProps> = {}, page?: HTMLElement) {
  const offer = ({ where }: { where: string }) => ({ label: `Report ${where}`, onClick: () => {} })
  report.mockClear()
  render(
    <ProblemOfferContext value={offer}>
      <p>The frame</p>
      <PlaceHostContext value={{ page }}>
        <ErrorBoundary
          where="editor"
          diagnostics={{ report }}
          controls={{ reload: () => {}, copyDiagnostics }}
          {...given}
        >
          <Faulty />
        </ErrorBoundary>
      </PlaceHostContext>
    </ProblemOfferContext>,
  )
  expect(report.mock.calls).toEqual([
    [{ level: 'error', where: 'editor', message: 'render threw in Faulty', cause }],
  ])
  expect(screen.getByText('The frame')).toBeTruthy()
}

test('a part that fails gives way to a panel that helps, and the rest stands', async () => {
  drawFaulty()
  expect(screen.getByText('TypeError: no such row')).toBeTruthy()
  expect(screen.getByRole('button', { name: 'Report editor' })).toBeTruthy()

  copyDiagnostics.mockRejectedValueOnce(new Error('no clipboard')).mockResolvedValueOnce()
  await userEvent.click(screen.getByRole('button', { name: 'Copy diagnostics' }))
  await userEvent.click(screen.getByRole('button', { name: 'Copying failed' }))
  expect(screen.getByRole('button', { name: 'Copied' })).toBeTruthy()
})

test('a part with a fallback of nothing is only left out', () => {
  drawFaulty({ fallback: null })
  expect(screen.queryByRole('alert')).toBeNull()
})

test('a page that fails says so in the place of the page', () => {
  const host = document.body.appendChild(document.createElement('div'))
  drawFaulty({ isPage: true }, host)
  expect(within(host).getByRole('alert')).toBeTruthy()
})
