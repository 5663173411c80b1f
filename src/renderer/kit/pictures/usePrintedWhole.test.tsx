import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useRef } from 'react'
import { expect, test, vi } from 'vitest'

import { Dialog } from '../dialogs/Dialog.tsx'
import { DateInput } from '../fields/DateInput.tsx'
import { usePrintedWhole } from './usePrintedWhole.ts'

test.each([
  { over: 'a calendar', isAsked: false, laid: 1 },
  { over: 'a dialog', isAsked: true, laid: 0 },
])('a page under $over is laid out for paper $laid times', async ({ isAsked, laid }) => {
  const lay = vi.fn<() => undefined>()
  function Page() {
    const page = useRef<HTMLElement>(null)
    usePrintedWhole(() => page.current, lay)
    return (
      <main ref={page}>
        <DateInput aria-label="Live since" value="" onChange={() => undefined} />
        <Dialog open={isAsked} title="Delete it?" onClose={() => undefined} />
      </main>
    )
  }
  render(<Page />)
  if (!isAsked) await userEvent.click(screen.getByRole('button', { name: 'Choose a day' }))
  await screen.findByRole('dialog')
  window.dispatchEvent(new Event('beforeprint'))
  expect(lay).toHaveBeenCalledTimes(laid)
})
