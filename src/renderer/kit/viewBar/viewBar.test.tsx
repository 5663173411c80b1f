/*
 * Renders three controls of the view bar with small made-up data and checks what they show and
 * what they hand back. The colour menu is read only by the words on its button, the day control is
 * worked through its menu and its typed field, and the panel is drawn again with other `busy`
 * values to see its dialog go and its button change.
 */
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { ColourMenu } from './ColourMenu.tsx'
import { DayControl } from './DayControl.tsx'
import { ViewBarPanel } from './ViewBarPanel.tsx'

const questions = [
  { id: 'owner', label: 'Owner', group: 'Record' },
  { id: 'vendor', label: 'Vendor', group: 'Record' },
]
const more = { label: 'One platform', questions: [{ id: 'one:db', label: 'Database' }] }
/**
 * Throws unless exactly one button is there, so it serves only while no menu or dialog adds more.
 */
const button = () => screen.getByRole('button').textContent

// 'one:db' is found in `more` and not in `questions`. 'one:gone' is in neither, so the menu reads
// as if nothing were chosen, unless `upLabel` lends it a name.
test.each([
  { value: undefined, says: 'Colour by' },
  { value: 'vendor', says: 'Colour: Vendor' },
  { value: 'one:db', says: 'Colour: Database' },
  { value: 'one:gone', says: 'Colour by' },
  { value: 'one:gone', upLabel: 'Gone', says: 'Colour: Gone' },
])('coloured by $value ($upLabel) the menu reads $says', ({ value, upLabel, says }) => {
  render(<ColourMenu questions={questions} more={more} value={value} upLabel={upLabel} onChange={() => {}} />)
  expect(button()).toBe(says)
})

test('a day is taken from those that are listed, or typed', async () => {
  const onChange = vi.fn<(day?: string) => void>()
  const days = [
    { day: '1999-05-01', label: 'CRM retired' },
    { day: '2999-05-01', label: 'Start of plan' },
  ]
  render(<DayControl day="1999-05-01" groups={[{ heading: 'Here', days }]} onChange={onChange} />)
  expect(button()).toBe('On 1 May 1999')
  // The mock never feeds a new day back, so the button goes on reading "On 1 May 1999" and /^On/
  // finds it before each choice.
  const choose = async (name: RegExp | string) => {
    await userEvent.click(screen.getByRole('button', { name: /^On/ }))
    await userEvent.click(screen.getByRole('menuitemcheckbox', { name }))
  }
  await choose(/1 May 2999/)
  await choose('Today')
  await userEvent.click(screen.getByRole('button', { name: /^On/ }))
  await userEvent.click(screen.getByRole('menuitem', { name: 'Another day…' }))
  const field = screen.getByLabelText('Day')
  await userEvent.clear(field)
  expect(screen.getByRole<HTMLButtonElement>('button', { name: 'Show this day' }).disabled).toBe(true)
  // Typed day first: 02/03/2031 is the second of March and comes out as 2031-03-02.
  await userEvent.type(field, '02/03/2031{Enter}')
  // "Today" comes as a call without a day, hence the empty list in the middle.
  expect(onChange.mock.calls).toEqual([['2999-05-01'], [], ['2031-03-02']])
})

test('a panel gives way to what is under way, which a press may stop', async () => {
  const onPress = vi.fn<() => void>()
  const draw = (busy?: { label: string; onPress?: () => void }) => (
    <ViewBarPanel label="Arrange" busy={busy}>
      {() => 'Tidy'}
    </ViewBarPanel>
  )
  const { rerender } = render(draw())
  await userEvent.click(screen.getByRole('button'))
  expect(screen.getByRole('dialog').textContent).toBe('Tidy')
  rerender(draw({ label: 'Cancel', onPress }))
  expect(screen.queryByRole('dialog')).toBeNull()
  await userEvent.click(screen.getByRole('button', { name: 'Cancel' }))
  expect(onPress).toHaveBeenCalledTimes(1)
  rerender(draw({ label: 'Working' }))
  const working = screen.getByRole('button', { name: 'Working' })
  // Marked by `aria-disabled` and not by `disabled`, which would not let the button be focused.
  // The focus that the press on Cancel left there has to outlast the change to "Working".
  expect(working.getAttribute('aria-disabled')).toBe('true')
  expect(document.activeElement).toBe(working)
})
