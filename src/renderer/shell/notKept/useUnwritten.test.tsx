import { act, render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'

import { writeRefusals } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { AppAround } from '#test/drivers/frameDriver.tsx'

import { useUnwritten } from './useUnwritten.ts'

const Word = () => <p>{useUnwritten() ?? 'written'}</p>

test('a write that is on its way is not told as written', async () => {
  const refusals = writeRefusals(
    () => {},
    () => {},
  )
  render(
    <AppAround options={{ parts: { refusals } }}>
      <Word />
    </AppAround>,
  )
  screen.getByText('written')
  let answer = () => {}
  act(() => void refusals.countWrite(new Promise<void>((done) => (answer = done))))
  screen.getByText('waiting')
  await act(async () => answer())
  expect(screen.getByText('written')).toBeDefined()
})
