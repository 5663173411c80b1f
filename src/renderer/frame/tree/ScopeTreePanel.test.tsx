/*
 * Renders the scope tree inside `Framed` and drives it as a person would, with mouse, typing and
 * arrow keys. Each test calls `openTree` first; the moves that the tree asks for then gather in
 * `heard.places`, so a test can check where a click or key led. Rows are read back by their
 * accessible names, which carry the count as well, as in "Sales, 3".
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { Framed, type FramedOptions, type Heard, scopeNamed } from '#test/drivers/frameDriver.tsx'

/**
 * Sales holds one diagram and Customers below it two, so both Sales and the root read 3, their own
 * and those of the branch together. App and Support hold none and show no number.
 */
const SCOPES = [
  scopeNamed('', 'Vennmark Water'),
  scopeNamed('sales', 'Sales', { diagrams: 1 }),
  scopeNamed('sales/crm', 'Customers', { diagrams: 2 }),
  scopeNamed('sales/crm/app', 'App'),
  scopeNamed('support', 'Support'),
]

/**
 * The options are spread after `scopes`, so a test can put its own scopes in place of these.
 * `heard` is made afresh at each call, which keeps the moves of one test out of the next.
 */
function openTree(options: FramedOptions = {}) {
  const heard: Heard = { places: [], commands: [] }
  render(<Framed options={{ scopes: SCOPES, ...options }} heard={heard} />)
  return { heard, user: userEvent.setup() }
}

/**
 * Names come in the order of the document, so comparing them checks the order of the rows too.
 */
const rows = () => screen.getAllByRole('treeitem').map((row) => row.getAttribute('aria-label'))
const row = (name: string) => screen.getByRole('treeitem', { name })

test('arriving at a scope opens the way to it, and what is folded there then stays folded', async () => {
  const { user } = openTree({ frame: { place: { scope: 'sales/crm', page: 'home' } } })
  expect(rows()).toEqual(['Vennmark Water, 3', 'Sales, 3', 'Customers, 2', 'App', 'Support'])
  expect(row('Customers, 2').getAttribute('aria-current')).toBe('page')

  await user.click(screen.getByRole('button', { name: 'Fold Sales' }))
  expect(rows()).toEqual(['Vennmark Water, 3', 'Sales, 3', 'Support'])
})

// The folder "broken" has no summary of its own, yet Shop below it must stay within reach.
test('what stands below a scope that did not read is opened and folded like any other', async () => {
  const root = { ...scopeNamed('', 'Acme'), unreadable: ['broken'] }
  const { user } = openTree({ scopes: [root, scopeNamed('broken/shop', 'Shop')] })
  expect(rows()).toEqual(['Acme', 'broken, not read'])
  await user.click(screen.getByRole('button', { name: 'Unfold broken' }))
  expect(rows()).toEqual(['Acme', 'broken, not read', 'Shop'])
})

test('a find lists what matches with the way to it, and Enter opens the first', async () => {
  const { heard, user } = openTree()
  const find = screen.getByRole('searchbox', { name: 'Find a scope' })
  await user.type(find, 'cus')
  expect(rows()).toEqual(['Sales / Customers, 2'])
  await user.keyboard('{Enter}')
  expect(heard.places).toEqual([{ scope: 'sales/crm', page: 'home' }])

  // The text "cus" is still in the box after Enter, so this makes "cusxx", which matches nothing.
  // With no row to go to, neither Enter nor the arrow may move the focus.
  await user.type(find, 'xx{Enter}{ArrowDown}')
  expect(screen.getByText('Nothing found', { selector: '[role=status]' })).toBeTruthy()
  expect(document.activeElement).toBe(find)
  await user.keyboard('{Escape}')
  expect(rows()).toHaveLength(3)
})

// Both Depot and Desk match "de" and Depot comes first, but only Desk holds a diagram and so
// stands on the tab with work.
test('Enter opens the first that the tab shows, not one that it leaves out', async () => {
  const scopes = [
    scopeNamed('', 'Acme'),
    scopeNamed('depot', 'Depot'),
    scopeNamed('desk', 'Desk', { diagrams: 1 }),
  ]
  const { heard, user } = openTree({ scopes })
  await user.click(screen.getByRole('tab', { name: /^With work/ }))
  await user.type(screen.getByRole('searchbox', { name: 'Find a scope' }), 'de{Enter}')
  expect(heard.places).toEqual([{ scope: 'desk', page: 'home' }])
})

test('the rows are one stop, walked by arrows and by letters', async () => {
  const { heard, user } = openTree()
  const focused = () => document.activeElement?.getAttribute('aria-label')
  row('Vennmark Water, 3').focus()

  // From the root, right steps to its first child. On the folded Sales the first press of right
  // only unfolds it, so the focus stays; the second goes on to Customers, and left returns to
  // Sales.
  const walked: (string | null | undefined)[] = []
  for (const key of [
    '{ArrowRight}',
    '{Home}',
    '{ArrowDown}',
    '{ArrowRight}',
    '{ArrowRight}',
    '{ArrowLeft}',
  ]) {
    await user.keyboard(key)
    walked.push(focused())
  }
  const root = 'Vennmark Water, 3'
  expect(walked).toEqual(['Sales, 3', root, 'Sales, 3', 'Sales, 3', 'Customers, 2', 'Sales, 3'])
  await user.keyboard('{End}')
  expect(focused()).toBe('Support')
  await user.keyboard('v')
  expect(focused()).toBe(root)
  // Just one row may be in the tab order, whichever row was walked to last.
  expect(screen.getAllByRole('treeitem').filter(({ tabIndex }) => tabIndex === 0)).toHaveLength(1)

  await user.keyboard('{End}{Enter}')
  expect(heard.places).toEqual([{ scope: 'support', page: 'home' }])
})

test('letters typed long after one another begin a new search', () => {
  vi.useFakeTimers()
  openTree()
  // Keys are sent with `fireEvent` because user-event waits on timers between its actions, and
  // those stand still while the timers are fake.
  const letter = (key: string) => fireEvent.keyDown(document.activeElement ?? document.body, { key })
  row('Vennmark Water, 3').focus()
  letter('s')
  letter('u')
  expect(document.activeElement).toBe(row('Support'))
  // Typed together, "s" and "u" reach Support, not Sales. After the pause "v" has to count by
  // itself, since "suv" would match no row.
  vi.advanceTimersByTime(700)
  letter('v')
  expect(document.activeElement).toBe(row('Vennmark Water, 3'))
})

test('a row’s menu offers what can be done with its scope', async () => {
  const askDelete = vi.fn<(scope: unknown) => void>()
  const { user } = openTree({ organisation: { askDelete } })
  // Opens the menu of a row, reads its entries and closes it again, so that the next call does not
  // find the entries of two menus.
  const entries = async (name: string) => {
    fireEvent.contextMenu(row(name))
    const found = (await screen.findAllByRole('menuitem')).map(({ textContent }) => textContent)
    await user.keyboard('{Escape}')
    return found
  }
  // The root can be neither moved nor removed, so it has only the first two entries.
  expect(await entries('Vennmark Water, 3')).toEqual(['Open', 'Settings'])
  expect(await entries('Support')).toEqual(['Open', 'Settings', 'Move…', 'Remove scope…'])

  row('Support').focus()
  await user.keyboard('{Shift>}{F10}{/Shift}')
  await user.click(await screen.findByRole('menuitem', { name: 'Remove scope…' }))
  expect(askDelete.mock.calls).toMatchObject([[{ path: 'support' }]])
})

test('where nothing may be changed a row has no menu', () => {
  openTree({ readOnly: true })
  expect(screen.queryByRole('button', { name: 'Menu of Support' })).toBeNull()
})

test('on a page of records the tree counts them, and leads to the page where there are any', async () => {
  const { heard, user } = openTree({
    frame: { place: { scope: '', page: 'roadmap' } },
    models: { support: { transitions: [{ id: 'p', elements: [] }] as never } },
  })
  // Support holds a plan itself and opens on the roadmap; Sales holds none and opens on its home
  // page.
  await user.click(row('Support, 1'))
  await user.click(row('Sales'))
  expect(heard.places).toEqual([
    { scope: 'support', page: 'roadmap' },
    { scope: 'sales', page: 'home' },
  ])
  // The two are Support and the root, which counts because a scope in its branch holds a plan.
  expect(screen.getByRole('tab', { name: 'With plans 2' })).toBeTruthy()
})
