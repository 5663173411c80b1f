import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import { Select } from './Select.tsx'

/** One stands under another. */
const OPTIONS = ['Beta', 'Alpha', '\u2003bravo', 'Gamma ray', 'Delta'].map((label) => ({
  value: label.trim(),
  label,
}))

function Owner({ start = 'Beta', heard }: { start?: string; heard: (said: string) => void }) {
  const [value, setValue] = useState(start)
  return (
    <>
      <Select
        aria-label="Owner"
        value={value}
        options={OPTIONS}
        onBlur={() => heard('left')}
        onChange={(next) => {
          heard(next)
          setValue(next)
        }}
      />
      <input />
    </>
  )
}

const control = () => screen.getByRole('combobox', { name: 'Owner' })

test.each([
  { does: 'opens on the held option, and choosing it says nothing', keys: '{Enter}{Enter}', heard: [] },
  { does: 'moves by one', keys: '{ArrowDown}{ArrowDown} ', heard: ['Alpha'] },
  { does: 'stops at the last option', keys: '{Enter}{PageDown}{ArrowDown}{Enter}', heard: ['Delta'] },
  { does: 'finds a letter', keys: '{Enter}b{Enter}', heard: ['bravo'] },
  { does: 'finds a letter from the top again', keys: '{Enter}bb{Enter}', heard: [] },
  { does: 'finds a word with a blank in it', keys: '{Enter}gamma r{Enter}', heard: ['Gamma ray'] },
  { does: 'leaves chords alone', keys: '{Enter}{Control>}g{/Control}{Enter}', heard: [] },
  { does: 'is not opened by a chord', keys: '{Control>}{Enter}{/Control}', heard: [] },
  { does: 'closes on Tab', keys: '{Enter}{End}{Tab}', heard: [] },
  { does: 'closes on Escape', keys: '{Enter}{End}{Escape}', heard: [] },
])('the list $does: $keys', async ({ keys, heard }) => {
  const listener = vi.fn<(said: string) => void>()
  render(<Owner heard={listener} />)
  await userEvent.tab()
  await userEvent.keyboard(keys)
  expect(screen.queryByRole('listbox')).toBeNull()
  expect(document.activeElement).toBe(control())
  expect(listener.mock.calls.flat()).toEqual(heard)
  await userEvent.tab()
  expect(listener.mock.calls.flat()).toEqual([...heard, 'left'])
})

test('a value that no option has leaves the control empty and the first option active', async () => {
  render(<Owner start="Omega" heard={() => {}} />)
  expect(control().textContent).toBe('')
  await userEvent.click(control())
  const list = screen.getByRole('listbox', { name: 'Owner' })
  expect(list.getAttribute('aria-activedescendant')).toBe(screen.getByRole('option', { name: 'Beta' }).id)
  expect(screen.queryByRole('option', { selected: true })).toBeNull()
})

test('a heading stands wherever the group changes', async () => {
  const groups = ['X', 'X', 'Y', 'X'].map((group, at) => ({ value: `${at}`, label: `at ${at}`, group }))
  render(<Select aria-label="Owner" value="0" options={groups} onChange={() => {}} />)
  await userEvent.click(control())
  const rows = [...screen.getByRole('listbox').children].map((row) => row.textContent)
  expect(rows.join()).toBe('X,at 0,at 1,Y,at 2,X,at 3')
})

test('a disabled option is not chosen', async () => {
  const choose = vi.fn<(value: string) => void>()
  const options = [
    { value: 'top', label: 'Top' },
    { value: 'inside', label: 'Inside', disabled: true },
  ]
  render(<Select aria-label="Parent" value="top" options={options} onChange={choose} />)
  await userEvent.tab()
  await userEvent.keyboard('{Enter}{ArrowDown}{Enter}')
  expect(screen.getByRole('listbox')).toBeTruthy()
  expect(choose).not.toHaveBeenCalled()
})
