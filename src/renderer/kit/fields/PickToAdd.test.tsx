import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import type { GroupedPickerOption } from './pickerList.tsx'
import { PickToAdd } from './PickToAdd.tsx'

const TEAMS: readonly GroupedPickerOption[] = [
  { id: 'smart', label: 'Smart metering', group: 'Customers' },
  { id: 'metering', label: 'Metering', group: 'Customers', note: 'Vennmark' },
  { id: 'leaks', label: 'Leaks', group: 'Network', disabled: true },
  { id: 'board', label: 'Board' },
  { id: 'billing', label: 'Billing', group: 'Customers' },
]

async function openPicker(options = TEAMS) {
  const picked = vi.fn<(id: string) => void>()
  render(
    <>
      <PickToAdd label="Add a team" options={options} field="Team" nothing="No team" onPick={picked} />
      <input aria-label="Name" />
    </>,
  )
  await userEvent.click(screen.getByRole('button', { name: 'Add a team' }))
  return picked
}
const addButton = () => screen.queryByRole('button', { name: 'Add a team' })

test.each([
  { does: 'the first match at once', keys: 'vennm met{Enter}', picked: [['metering']] },
  { does: 'the one of that very name', keys: 'metering{Enter}', picked: [['metering']] },
  { does: 'nothing that may not be picked', keys: 'leaks{Enter}{Escape}', picked: [] },
  { does: 'nothing on Escape', keys: '{Escape}', picked: [] },
])('typing picks $does, and the focus goes back to the add button', async ({ keys, picked }) => {
  const heard = await openPicker()
  expect(document.activeElement).toBe(screen.getByRole('combobox', { name: 'Team' }))
  await userEvent.keyboard(keys)
  expect(heard.mock.calls).toEqual(picked)
  expect(document.activeElement).toBe(addButton())
})

test('a press into another field closes the picker and keeps the focus', async () => {
  const heard = await openPicker()
  await userEvent.click(screen.getByRole('textbox', { name: 'Name' }))
  expect(addButton()).toBeTruthy()
  expect(document.activeElement).toBe(screen.getByRole('textbox', { name: 'Name' }))
  expect(heard).not.toHaveBeenCalled()
})

test('each group stands once, under its name', async () => {
  await openPicker()
  const groups = screen
    .getAllByRole('group')
    .map((group) => [group.getAttribute('aria-label'), group.textContent])
  expect(groups).toEqual([
    [null, 'Board'],
    ['Customers', 'Smart meteringMeteringVennmarkBilling'],
    ['Network', 'Leaks'],
  ])
})

test('an add button for which there is nothing to pick stays shut, and says so', async () => {
  render(
    <PickToAdd disabled label="Add a team" options={[]} field="Team" nothing="No team" onPick={vi.fn()} />,
  )
  expect(addButton()?.title).not.toBe('')
  await userEvent.click(addButton()!)
  expect(screen.queryByRole('combobox')).toBeNull()
})

test('a picker without options says that there is nothing', async () => {
  await openPicker([])
  expect(screen.getByText('No team')).toBeTruthy()
})
