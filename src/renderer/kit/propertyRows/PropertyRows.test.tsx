/*
 * Presses rows of a PropertyRows list through the DOM and checks three things: what reaches
 * onCommit, where the focus ends and whether Escape leaks out. Most tests go through openRows,
 * which renders two rows, a button beside them to leave to, and a parent that listens for Escape.
 * A press on a row's button swaps it for an editor, and keys or a loss of focus then commit or
 * cancel. Tests that must change props afterwards render their own list, so that they can call
 * rerender.
 */
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { isTypedOverNewer } from '../drafts/writeTyped.ts'
import { pickEdit } from '../picker/pickEdit.tsx'
import { PropertyRow, type PropertyRowProps } from './PropertyRow.tsx'
import { PropertyRows, type PropertyRowsProps } from './PropertyRows.tsx'

const TEAMS = { options: ['Metering', 'Billing'].map((label) => ({ value: label, label })) }
/**
 * Refuses only the empty string; undefined tells the row that the value is accepted.
 */
const notEmpty = (value: string) => (value === '' ? 'A team needs a name.' : undefined)

/**
 * Given row props are spread after the defaults, so they override the first row alone; the second
 * stays a plain text row to move to. The wrapping div hears an Escape that bubbles out of the
 * list, which in an app could close whatever stands around it.
 */
function openRows(row: Partial<PropertyRowProps>, rows: Partial<PropertyRowsProps> = {}) {
  const committed = vi.fn<(value: string) => void>()
  const around = vi.fn<() => void>()
  render(
    <div onKeyDown={({ key }) => key === 'Escape' && around()}>
      <PropertyRows {...rows}>
        <PropertyRow label="Name" value="Meters" edit="text" onCommit={committed} {...row} />
        <PropertyRow label="Code" value="MR" edit="text" />
      </PropertyRows>
      <button>Elsewhere</button>
    </div>,
  )
  // Flattens the argument lists, so one commit of 'Metersx' reads ['Metersx'] and none reads [].
  return { committed: () => committed.mock.calls.flat(), around }
}
/**
 * The name is matched from its start but left open at the end, because the button's label also
 * carries the value. Gives null while the row is being edited, since the editor stands in place of
 * the button.
 */
const press = (label: string) => screen.queryByRole('button', { name: new RegExp(`^Edit ${label}`) })

test.each([
  { edit: 'text', keys: 'x{Enter}', committed: ['Metersx'] },
  { edit: 'text', keys: '{Enter}', committed: [] },
  { edit: 'text', keys: 'x{Escape}', committed: [] },
  { edit: 'long', keys: '{Enter}x{Control>}{Enter}{/Control}', committed: ['Meters\nx'] },
  { edit: 'long', keys: 'x{Escape}', committed: [] },
  {
    edit: 'date',
    value: '2026-03-04',
    keys: '{Control>}a{/Control}5/3/2026{Enter}',
    committed: ['2026-03-05'],
  },
  { edit: 'date', value: '2026-03-04', keys: '{Alt>}{ArrowDown}{/Alt}{Escape}{Escape}', committed: [] },
] as const)('in an editor of $edit, $keys commits $committed and gives the focus back', async (row) => {
  // What the case expects is taken out first; the rest, edit and sometimes value, goes to the row
  // as props.
  const { keys, committed, ...given } = row
  const heard = openRows(given)
  await userEvent.click(press('Name')!)
  // The field takes the row's label as its accessible name and the focus as it is drawn, so keys
  // can follow without another click.
  expect(document.activeElement?.getAttribute('aria-label')).toBe('Name')
  await userEvent.keyboard(keys)
  expect(heard.committed()).toEqual(committed)
  expect(document.activeElement).toBe(press('Name'))
  // Holds for the cases with Escape: the editor claims the key, and even the second Escape of the
  // last date case stays inside.
  expect(heard.around).not.toHaveBeenCalled()
})

test.each([
  { keys: '{ArrowDown}{Enter}', committed: ['Billing'] },
  { keys: '{Enter}', committed: [] },
  { keys: '{Escape}', committed: [] },
])('a choice is open at the first press; $keys commits $committed and closes it', async (row) => {
  // 'Metering' is the first option, so one ArrowDown reaches 'Billing'. Enter without moving lands
  // on the value already stored, which is not written again.
  const heard = openRows({ edit: TEAMS, value: 'Metering' })
  await userEvent.click(press('Name')!)
  await userEvent.keyboard(row.keys)
  expect(heard.committed()).toEqual(row.committed)
  expect(document.activeElement).toBe(press('Name'))
  expect(heard.around).not.toHaveBeenCalled()
})

test('leaving an editor commits what was typed, and the focus stays where it went', async () => {
  const heard = openRows({ edit: 'text' })
  await userEvent.click(press('Name')!)
  await userEvent.keyboard('x')
  await userEvent.click(screen.getByText('Elsewhere'))
  expect(heard.committed()).toEqual(['Metersx'])
  // A commit by blur must not pull the focus back to the row, unlike one by Enter.
  expect(document.activeElement).toBe(screen.getByText('Elsewhere'))
  expect(press('Name')).toBeTruthy()
})

test.each([
  { edit: 'a field', written: 'Metersx' },
  { edit: 'a picker', written: 'x' },
])(
  'a value that others change while it is edited in $edit is told, and never replaced unasked',
  async (row) => {
    const written = vi.fn<(typed: string, isOver: boolean) => void>()
    // Asks isTypedOverNewer during the write itself, because the answer is about the write that is
    // running.
    const write = (typed: string) => written(typed, isTypedOverNewer())
    // The text field writes through onCommit and the picker through onCreate, so both get the same
    // function and the row uses whichever fits.
    const edit = row.edit === 'a field' ? 'text' : pickEdit({ label: 'Name', options: [], onCreate: write })
    const rows = (value: string) => (
      <PropertyRows>
        <PropertyRow label="Name" value={value} edit={edit} onCommit={write} />
      </PropertyRows>
    )
    const { rerender } = render(rows('Meters'))
    // In the first round 'x' is typed before the value becomes 'Places', so Enter writes over a
    // newer value. In the second the draft is back at what the editor opened with, so Enter writes
    // nothing although the value has moved to 'Devices'.
    for (const [typed, theirs] of [
      ['x', 'Places'],
      ['x{Backspace}', 'Devices'],
    ] as const) {
      await userEvent.click(press('Name')!)
      await userEvent.keyboard(typed)
      expect(screen.queryByRole('status')).toBeNull()
      rerender(rows(theirs))
      expect(screen.getByRole('status')).toBeTruthy()
      await userEvent.keyboard('{Enter}')
    }
    // A single call for both rounds, marked as written over a newer value.
    expect(written.mock.calls).toEqual([[row.written, true]])
  },
)

// The long editor is the one where Enter alone does not commit, so the commit here comes from the
// press on the other row, which blurs the first editor before it opens its own.
test('pressing another row commits the first and opens the other', async () => {
  const heard = openRows({ edit: 'long' })
  await userEvent.click(press('Name')!)
  await userEvent.keyboard('x')
  await userEvent.click(press('Code')!)
  expect(heard.committed()).toEqual(['Metersx'])
  expect(document.activeElement).toBe(screen.getByRole('textbox', { name: 'Code' }))
})

// Read-only rows have no button, so going there and back mounts a new one. If the row still
// counted as just edited, that button would take the focus from where the person is now.
test('a row that took the focus back once leaves it alone when it can be written again', async () => {
  const rows = (readOnly: boolean) => (
    <>
      <PropertyRows readOnly={readOnly}>
        <PropertyRow label="Name" value="Meters" edit="text" />
      </PropertyRows>
      <button>Elsewhere</button>
    </>
  )
  const { rerender } = render(rows(false))
  await userEvent.click(press('Name')!)
  await userEvent.keyboard('{Enter}')
  await userEvent.click(screen.getByText('Elsewhere'))
  rerender(rows(true))
  rerender(rows(false))
  expect(document.activeElement).toBe(screen.getByText('Elsewhere'))
})

test('a refused value keeps its editor open and says why, until it is given up', async () => {
  const heard = openRows({ check: notEmpty })
  await userEvent.click(press('Name')!)
  const field = screen.getByRole('textbox', { name: 'Name' })
  await userEvent.clear(field)
  // Leaving tries to commit the empty draft; the check refuses it and the editor stays although
  // the focus has gone.
  await userEvent.click(screen.getByText('Elsewhere'))
  const said = screen.getByText('A team needs a name.')
  expect([field.getAttribute('aria-invalid'), field.getAttribute('aria-describedby')]).toEqual([
    'true',
    said.id,
  ])
  // type clicks the field first, which brings the focus back into it before Escape gives the value
  // up.
  await userEvent.type(field, '{Escape}')
  expect(screen.queryByText('A team needs a name.')).toBeNull()
  expect(heard.committed()).toEqual([])
})

test('a value that differs among several records is edited from empty', async () => {
  const reads = '3 different values'
  // openRows still passes 'Meters' as the value; with mixed set the editor ignores it and starts
  // from ''.
  const heard = openRows({ mixed: 3 })
  await userEvent.click(screen.getByText(reads))
  expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe('')
  // The draft equals the empty start, so Enter leaves the differing values as they are.
  await userEvent.keyboard('{Enter}')
  expect(screen.getByText(reads)).toBeTruthy()
  expect(heard.committed()).toEqual([])
})

test('read-only rows offer nothing to press, and none opens by itself', () => {
  // Action, add menu and startOpen would each put something on the page in a writable list;
  // readOnly has to win over all three.
  const action = { label: 'Choose', always: true, onPress: () => {} }
  openRows({ startOpen: true, action }, { readOnly: true, add: { label: 'Add', items: [] } })
  expect(screen.getAllByRole('button').map((button) => button.textContent)).toEqual(['Elsewhere'])
  expect(screen.queryByRole('textbox')).toBeNull()
})

test('an editor of the caller’s making starts open, tells its help and commits what it is given', async () => {
  const onHelp = vi.fn<(help: string | undefined) => void>()
  const heard = openRows(
    {
      startOpen: true,
      help: 'names',
      // Without ties the button would not get the focus, and the Enter below would press nothing.
      edit: ({ commit, ties }) => (
        <button {...ties} onClick={() => commit('Chosen')}>
          Choose
        </button>
      ),
    },
    { onHelp },
  )
  await userEvent.keyboard('{Enter}')
  expect(heard.committed()).toEqual(['Chosen'])
  // The help is told when the editor appears and taken back with undefined when it goes.
  expect(onHelp.mock.calls).toEqual([['names'], [undefined]])
})

test('what an empty value offers goes once there is one', () => {
  const action = { label: 'Choose a logo', onPress: () => {} }
  openRows({ action })
  expect(screen.queryByText('+ Choose a logo')).toBeNull()
  // The first list stays on the page beside this one, so the absence had to be checked before.
  openRows({ action, value: '' })
  expect(screen.getByText('+ Choose a logo')).toBeTruthy()
})
