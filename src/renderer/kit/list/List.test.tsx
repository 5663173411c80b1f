/*
 * Checks the list through what a person does and sees: moving by keys, ticking, folding, opening,
 * sorting, and where the focus goes when rows change. Nearly every test draws the same two groups
 * through one helper, whose page stores the ticks and prints them. The tests then compare the
 * focused row, the printed ticks, or the calls that the list made. The keys of a test run in
 * order, and each starts from where the one before left the focus.
 */
import { render, screen, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import { List, type ListProps } from './List.tsx'
import type { ListGroup } from './listRows.ts'

/**
 * The id is also the text, so focus, ticks and calls can be compared by the same names. Each row
 * has a button, for presses that must not open the row.
 */
const group = (id: string, rows: string[]): ListGroup => ({
  id,
  label: id,
  rows: rows.map((text) => ({ id: text, text, end: <button type="button">Join {text}</button> })),
})
const GROUPS = [group('New', ['a:1', 'b', 'c']), group('Old', ['d', 'e'])]

/** A list whose ticks are kept by its page, which also hears the keys that the list leaves alone. */
function drawn(first: Partial<ListProps> & { ticked?: string[] } = {}) {
  const onOpen = vi.fn<(row: string) => void>()
  const heard = vi.fn<(key: string) => void>()
  function Page({ ticked, ...given }: typeof first) {
    // Read from ticked at the first draw only; a redraw keeps the ticks as they are.
    const [checked, tick] = useState<ReadonlySet<string>>(new Set(ticked))
    return (
      <div onKeyDown={(press) => press.defaultPrevented || heard(press.key)}>
        <List
          label="Seen"
          groups={GROUPS}
          onOpen={onOpen}
          {...(ticked && { checked, onCheckedChange: tick })}
          {...given}
        />
        <output>{[...checked].sort().join()}</output>
      </div>
    )
  }
  const { rerender } = render(<Page {...first} />)
  return {
    onOpen,
    heard,
    // The new props lie over the first ones, so a prop given as undefined is taken away again.
    redraw: (given: typeof first) => rerender(<Page {...first} {...given} />),
    // An output element has the role status by itself.
    ticks: () => screen.getByRole('status').textContent,
  }
}
/**
 * getByText compares the own text of an element, so New finds its head although the count stands
 * in a child.
 */
const row = (text: string) => screen.getByText(text).closest<HTMLElement>('[role="row"]')!
/**
 * For a row this is its text, for a head its name with the count, such as “New · 3”.
 */
const focused = () => document.activeElement?.querySelector('b, .kit-list__name')?.textContent

// Tab lands on a:1, the first row, and not on the head above it. Home goes to that head and
// ArrowLeft folds its group, so ArrowDown then passes over the three rows of New to “Old · 2”. At
// either end, further arrows stay where they are.
test.each([
  { keys: 'x', reached: 'a:1' },
  { keys: '{ArrowDown}', reached: 'b' },
  { keys: '{ArrowUp}{ArrowUp}{ArrowUp}', reached: 'New · 3' },
  { keys: '{End}{ArrowDown}', reached: 'e' },
  { keys: '{End}{Home}{ArrowLeft}{ArrowDown}', reached: 'Old · 2' },
  { keys: '{Home}{ArrowLeft}{ArrowRight}{ArrowDown}', reached: 'a:1' },
  { keys: '{Home} {End}{ArrowUp}', reached: 'd' },
  { keys: '{Home}{Enter}{Enter}{ArrowDown}', reached: 'a:1' },
])('one tab and “$keys” reach $reached', async ({ keys, reached }) => {
  drawn()
  await userEvent.tab()
  await userEvent.keyboard(keys)
  expect(focused()).toBe(reached)
  // One row alone is in the tab order, and it is the focused one.
  expect(screen.getAllByRole('row').filter((each) => each.tabIndex === 0)).toEqual([document.activeElement])
})

// A range runs from the row ticked last to the focused one. With a:1 ticked, End and Shift with
// the space bar tick all five rows, and the head of Old between them adds nothing. Once New is
// folded, a:1 no longer starts a range: it keeps its tick, and only e is added. Ctrl+A replaces
// the ticks, so there a:1 loses its own.
test.each([
  { what: 'ticks one row by the space bar', keys: ' ', ticks: 'a:1' },
  { what: 'ticks rows that Shift passes', keys: '{Shift>}{ArrowDown}{ArrowDown}{/Shift}', ticks: 'a:1,b,c' },
  {
    what: 'ticks nothing from a row onto a head',
    keys: '{ArrowUp}{Shift>}{ArrowDown}{ArrowUp}{/Shift}',
    ticks: '',
  },
  { what: 'ticks a range over groups', keys: ' {End}{Shift>} {/Shift}', ticks: 'a:1,b,c,d,e' },
  {
    what: 'never unticks by a range',
    keys: '{Control>}a{/Control}{ArrowDown} {Shift>} {/Shift}',
    ticks: 'a:1,b,c,d,e',
  },
  { what: 'loses a folded anchor', keys: ' {Home}{ArrowLeft}{End}{Shift>} {/Shift}', ticks: 'a:1,e' },
  { what: 'ticks exactly what shows', keys: ' {Home}{ArrowLeft}{Control>}a{/Control}', ticks: 'd,e' },
  { what: 'clears all ticks by Escape', keys: ' {ArrowDown} {Escape}', ticks: '' },
])('$what', async ({ keys, ticks }) => {
  // An empty list of ticks turns ticking on with nothing ticked; leaving it out would draw a list
  // without ticks.
  const list = drawn({ ticked: [] })
  await userEvent.tab()
  await userEvent.keyboard(keys)
  expect(list.ticks()).toBe(ticks)
  expect(list.onOpen).not.toHaveBeenCalled()
})

test('Escape belongs to the list only while something is ticked', async () => {
  const { heard } = drawn({ ticked: ['b'] })
  row('a:1').focus()
  await userEvent.keyboard('{Escape}')
  // The first Escape clears the tick of b and is used up by that; the second finds no ticks and
  // reaches the page.
  expect(heard).not.toHaveBeenCalledWith('Escape')
  await userEvent.keyboard('{Escape}')
  expect(heard).toHaveBeenCalledWith('Escape')
})

test('the tick of a head ticks all rows of its group, folded or not, and says when only some are', async () => {
  const list = drawn({ ticked: ['d'], defaultFolded: ['Old'] })
  const tick = screen.getByRole('checkbox', { name: 'Tick all: Old' })
  // Of Old only d is ticked. The first press completes the group instead of clearing it, and the
  // second takes both ticks away.
  expect(tick.getAttribute('aria-checked')).toBe('mixed')
  await userEvent.click(tick)
  expect(list.ticks()).toBe('d,e')
  await userEvent.click(tick)
  expect(list.ticks()).toBe('')
})

test('a press opens a row, and one on a control in it or on its tick does not', async () => {
  const { onOpen } = drawn({ ticked: [] })
  await userEvent.click(screen.getByRole('button', { name: 'Join b' }))
  await userEvent.click(within(row('b')).getByRole('checkbox'))
  expect(onOpen).not.toHaveBeenCalled()
  await userEvent.click(screen.getByText('a:1'))
  expect(onOpen.mock.calls).toEqual([['a:1']])
})

// With onOpenGroup given, a press on the name opens the group and leaves the fold alone, so each
// of the two callbacks hears one press.
test('a head that opens its group folds by its caret alone', async () => {
  const onOpenGroup = vi.fn<(group: string) => void>()
  const onFold = vi.fn<(group: string, folded: boolean) => void>()
  drawn({ onOpenGroup, onFold })
  await userEvent.click(screen.getByText('New'))
  expect(onFold).not.toHaveBeenCalled()
  await userEvent.click(row('New').querySelector('.kit-list__caret')!)
  expect(onOpenGroup.mock.calls).toEqual([['New']])
  expect(onFold.mock.calls).toEqual([['New', true]])
})

// The row b was the second of its group. Where c has moved up into its place, c takes the focus;
// where nothing stands there any more, the last row does.
test.each([
  { what: 'the row in its place', left: [group('New', ['a:1', 'c']), GROUPS[1]!], reached: 'c' },
  { what: 'the last row', left: [group('New', ['a:1'])], reached: 'a:1' },
])('when the focused row goes, the focus goes to $what', async ({ left, reached }) => {
  const { redraw } = drawn()
  row('b').focus()
  redraw({ groups: left })
  expect(focused()).toBe(reached)
})

test('once nothing is selected, the row that was has the focus again, unless a field has taken it', () => {
  const { redraw } = drawn({ selectedId: 'd' })
  expect(row('d').tabIndex).toBe(0)
  redraw({ selectedId: undefined })
  // Nothing had the focus before this, so the list itself must have moved it to d.
  expect(focused()).toBe('d')

  redraw({ selectedId: 'd' })
  const field = document.body.appendChild(document.createElement('input'))
  // The field lies outside the list. Focus that a person has put elsewhere must not be pulled back
  // when the selection ends.
  field.focus()
  redraw({ selectedId: undefined })
  expect(document.activeElement).toBe(field)
  // It was added to the body by hand, so the clean-up of the drawn page would not take it away.
  field.remove()
})

// A press on the column that is sorted by turns its direction round; a press on another column
// starts ascending.
test.each([
  { held: { column: 'by', descending: false }, asked: { column: 'by', descending: true } },
  { held: { column: 'by', descending: true }, asked: { column: 'by', descending: false } },
  { held: { column: '', descending: false }, asked: { column: 'by', descending: false } },
])('a press on a head under the sort $held asks for $asked', async ({ held, asked }) => {
  const onSort = vi.fn<NonNullable<ListProps['onSort']>>()
  drawn({ columns: [{ id: 'by', label: 'By', sortable: true }], sort: held, onSort })
  await userEvent.click(screen.getByRole('button', { name: /^By/ }))
  expect(onSort.mock.calls).toEqual([[asked]])
})

test('without a row the page’s own words show, and the ticks can still be cleared', () => {
  // A group without rows counts as no rows, so the grid is not drawn. The ticked id belongs to no
  // row and is still counted, which keeps a way to clear it.
  drawn({ groups: [group('New', [])], empty: <p>Nothing seen yet.</p>, ticked: ['gone'] })
  expect(screen.getByText('Nothing seen yet.')).toBeTruthy()
  expect(screen.queryByRole('treegrid')).toBeNull()
  expect(screen.getByText('1 ticked')).toBeTruthy()
})

test('a row says that it is new, and what tells it apart', () => {
  const rows = [{ id: 'a', text: 'Landscape', fact: 'as of 1 Jan 2030', unread: true }]
  drawn({ groups: [{ id: '', label: '', rows }] })
  // getByRole fails on more than one row, so this also shows that the group draws no head. The
  // text runs together because textContent puts no blank between elements.
  expect(screen.getByRole('row').textContent).toBe('New: Landscapeas of 1 Jan 2030')
})
