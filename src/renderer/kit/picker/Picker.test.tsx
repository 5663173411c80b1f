import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import { draftHeld } from '../drafts/heldDrafts.ts'
import { GroupedPicker } from '../fields/GroupedPicker.tsx'
import { PropertyRow } from '../propertyRows/PropertyRow.tsx'
import { PropertyRows } from '../propertyRows/PropertyRows.tsx'
import { pickEdit } from './pickEdit.tsx'
import { Picker, type PickerProps } from './Picker.tsx'
import { PickerMany } from './PickerMany.tsx'

const OPTIONS = [
  { id: 'crm', label: 'CRM' },
  { id: 'old', label: 'Old billing', refused: 'It lies inside this one.' },
  { id: 'new', label: 'New billing' },
]

function openPicker(given: Partial<PickerProps> = {}) {
  const heard = vi.fn<(...said: unknown[]) => void>()
  render(
    <div onKeyDown={({ key }) => key === 'Escape' && heard('around')}>
      <Picker
        label="Application"
        options={OPTIONS}
        autoFocus
        onPick={({ id }) => heard('pick', id)}
        onCreate={(typed) => heard('create', typed)}
        {...given}
      />
    </div>,
  )
  return () => heard.mock.calls.map((said) => said.join(' '))
}

test.each([
  { keys: '{Enter}', said: ['pick crm'] },
  { keys: '{ArrowUp}{ArrowUp}{Enter}', said: [] },
  { keys: '{ArrowUp}{Enter}', said: ['pick new'] },
  { keys: 'bill{ArrowDown}{Enter}', said: ['pick new'] },
  { keys: 'Bank{Enter}', said: ['create Bank'] },
  { keys: '{Escape}', said: ['around'] },
])('the keys $keys say $said', async ({ keys, said }) => {
  const heard = openPicker()
  await userEvent.keyboard(keys)
  expect(heard()).toEqual(said)
})

test('the name of something new is guarded until it is made', async () => {
  const guarded: boolean[] = []
  openPicker({ onCreate: () => guarded.push(draftHeld()) })
  await userEvent.keyboard('Bank')
  guarded.push(draftHeld())
  await userEvent.keyboard('{Enter}')
  expect(guarded).toEqual([true, false])
})

test('a floating list is put away by Escape before the picker is', async () => {
  const escaped = vi.fn<() => void>()
  const heard = openPicker({ posture: 'popup', onEscape: escaped })
  expect(screen.getByRole('listbox')).toBeTruthy()
  await userEvent.keyboard('{Escape}')
  expect([screen.queryByRole('listbox'), escaped.mock.calls.length]).toEqual([null, 0])
  await userEvent.keyboard('{Escape}')
  expect([heard(), escaped.mock.calls.length]).toEqual([[], 1])
})

function openRow() {
  const committed = vi.fn<(id: string) => void>()
  render(
    <>
      <PropertyRows>
        <PropertyRow
          label="Part of"
          value="crm"
          display="CRM"
          edit={pickEdit({ label: 'Part of', options: [{ id: '', label: 'Nothing' }, ...OPTIONS] })}
          onCommit={committed}
        />
      </PropertyRows>
      <button>Elsewhere</button>
    </>,
  )
  return committed
}

test('a held Enter opens a row and does not clear it', async () => {
  const committed = openRow()
  screen.getByRole('button', { name: /^Edit Part of/ }).focus()
  await userEvent.keyboard('{Enter}{Enter}')
  expect(committed).not.toHaveBeenCalled()
  await userEvent.keyboard('new{Enter}')
  expect(committed.mock.calls).toEqual([['new']])
  expect(document.activeElement).toBe(screen.getByRole('button', { name: /^Edit Part of/ }))
})

test('a focus that leaves a row’s picker stays where it went', async () => {
  openRow()
  await userEvent.click(screen.getByText('CRM'))
  await userEvent.click(screen.getByText('Elsewhere'))
  expect(screen.queryByRole('combobox')).toBeNull()
  expect(document.activeElement).toBe(screen.getByText('Elsewhere'))
})

/** A form with a picker, in which something was typed before it was answered. */
async function saveForm(typed: string) {
  const heard = vi.fn<(...said: unknown[]) => void>()
  render(
    <form
      onSubmit={(submission) => {
        submission.preventDefault()
        heard('save')
      }}
    >
      <PickerMany
        label="Groups"
        posture="popup"
        chosen={[]}
        options={OPTIONS}
        onAdd={(id) => heard('pick', id)}
        onCreate={(name) => heard('create', name)}
        onRemove={() => {}}
      />
      <button type="submit">Save</button>
    </form>,
  )
  const save = () => userEvent.click(screen.getByRole('button', { name: 'Save' }))
  await userEvent.keyboard(typed)
  await save()
  return { save, heard: () => heard.mock.calls.map((said) => said.join(' ')) }
}

test.each([
  { typed: 'crm', said: ['pick crm', 'save'] },
  { typed: ' ', said: ['save'] },
])('a form whose picker holds “$typed” says $said', async ({ typed, said }) => {
  expect((await saveForm(typed)).heard()).toEqual(said)
})

test('words that may only have searched hold back the form until something comes of them', async () => {
  const { save, heard } = await saveForm('New')
  expect([heard(), document.activeElement]).toEqual([[], screen.getByRole('combobox')])
  await userEvent.click(screen.getByRole('option', { name: /“New”/ }))
  await save()
  expect(heard()).toEqual(['create New', 'save'])
})

test('Enter answers the form around a picker only once nothing is typed, and leaves alone what is picked', async () => {
  const said: string[] = []
  function Choice() {
    const [chosen, choose] = useState<string>()
    return (
      <form
        onSubmit={(submission) => {
          submission.preventDefault()
          said.push(`save ${chosen}`)
        }}
      >
        <Picker
          label="Application"
          options={OPTIONS}
          autoFocus
          selected={chosen}
          onPick={({ id }) => choose(id)}
        />
        <GroupedPicker field="Team" nothing="No team" options={OPTIONS} value={chosen} onPick={choose} />
        <button type="submit">Save</button>
      </form>
    )
  }
  render(<Choice />)
  const search = (name: string) => userEvent.click(screen.getByRole('combobox', { name }))
  await search('Application')
  await userEvent.keyboard('new{Enter}nowhere{Enter}')
  await search('Team')
  await userEvent.keyboard('nowhere{Enter}')
  expect(said).toEqual([])
  await search('Application')
  await userEvent.keyboard('{Control>}a{/Control}{Backspace}{Enter}')
  expect(said).toEqual(['save new'])
})

test('several are picked one after another, and taken out without losing the field', async () => {
  const said: string[] = []
  render(
    <>
      <PickerMany
        label="Uses"
        chosen={[{ id: 'crm', label: 'CRM' }]}
        options={OPTIONS}
        onAdd={(id) => said.push(`add ${id}`)}
        onRemove={(id) => said.push(`remove ${id}`)}
        onDone={() => said.push('done')}
      />
      <button>Elsewhere</button>
    </>,
  )
  expect(screen.getAllByRole('option').map((option) => option.id.length > 0)).toEqual([true, true])
  await userEvent.keyboard('new{Enter}')
  await userEvent.click(screen.getByRole('button', { name: 'Remove CRM' }))
  expect(document.activeElement).toBe(screen.getByRole('combobox'))
  await userEvent.click(screen.getByText('Elsewhere'))
  expect(said).toEqual(['add new', 'remove crm', 'done'])
})

test.each([
  { what: 'Picker', draw: () => <Picker label="Team" options={OPTIONS} selected="crm" onPick={() => {}} /> },
  {
    what: 'GroupedPicker',
    draw: () => <GroupedPicker field="Team" nothing="None" options={OPTIONS} value="crm" onPick={() => {}} />,
  },
])('Enter on words that a $what does not find leaves the form around it unanswered', async ({ draw }) => {
  const answered = vi.fn<() => void>()
  render(
    <form
      onSubmit={(submission) => {
        submission.preventDefault()
        answered()
      }}
    >
      {draw()}
      <button type="submit">Save</button>
    </form>,
  )
  await userEvent.click(screen.getByRole('combobox'))
  await userEvent.keyboard('nowhere{Enter}')
  expect(answered).not.toHaveBeenCalled()
})
