import { render, screen } from '@testing-library/react'
import { expect, onTestFinished, test, vi } from 'vitest'

import { keepFocus } from './keptFocus.ts'

// Like most browsers, the one here does not tell that the focus is gone with what had it.
test('where what has the focus is taken away, it goes to what stands beside', async () => {
  onTestFinished(keepFocus().stop)
  const buttons = (names: readonly string[]) => (
    <main>
      {names.map((name) => (
        <button key={name}>{name}</button>
      ))}
    </main>
  )
  const { rerender } = render(buttons(['First', 'Second', 'Third']))
  screen.getByText('Second').focus()
  rerender(buttons(['First', 'Third']))
  await vi.waitFor(() => expect(document.activeElement).toBe(screen.getByText('Third')))
})
