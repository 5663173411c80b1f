/*
 * Drives menus as a user would, by pointer and keys, and reads the outcome from roles, names and
 * the focused element. Most tests open a MenuButton through openMenu and then use row and menus to
 * find rows and list what is open. Those about a context menu render Menu directly, with an owner
 * that holds its open state or its point.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import type { Point } from '#renderer/geometry/rectangles.ts'

import { Menu } from './Menu.tsx'
import { MenuButton } from './MenuButton.tsx'
import type { MenuEntry } from './menuEntries.ts'
import { MoreMenu } from './MoreMenu.tsx'
import { closeMenus } from './openMenus.ts'

/**
 * Opens a menu inside a div that listens for clicks, keys and pointer presses. React events bubble
 * along the component tree even out of a portal, so the returned mock tells whether a menu lets
 * them through.
 */
async function openMenu(items: readonly MenuEntry[]) {
  const beneath = vi.fn<() => void>()
  render(
    <div onClick={beneath} onKeyDown={beneath} onPointerDown={beneath}>
      <MenuButton label="View" items={items} />
    </div>,
  )
  await userEvent.click(screen.getByRole('button', { name: 'View' }))
  // The click that opened the menu bubbled to the div as well and must not count.
  beneath.mockClear()
  return beneath
}
/**
 * The name must match in full. Details and reasons are aria-hidden and so stay out of it; a row
 * with a checked state has another role and is not found here.
 */
const row = (name: string) => screen.getByRole('menuitem', { name })
/**
 * Lists the names of the open menus in document order. A submenu is placed inside the paper of the
 * menu around it, so the outer ones come first.
 */
const menus = () => screen.queryAllByRole('menu').map((menu) => menu.getAttribute('aria-label'))

test('an act closes the menu and runs once, however fast it is pressed, and the screen beneath hears nothing', async () => {
  const rename = vi.fn<() => void>()
  const beneath = await openMenu([{ label: 'Rename', onSelect: rename }])
  // The two clicks count 1 and 2 in their detail, and a row turns away any count above 1.
  await userEvent.dblClick(row('Rename'))
  expect(rename).toHaveBeenCalledTimes(1)
  expect(menus()).toEqual([])
  expect(beneath).not.toHaveBeenCalled()
})

test('a refused act keeps the focus and says why, and pressing it does nothing', async () => {
  const paste = vi.fn<() => void>()
  await openMenu([
    { label: 'Copy', onSelect: () => {} },
    { label: 'Paste', refused: 'Nothing was copied.', onSelect: paste },
  ])
  // The arrow can reach Paste because a refused row is only aria-disabled and stays focusable.
  // Enter tries it by key, the click after it by pointer.
  await userEvent.keyboard('{ArrowDown}{Enter}')
  await userEvent.click(row('Paste'))
  expect(document.activeElement).toBe(row('Paste'))
  // Paste has no detail and no shortcut, so aria-describedby holds one id and can be looked up
  // whole.
  expect(document.getElementById(row('Paste').getAttribute('aria-describedby')!)?.textContent).toBe(
    'Nothing was copied.',
  )
  expect(paste).not.toHaveBeenCalled()
})

/**
 * PNG and Link share one mock. Share has entries of its own but is refused, so it never opens.
 */
const submenus = (png = vi.fn<() => void>()): readonly MenuEntry[] => [
  { label: 'Export', items: [{ label: 'Picture', items: [{ label: 'PNG', onSelect: png }] }] },
  { label: 'Share', refused: 'Nobody is here.', items: [{ label: 'Link', onSelect: png }] },
]

test('submenus open and close by arrows, and choosing in the innermost closes all of them', async () => {
  const png = vi.fn<() => void>()
  await openMenu(submenus(png))
  // Opened by keys, a submenu focuses its first row, so the second arrow already acts on Picture.
  await userEvent.keyboard('{ArrowRight}{ArrowRight}')
  expect(menus()).toEqual(['View', 'Export', 'Picture'])
  expect(document.activeElement).toBe(row('PNG'))
  await userEvent.keyboard('{ArrowLeft}')
  expect(document.activeElement).toBe(row('Picture'))
  // Closes the Export submenu and puts the focus back on the Export row, from where the next keys
  // open both levels again.
  await userEvent.keyboard('{Escape}')
  expect(menus()).toEqual(['View'])
  await userEvent.keyboard('{ArrowRight}{ArrowRight}{Enter}')
  expect(png).toHaveBeenCalledTimes(1)
  expect(menus()).toEqual([])
  expect(document.activeElement).toBe(screen.getByRole('button', { name: 'View' }))
})

test('the pointer opens a submenu by passing over its row, and closes it by passing over another', async () => {
  await openMenu(submenus())
  await userEvent.hover(row('Export'))
  await userEvent.hover(row('Picture'))
  expect(menus()).toEqual(['View', 'Export', 'Picture'])
  // Reaching Share closes whatever another row had open. Picture's submenu lives inside Export's
  // and goes with it.
  await userEvent.hover(row('Share'))
  expect(menus()).toEqual(['View'])
})

// Submenus opened by the pointer leave the focus in the menu around them, so Escape is not pressed
// inside them. Each press has to go to the innermost one still there, and to the menu itself when
// none is left.
test('Escape closes one menu at a time, also where the pointer opened them', async () => {
  await openMenu(submenus())
  await userEvent.hover(row('Export'))
  await userEvent.hover(row('Picture'))
  await userEvent.keyboard('{Escape}')
  expect(menus()).toEqual(['View', 'Export'])
  await userEvent.keyboard('{Escape}')
  expect(menus()).toEqual(['View'])
  await userEvent.keyboard('{Escape}')
  expect(menus()).toEqual([])
})

test('a context menu leaves its rows without focus where a pointer asked for it, and what was chosen keeps the focus', async () => {
  const field = document.body.appendChild(document.createElement('input'))
  // The field takes the focus just after onSelect has returned, as an input that appears on
  // choosing would.
  const items = [{ label: 'Rename', onSelect: () => queueMicrotask(() => field.focus()) }]
  function Card() {
    const [open, setOpen] = useState(true)
    return (
      <Menu
        open={open}
        at={{ x: 10, y: 20 }}
        byPointer
        label="Card"
        items={items}
        onClose={() => setOpen(false)}
      />
    )
  }
  render(<Card />)
  // Focus on the list itself, not on a row, still lets the arrow keys work: the first ArrowDown
  // goes to the first row.
  expect(document.activeElement).toBe(screen.getByRole('menu', { name: 'Card' }))
  await userEvent.keyboard('{ArrowDown}{Enter}')
  expect(document.activeElement).toBe(field)
  // It was added to the body by hand, so unmounting Card would not remove it.
  field.remove()
})

// Board drops the Menu as soon as onClose runs, so nothing of the menu is left on the screen when
// the second press comes.
test('the second press on a menu that is gone reaches nothing, also where its owner took it away', async () => {
  const beneath = vi.fn<() => void>()
  function Board() {
    const [at, setAt] = useState<Point | undefined>({ x: 10, y: 20 })
    const items = [{ label: 'Select all', onSelect: () => {} }]
    return (
      <main onClick={beneath}>
        {at && <Menu open at={at} label="Board" items={items} onClose={() => setAt(undefined)} />}
      </main>
    )
  }
  render(<Board />)
  fireEvent.click(row('Select all'), { detail: 1, clientX: 15, clientY: 25 })
  expect(menus()).toEqual([])
  // It has the same point as the first press, 15 and 25, but goes to main, which now lies there.
  const again = new MouseEvent('click', { clientX: 15, clientY: 25, bubbles: true })
  // Events made by script are not trusted, so the mark is set by hand to let this one pass for a
  // real press.
  fireEvent(screen.getByRole('main'), Object.assign(again, { isTrusted: true }))
  expect(beneath).not.toHaveBeenCalled()
})

// Only an undefined checked makes a plain item. False is still a state and is announced, and radio
// merely picks which of the two roles goes with it.
test.each([
  { given: {}, role: 'menuitem', checked: null },
  { given: { checked: true }, role: 'menuitemcheckbox', checked: 'true' },
  { given: { checked: false, radio: true }, role: 'menuitemradio', checked: 'false' },
])('an act with $given is announced as $role', async ({ given, role, checked }) => {
  await openMenu([{ label: 'Name', onSelect: () => {}, ...given }])
  expect(screen.getByRole(role, { name: 'Name' }).getAttribute('aria-checked')).toBe(checked)
})

// The row is found as a menu item in both cases; a refused address costs it only the link.
test.each([
  { href: 'https://example.org/', link: 'https://example.org/' },
  { href: 'javascript:alert(1)', link: null },
])('an act with the address $href links to $link', async ({ href, link }) => {
  await openMenu([{ label: 'Manual', href, onSelect: () => {} }])
  expect(row('Manual').getAttribute('href')).toBe(link)
})

// Accept itself is refused, yet its conditions can be pressed: a condition with onSelect goes
// through choose, which closes the menu before it acts.
test('a condition that leads somewhere runs; one that leads nowhere keeps the menu open', async () => {
  const sign = vi.fn<() => void>()
  await openMenu([
    {
      label: 'Accept',
      refused: 'Not yet.',
      onSelect: () => {},
      holds: [
        { label: 'Has options', ok: true },
        { label: 'Is signed', ok: false, onSelect: sign },
      ],
    },
  ])
  // The mark in front is part of the row's name, so the words alone would not match in row.
  await userEvent.click(screen.getByText('Has options'))
  expect(menus()).toEqual(['View'])
  await userEvent.click(screen.getByText('Is signed'))
  expect(sign).toHaveBeenCalledTimes(1)
  expect(menus()).toEqual([])
})

test('a right press keeps the browser out of a menu, and beside it closes it', async () => {
  await openMenu([{ label: 'Rename', onSelect: () => {} }])
  // fireEvent answers false when a handler has prevented the default, here the browser's own menu.
  expect(fireEvent.contextMenu(row('Rename'))).toBe(false)
  expect(menus()).toEqual(['View'])
  fireEvent.contextMenu(document.querySelector('.MuiBackdrop-root')!)
  expect(screen.getByRole('button', { name: 'View' }).getAttribute('aria-expanded')).toBe('false')
})

test('every open menu closes at once when a command needs the screen', () => {
  const items = [{ label: 'Rename', onSelect: () => {} }]
  render(<MenuButton label="View" items={items} />)
  render(<MoreMenu items={items} />)
  const buttons = screen.getAllByRole('button')
  // fireEvent reaches the second button directly, although the first menu is already open over the
  // page.
  for (const button of buttons) fireEvent.click(button)
  expect(buttons.map((button) => button.getAttribute('aria-expanded'))).toEqual(['true', 'true'])
  // closeMenus is called outside any React event, so act makes the state changes land before the
  // buttons are read.
  act(closeMenus)
  expect(buttons.map((button) => button.getAttribute('aria-expanded'))).toEqual(['false', 'false'])
})
