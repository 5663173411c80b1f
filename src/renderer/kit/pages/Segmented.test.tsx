/*
 * Checks choosing in Segmented by keyboard and through its menu in a narrow window, and choosing a
 * side in SettleRow. The callbacks are mocks and the values stay fixed, so what is tested is what
 * the components report.
 */
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { Segmented } from './Segmented.tsx'
import { SettleRow } from './SettleRow.tsx'

const OPTIONS = ['write', 'side', 'read'].map((value) => ({ value, label: value }))

// The arrows wrap round: left of the first option lies the last. Enter on the option already
// chosen reports nothing. A value that matches no option still lets Tab reach the first one, so
// the arrow down from there chooses the second, "side".
test.each([
  { value: 'write', keys: '{ArrowLeft}', heard: [['read']], reached: 'read' },
  { value: 'side', keys: '{End}', heard: [['read']], reached: 'read' },
  { value: 'side', keys: '{Enter}', heard: [], reached: 'side' },
  { value: 'gone', keys: '{ArrowDown}', heard: [['side']], reached: 'side' },
])('$keys on the choice “$value” chooses $heard', async ({ value, keys, heard, reached }) => {
  const onChange = vi.fn<(value: string) => void>()
  render(<Segmented label="View" options={OPTIONS} value={value} onChange={onChange} />)
  await userEvent.tab()
  await userEvent.keyboard(keys)
  expect(onChange.mock.calls).toEqual(heard)
  expect(document.activeElement?.textContent).toBe(reached)
})

test('in a narrow window a row without room becomes a menu, until the window is wide again', async () => {
  // Stands in for the media query: a matches flag and the means to send a change event are enough.
  const narrow = Object.assign(new EventTarget(), { matches: true })
  vi.stubGlobal('matchMedia', () => narrow)
  // Every element now claims to be 400 wide inside, so the row seems to lack room.
  vi.spyOn(HTMLElement.prototype, 'scrollWidth', 'get').mockReturnValue(400)
  const onChange = vi.fn<(value: string) => void>()
  render(<Segmented label="View" options={OPTIONS} value="gone" onChange={onChange} />)
  await userEvent.click(screen.getByRole('button', { name: 'View' }))
  await userEvent.click(screen.getByRole('menuitemradio', { name: 'side' }))
  expect(onChange.mock.calls).toEqual([['side']])

  // The flag changes before the event, so a listener that reads it sees the new value.
  narrow.matches = false
  narrow.dispatchEvent(new Event('change'))
  expect(await screen.findByRole('radiogroup')).toBeTruthy()
})

test('a settled field is chosen by its side, and without a choice it only shows', async () => {
  const onChoose = vi.fn<(side: string) => void>()
  const row = { label: 'Owner', first: 'Ada', second: 'Bo', firstName: 'yours', secondName: 'theirs' }
  const { rerender } = render(<SettleRow {...row} chosen="first" onChoose={onChoose} />)
  // The radio's name joins field, side and value, so it is clear even when read alone.
  await userEvent.click(screen.getByRole('radio', { name: 'Owner: theirs: Bo' }))
  expect(onChoose.mock.calls).toEqual([['second']])

  rerender(<SettleRow {...row} chosen="first" />)
  expect(screen.queryByRole('radio')).toBeNull()
  expect(screen.getByRole('group', { name: 'Owner' })).toBeTruthy()
})

test('the same field of two records is settled in each by itself', () => {
  const row = { label: 'Name', first: 'Ada', second: 'Bo', firstName: 'yours', secondName: 'theirs' }
  render([1, 2].map((key) => <SettleRow key={key} {...row} onChoose={vi.fn<() => void>()} />))
  // A browser lets one radio of a name be chosen at a time.
  const names = screen.getAllByRole<HTMLInputElement>('radio').map(({ name }) => name)
  // With equal labels the names must still differ; a shared one would let a choice in one record
  // undo that in the other.
  expect(new Set(names).size).toBe(2)
})
