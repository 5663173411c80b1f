/*
 * Checks the `Matrix` grid from outside, by pressing keys and the pointer as a person would and
 * reading what the grid asked of its page. `drawn` sets the grid in a small page that keeps the
 * selection, and returns a list to which the callbacks add lines such as `select swap lead`. The
 * list goes on filling after `drawn` has returned, so a test can compare it after each step.
 */
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useRef, useState } from 'react'
import { expect, test } from 'vitest'

import { Matrix, type MatrixProps } from './Matrix.tsx'
import type { MatrixPick, PressWrites } from './matrixRecords.ts'

const ROWS = [
  { id: 'meters', label: 'Meters' },
  { id: 'swap', label: 'Swap', parent: 'meters' },
]
const COLUMNS = [
  { id: 'lead', label: 'Lead', group: 'office' },
  { id: 'clerk', label: 'Clerk', group: 'office' },
  { id: 'fitter', label: 'Fitter' },
]
const GROUPS = [{ id: 'office', label: 'Office' }]
/**
 * Only Swap × Lead has a value, so its name ends in `accountable` and that of Swap × Clerk in
 * `empty`.
 */
const cellOf: MatrixProps['cellOf'] = (row, column) =>
  row === 'swap' && column === 'lead' ? { show: 'A', meaning: 'accountable' } : undefined
/**
 * Meters × Fitter is no cell to fill: it can have the focus, but is neither selected nor written,
 * and its name says nothing after the column.
 */
const absent = (row: string, column: string) => row === 'meters' && column === 'fitter'

type Given = Partial<MatrixProps> & { picked?: MatrixPick; written?: boolean }

/** The grid in a page that keeps the selection, and notes what it is asked. */
function drawn({ picked, written, ...given }: Given = {}) {
  const asked: string[] = []
  // Joins the name of the callback, the ids of the pick and any further argument: a step back on
  // Swap × Lead becomes `step swap lead -1`. A missing argument joins as nothing, and the trim
  // removes the space it leaves.
  const note = (what: string) => (pick: MatrixPick | string, more?: unknown) =>
    void asked.push(
      [what, ...(typeof pick === 'string' ? [pick] : Object.values(pick)), more].join(' ').trim(),
    )
  const writes: PressWrites = {
    step: note('step'),
    // Meters gets an empty menu, for the case in which Enter on it asks nothing.
    menu: ({ row }) => (row === 'swap' ? [{ label: 'Clear', onSelect: () => asked.push('clear') }] : []),
  }
  function Page() {
    const [selected, select] = useState(picked)
    const bar = useRef<HTMLButtonElement>(null)
    // Hears an Escape only when the grid lets it through. The first one drops the selection and
    // stops there; the second finds none and arrives here.
    return (
      <div onKeyDown={(press) => press.key === 'Escape' && asked.push('escape')}>
        <Matrix
          label="Duties"
          rowHeading="Duty"
          rows={ROWS}
          columns={COLUMNS}
          columnGroups={GROUPS}
          groupBand
          cellOf={cellOf}
          absent={absent}
          selected={selected}
          onSelect={(pick) => {
            note('select')(pick)
            // The pick goes back in through `selected`, so the next press meets a selected cell.
            select(pick)
          }}
          onDeselect={() => {
            asked.push('deselect')
            select(undefined)
          }}
          keys={['r', ' ']}
          onKey={note('key')}
          onOpenRow={note('open')}
          companion={bar}
          pressWrites={written ? writes : undefined}
          {...given}
        />
        <button ref={bar}>R</button>
        <button>Elsewhere</button>
      </div>
    )
  }
  render(<Page />)
  return asked
}
const cell = (name: RegExp | string) => screen.getByRole('gridcell', { name })
const WRITES = { written: true }

// Tab enters at Meters × Lead. From there one step down is Swap × Lead, two to the right the
// absent cell, and one to the left the name of the row, where Enter opens the row instead of
// selecting. With writes, the first Enter on Swap selects and opens the menu, and the second
// chooses `Clear`.
test.each([
  { keys: '{ArrowDown}{Enter}', asks: ['select swap lead'] },
  { keys: '{ArrowDown}R', asks: ['key swap lead r'] },
  { keys: '{ArrowDown}{Control>}r{/Control}', asks: [] },
  { keys: '{ArrowRight}{ArrowRight}{Enter}r', asks: [] },
  { keys: '{ArrowLeft}{ArrowDown}{Enter}', asks: ['open swap'] },
  { keys: '{ArrowDown}{Enter}{Escape}{Escape}', asks: ['select swap lead', 'deselect', 'escape'] },
  { keys: '{Enter}', given: WRITES, asks: [] },
  { keys: '{ArrowDown}{Enter}{Enter}', given: WRITES, asks: ['select swap lead', 'clear'] },
])('“$keys” asks the page for $asks', async ({ keys, given, asks }) => {
  const asked = drawn(given)
  await userEvent.tab()
  await userEvent.keyboard(keys)
  expect(asked).toEqual(asks)
})

test('one press selects, each further one writes the next value, and Shift the one before', async () => {
  const asked = drawn(WRITES)
  // One `user` for the whole test keeps Shift held from the `keyboard` call to the click after it;
  // calls on `userEvent` itself share no such state.
  const user = userEvent.setup()
  await user.click(cell('Swap, Lead: accountable'))
  expect(document.activeElement).toBe(cell('Swap, Lead: accountable'))
  await user.click(cell('Swap, Lead: accountable'))
  await user.keyboard('{Shift>}')
  await user.click(cell('Swap, Lead: accountable'))
  expect(asked.filter((each) => each.startsWith('step'))).toEqual(['step swap lead 1', 'step swap lead -1'])

  await user.click(cell('Meters, Fitter'))
  // The last line is still the step from before, so a press on the absent cell neither selects nor
  // lets go of the selection.
  expect(asked.at(-1)).toBe('step swap lead -1')
  expect(document.activeElement).toBe(cell('Meters, Fitter'))
})

test('a right press opens the menu of its cell, which has the focus again afterwards', async () => {
  const asked = drawn(WRITES)
  await userEvent.pointer({ target: cell('Swap, Clerk: empty'), keys: '[MouseRight]' })
  await userEvent.click(screen.getByRole('menuitem', { name: 'Clear' }))
  expect(asked).toEqual(['select swap clerk', 'clear'])
  expect(document.activeElement).toBe(cell('Swap, Clerk: empty'))
})

test('a group of columns folds by its head or its band, and the focus stays with it', async () => {
  drawn()
  await userEvent.click(screen.getByRole('columnheader', { name: 'Clerk' }))
  expect(screen.queryByRole('columnheader', { name: 'Lead' })).toBeNull()
  // The focus has to land on something that says it is folded, or a person at the keyboard would
  // lose their place.
  expect(document.activeElement?.getAttribute('aria-expanded')).toBe('false')

  await userEvent.click(screen.getByRole('columnheader', { name: 'Office' }))
  expect(screen.getByRole('columnheader', { name: 'Lead' })).toBeTruthy()
})

// By default a press on the name folds the row; with `openFoldable` it opens the row and leaves it
// unfolded.
test.each([
  { on: 'its name', given: {}, asks: [], expanded: 'false' },
  { on: 'its name, which opens it', given: { openFoldable: true }, asks: ['open meters'], expanded: 'true' },
])('a press on a row that folds, on $on', async ({ given, asks, expanded }) => {
  const asked = drawn(given)
  await userEvent.click(screen.getByText('Meters'))
  expect(asked).toEqual(asks)
  expect(screen.getByRole('rowheader', { name: /^Meters/ }).getAttribute('aria-expanded')).toBe(expanded)
})

test('the line says what the pointer is on, else the focus, with how to change it', async () => {
  drawn({ hint: 'Press R.' })
  await userEvent.tab()
  await userEvent.keyboard('{ArrowDown}')
  const line = screen.getByRole('status')
  expect(line.textContent).toBe('Swap × Lead: accountable. Press R.')
  await userEvent.hover(cell('Meters, Fitter'))
  // An absent cell has no value to tell and nothing to change, so only its row is named, without
  // the hint.
  expect(line.textContent).toBe('Meters')
  await userEvent.hover(screen.getByText('Duty'))
  // The heading over the rows has nothing to say, so the line returns to the cell with the focus.
  expect(line.textContent).toBe('Swap × Lead: accountable. Press R.')
})

test('a press elsewhere lets go of the selection, one on what belongs to the grid does not', async () => {
  const asked = drawn({ picked: { row: 'swap', column: 'clerk' } })
  // The tab stop starts at the selected cell, not at the first one.
  expect(cell('Swap, Clerk: empty').tabIndex).toBe(0)
  // This button is the `companion` of the grid, so a press on it counts as inside.
  await userEvent.click(screen.getByRole('button', { name: 'R' }))
  expect(asked).toEqual([])
  await userEvent.click(screen.getByRole('button', { name: 'Elsewhere' }))
  expect(asked).toEqual(['deselect'])
})

test('the tab stop goes along with its cell, or the next key would be lost', async () => {
  const matrix = (columns: MatrixProps['columns']) => (
    <Matrix label="Duties" rowHeading="Duty" rows={ROWS} columns={columns} cellOf={cellOf} />
  )
  const { rerender } = render(matrix(COLUMNS))
  await userEvent.click(cell('Swap, Lead: accountable'))
  // Reversed, Lead moves from the first place to the last and Fitter takes its place. The tab stop
  // has to follow the ids of the cell; one kept by position would now be on Fitter.
  rerender(matrix(COLUMNS.toReversed()))
  expect(cell('Swap, Lead: accountable').tabIndex).toBe(0)
  expect(cell('Swap, Fitter: empty').tabIndex).toBe(-1)
})
