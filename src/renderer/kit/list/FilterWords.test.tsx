/*
 * Checks the filter bar as a person uses it: the words of the chosen values, the focus after one
 * is removed, the panel with its fields, and which buttons a set of props brings. The bar keeps no
 * choice itself, so most steps go through a small page that stores each report and draws again.
 * The last test draws the bar inside a list page.
 */
import { render, screen, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import type { Filters } from './filterChoices.ts'
import { FilterWords, type FilterWordsProps } from './FilterWords.tsx'
import { ListPage } from './ListPage.tsx'

/**
 * Only Ada has a word of its own, so the other values show by their label. Only Owner can be
 * narrowed.
 */
const FIELDS = [
  {
    id: 'owner',
    label: 'Owner',
    narrow: true,
    options: [
      { value: 'ada', label: 'Ada', word: 'of Ada', group: 'Team' },
      { value: 'bo', label: 'Bo', group: 'Team' },
      { value: 'cy', label: 'Cy', group: 'Guests' },
    ],
  },
  { id: 'stage', label: 'Stage', options: [{ value: 'new', label: 'New' }] },
]

/**
 * Page has to store the filters, or a press would change nothing on the screen. The props in given
 * come last and can replace the ones set here.
 */
function drawn(first: Filters, given: FilterWordsProps = {}) {
  const heard = vi.fn<(filters: Filters) => void>()
  function Page() {
    const [filters, filter] = useState(first)
    return (
      <FilterWords
        fields={FIELDS}
        filters={filters}
        onFilters={(next) => {
          heard(next)
          filter(next)
        }}
        {...given}
      />
    )
  }
  render(<Page />)
  return heard
}
const face = () => screen.getByRole('button', { name: /^Filter/ }).textContent
/**
 * A word is read from the element around its remove button. Clear has another name and is not
 * counted.
 */
const words = () =>
  screen.queryAllByRole('button', { name: /^Remove/ }).map((button) => button.parentElement?.textContent)

test('each chosen value is a word that can be taken away, and counts in the face', async () => {
  const onRemove = vi.fn<() => void>()
  const heard = drawn(
    { owner: ['cy', 'ada', 'gone'], unknown: ['x'] },
    { words: [{ id: 'scope', word: 'in Metering', label: 'Scope', onRemove }] },
  )
  // The words keep the order in which the values were chosen, not that of the options. The value
  // gone has no option and shows as it is, while x belongs to no known field and makes no word.
  // Three values and one given word make 4.
  expect(words()).toEqual(['Cy', 'of Ada', 'gone', 'in Metering'])
  expect(face()).toBe('Filter · 4')

  await userEvent.click(screen.getByRole('button', { name: 'Remove the filter Owner: gone' }))
  // Taking away one word leaves the filter of the unknown field alone; Clear, further down, drops
  // that one too.
  expect(heard).toHaveBeenLastCalledWith({ owner: ['cy', 'ada'], unknown: ['x'] })
  await userEvent.click(screen.getByRole('button', { name: 'Remove the filter Scope: in Metering' }))
  expect(onRemove).toHaveBeenCalledTimes(1)
  await userEvent.click(screen.getByRole('button', { name: 'Clear' }))
  expect(heard).toHaveBeenLastCalledWith({})
})

test('the focus goes on from a word that is taken away, and back to the filters from the last one', async () => {
  drawn({ owner: ['ada', 'bo'] })
  screen.getByRole('button', { name: 'Remove the filter Owner: of Ada' }).focus()
  await userEvent.keyboard('{Enter}')
  expect(document.activeElement).toBe(screen.getByRole('button', { name: 'Remove the filter Owner: Bo' }))
  await userEvent.keyboard('{Enter}')
  // No word is left now, so the row of words with its Clear button goes as well, and the focus
  // returns to the first button of the bar.
  expect(document.activeElement).toBe(screen.getByRole('button', { name: 'Filter' }))
})

test('a field without a ticked value leaves the filters, and comes back last', async () => {
  const heard = drawn({ owner: ['ada'], stage: ['new'] })
  await userEvent.click(screen.getByRole('button', { name: /^Filter/ }))
  const ada = screen.getByRole('checkbox', { name: 'Ada' })
  await userEvent.click(ada)
  await userEvent.click(ada)
  // Unticking Ada takes the key owner away instead of leaving an empty list. Ticking it again adds
  // the key behind stage, which the order of Object.keys shows.
  expect(heard.mock.calls.map(([filters]) => Object.keys(filters))).toEqual([['stage'], ['stage', 'owner']])
})

test('the first field of an open panel has the focus, and narrows its options under their headings', async () => {
  drawn({})
  expect(face()).toBe('Filter')
  await userEvent.click(screen.getByRole('button', { name: /^Filter/ }))
  // Typed without a click into the field, so it only arrives there if opening the panel moved the
  // focus. The blanks and the capital must not count.
  await userEvent.keyboard(' B ')
  const owner = within(screen.getByRole('group', { name: 'Owner' }))
  expect(owner.getAllByRole('checkbox').map((tick) => tick.parentElement?.textContent)).toEqual(['Bo'])
  // Ada, the first of Team, is narrowed away, and the heading still stands over Bo.
  expect(owner.getAllByRole('heading').map((heading) => heading.textContent)).toEqual(['Team'])
})

// A reset alone brings no button, since it is offered only inside the View panel. A group that is
// not among the given ones reads as None.
test.each([
  { given: {}, buttons: [] },
  { given: { onReset: () => {} }, buttons: [] },
  { given: { filterExtra: <p>More</p> }, buttons: ['Filter'] },
  {
    given: { groups: [{ id: 's', label: 'Stage' }], group: 'gone', onGroup: () => {} },
    buttons: ['Group: None'],
  },
  { given: { onDensity: () => {} }, buttons: ['View'] },
])('a bar with $given offers $buttons', ({ given, buttons }) => {
  render(<FilterWords {...given} />)
  expect(screen.queryAllByRole('button').map((button) => button.textContent)).toEqual(buttons)
})

test.each([
  { shown: { count: 3, total: 9 }, says: 'Showing 3 of 9' },
  { shown: { count: 9, total: 9 }, says: 'Nine in all' },
])('a list page with $shown says “$says”, and offers the person’s density', async ({ shown, says }) => {
  render(
    <ListPage
      title="Seen"
      filter={{ shown }}
      counted="Nine in all"
      create={{ label: 'New', onPress: () => {} }}
    />,
  )
  expect(screen.getByText(says)).toBeTruthy()
  expect(screen.getByRole('button', { name: 'New' })).toBeTruthy()

  await userEvent.click(screen.getByRole('button', { name: 'View' }))
  await userEvent.click(screen.getByRole('radio', { name: 'Compact' }))
  // The bar does not keep the density and none is given here, so the radio only stays checked if
  // the page around the bar holds the choice.
  expect(screen.getByRole<HTMLInputElement>('radio', { name: 'Compact' }).checked).toBe(true)
})
