import { act, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { type AskPassword, usePasswordPrompt } from './usePasswordPrompt.tsx'

const copying = () => ({ name: 'Water', holds: '3 scopes' })

function drawPrompt() {
  const held: { ask?: AskPassword } = {}
  function Prompt() {
    const { askPassword, dialog } = usePasswordPrompt({ copying })
    held.ask = askPassword
    return dialog
  }
  render(<Prompt />)
  return (...question: Parameters<AskPassword>) => {
    const asked: ReturnType<AskPassword>[] = []
    act(() => void asked.push(held.ask!(...question)))
    return asked[0]!
  }
}

const isOff = (name: string) => screen.getByRole<HTMLButtonElement>('button', { name }).disabled

test('a new password is taken once it is repeated without a slip', async () => {
  const answer = drawPrompt()('set')
  await userEvent.keyboard('red')
  await userEvent.keyboard('{Enter}')
  expect(isOff('Save copy')).toBe(true)
  expect(screen.queryByText('The two passwords differ.')).toBeNull()

  await userEvent.type(screen.getByLabelText('Repeat the password'), 'rad{Enter}')
  expect(screen.getByText('The two passwords differ.')).toBeTruthy()
  await userEvent.click(screen.getByRole('radio', { name: /^Without/ }))
  await userEvent.type(screen.getByLabelText('Repeat the password'), '{Backspace}{Backspace}ed{Enter}')
  expect(await answer).toEqual({ password: 'red', withoutNames: true })
})

test('a wrong password is asked again, with nothing left of the last', async () => {
  const ask = drawPrompt()
  const first = ask('enter', undefined, 'Water')
  expect(isOff('Open')).toBe(true)
  await userEvent.keyboard('x{Enter}')
  expect(await first).toEqual({ password: 'x', withoutNames: false })

  const second = ask('enter', 'Not that one.', 'Water')
  expect(screen.getByLabelText<HTMLInputElement>('Password').value).toBe('')
  expect(screen.getByText('Not that one.')).toBeTruthy()
  await userEvent.keyboard('{Escape}')
  expect(await second).toBeUndefined()
})
