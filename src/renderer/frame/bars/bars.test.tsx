/*
 * Tests the parts of the bar one by one, each rendered with props made here rather than inside the
 * whole shell. Elements are found by role and English name, so a changed word or role fails a test
 * as a changed behaviour does. `openMenu` serves the menu tests and `CHIP` the chip tests.
 */
import { act, render, screen, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import type { Abilities } from '#renderer/shell/commands/offered.ts'
import type { AppCommand } from '#shared/appCommands/appCommand.ts'

import { BackForward } from './BackForward.tsx'
import { Crumbs } from './Crumbs.tsx'
import { Faces } from './Faces.tsx'
import { OverflowMenu, type OverflowMenuProps } from './OverflowMenu.tsx'
import { type SourceChipProps, SourceChipView } from './SourceChipView.tsx'

/**
 * No scope is open but a folder can be connected, so the menu has its 'Open Folder…' line.
 */
const HOME: Abilities = { scope: false, connect: true, picture: false, example: false }

/**
 * `given` is spread last, so a test may replace any default. The returned mock is the one to check
 * only while `onCommand` is not among them.
 */
async function openMenu(given: Partial<OverflowMenuProps>) {
  const onCommand = vi.fn<(command: AppCommand) => void>()
  render(<OverflowMenu can={HOME} onCommand={onCommand} {...given} />)
  await userEvent.click(screen.getByRole('button', { name: 'Menu' }))
  return onCommand
}

test('the menu of a page begins with what opens something, and sends what is chosen', async () => {
  const onCommand = await openMenu({ folded: [{ label: 'Activity', onSelect: () => {} }] })
  // Reads just the first text of each item's first span, so that other words in the line, such as
  // a shortcut or a reason, stay out of the comparison.
  const names = screen
    .getAllByRole('menuitem')
    .map((item) => item.querySelector('span')?.firstChild?.textContent)
  // The folded entry must come before the menu's own lines. Only four are compared, so lines
  // further down may change freely.
  expect(names.slice(0, 4)).toEqual(['Activity', 'Open Working File…', 'Open Folder…', 'Save'])
  await userEvent.click(screen.getByRole('menuitem', { name: 'Open Folder…' }))
  // Comparing the whole list of calls also proves that the command was sent once and with nothing
  // beside it.
  expect(onCommand.mock.calls).toEqual([[{ type: 'connect' }]])
})

// These are the three values that `visiting` can take, and each must give its own reason beside
// Save.
test.each([
  { visiting: undefined, reason: 'This page saves by itself' },
  { visiting: true as const, reason: 'This is an example: there is nothing of yours to save' },
  { visiting: 'copy' as const, reason: 'This is an example: keep a copy to save what you changed' },
])('saving with no scope of one’s own says “$reason”', async ({ visiting, reason }) => {
  await openMenu({ visiting })
  expect(within(screen.getByRole('menuitem', { name: 'Save' })).getByText(reason)).toBeTruthy()
})

test('the source’s own lines follow it while the menu is open', async () => {
  // Both are reassigned later: `label` is read afresh at each `sourceEntries` call, and `tell`
  // becomes the menu's listener once it subscribes.
  let [label, tell] = ['menu.theme', () => {}]
  await openMenu({
    sourceEntries: () => [{ key: 'own', labelKey: label, onSelect: () => {} }],
    onSourceWork(listener) {
      tell = listener
      return () => {}
    },
  })
  expect(screen.getByRole('menuitem', { name: 'Theme' })).toBeTruthy()
  label = 'menu.website'
  // The new label alone draws nothing; this call tells the menu to ask again. It runs outside
  // `act`, hence the waiting `findByRole` below.
  tell()
  expect(await screen.findByRole('menuitem', { name: 'Website' })).toBeTruthy()
})

/**
 * The barest chip: with no `onClick` and no panel it is a span, and its label falls back to the
 * source's name.
 */
const CHIP: SourceChipProps = {
  source: { provider: 'folder', name: 'architecture', key: '/work' },
  describeKey: undefined,
  labelKey: undefined,
  chip: undefined,
  panel: undefined,
  face: undefined,
}

test('a chip is a button only where it opens something, and a picture where it has a face', () => {
  const chip = () => screen.getByTestId('working-source')
  const { rerender } = render(<SourceChipView {...CHIP} />)
  expect([chip().tagName, chip().textContent]).toEqual(['SPAN', 'architecture'])
  // The face has no text, so the name found below can only come from the `aria-label`.
  rerender(<SourceChipView {...CHIP} face={() => <i />} />)
  expect(screen.getByRole('img', { name: 'architecture' })).toBe(chip())
})

test('the panel of a chip opens again after it was closed', async () => {
  render(<SourceChipView {...CHIP} panel={(close) => <button onClick={close}>Close it</button>} />)
  const openAndClose = async () => {
    await userEvent.click(screen.getByRole('button', { name: 'architecture' }))
    await userEvent.click(await screen.findByRole('button', { name: 'Close it' }))
    expect(screen.queryByText('Close it')).toBeNull()
  }
  // The second round is the point: closing must set the anchor back to null, or the same button
  // could not open the panel anew.
  await openAndClose()
  await openAndClose()
})

test('of a long trail the scopes between fold into a menu', async () => {
  const onGoHome = vi.fn<(path: string) => void>()
  const above = [
    { path: '', name: 'Vennmark' },
    { path: 'a', name: 'Customers' },
    { path: 'a/b', name: 'Metering' },
  ]
  const trail = (crumbs: typeof above) => (
    <Crumbs crumbs={crumbs} current="Readings" currentPath="a/b/c" onGoHome={onGoHome} />
  )
  const { rerender } = render(trail(above.slice(0, 2)))
  expect(screen.queryByTestId('crumbs-folded')).toBeNull()

  rerender(trail(above))
  // The two marks side by side enclose the folding button, which has no text: 'Vennmark', the
  // button, 'Metering', then the current 'Readings'.
  expect(screen.getByTestId('crumbs').textContent).toBe('Vennmark››Metering›Readings')
  await userEvent.click(screen.getByRole('button', { name: 'Scopes between' }))
  await userEvent.click(await screen.findByRole('menuitem', { name: 'Customers' }))
  expect(onGoHome).toHaveBeenCalledWith('a')
})

test('Back and Forward follow the ends of the window’s history', async () => {
  const navigation = Object.assign(new EventTarget(), { canGoBack: true, canGoForward: false })
  vi.stubGlobal('navigation', navigation)
  render(<BackForward />)
  const refused = () =>
    ['Back', 'Forward'].filter(
      (name) => screen.getByRole('button', { name }).getAttribute('aria-disabled') === 'true',
    )
  expect(refused()).toEqual(['Forward'])

  Object.assign(navigation, { canGoBack: false, canGoForward: true })
  // The flags are changed before the event, since it is the event that makes the buttons read
  // them. `act` lets React finish drawing before the check.
  act(() => void navigation.dispatchEvent(new Event('currententrychange')))
  expect(refused()).toEqual(['Back'])
})

test('of many faces the last disc counts the rest', () => {
  render(<Faces names={['Ada B', 'Cy D', 'Eve F', 'Gus H']} label="Also here" />)
  // Four names make two discs of initials, 'AB' and 'CD', and the last disc counts the other two.
  expect(screen.getByRole('img', { name: 'Also here' }).textContent).toBe('ABCD+2')
})
