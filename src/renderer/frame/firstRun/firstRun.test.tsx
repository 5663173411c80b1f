/*
 * Tests the first run at three levels: the decision in `firstRunUp`, the screen that begins an
 * organisation, and the page that asks for a place. The frame driver supplies the parts, with
 * options laid over an empty organisation in the first two. What the screen sends over the bus is
 * collected in `heard`, while acts such as naming and connecting are watched with mocks.
 */
import { fireEvent, render, screen, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { draftHeld } from '#renderer/kit/drafts/heldDrafts.ts'
import type { WayIn } from '#renderer/shell/parts/appProps.ts'
import type { HomeActs } from '#renderer/shell/parts/shellParts.ts'
import {
  AppAround,
  type FramedOptions,
  type Heard,
  openedScope,
  useFrameParts,
} from '#test/drivers/frameDriver.tsx'

import { FirstRun } from './FirstRun.tsx'
import { FirstRunScreen } from './FirstRunScreen.tsx'
import { firstRunUp } from './firstRunUp.ts'

/**
 * The idle `nameOrganisation` matters: without one `firstRunUp` answers "no" before it looks at
 * anything else of the organisation.
 */
const EMPTY: HomeActs = { ready: true, holdsWork: false, nameOrganisation: () => {} }

// The first row is the case that answers "up"; each later row changes one thing about it, so a
// failing row points at one condition.
test.each<{ when: string; options?: FramedOptions; says: string }>([
  { when: 'the organisation is empty', says: 'up' },
  { when: 'it holds work', options: { organisation: { ...EMPTY, holdsWork: true } }, says: 'no' },
  { when: 'it has yet to be read', options: { organisation: { ...EMPTY, ready: false } }, says: 'waiting' },
  { when: 'nothing may be changed', options: { readOnly: true }, says: 'no' },
  {
    when: 'the preferences are open',
    options: { frame: { place: { scope: '', page: 'preferences' } } },
    says: 'no',
  },
  { when: 'a scope is open', options: { frame: { open: openedScope('a') } }, says: 'no' },
  { when: 'steps travel to a server', options: { props: { publishesSteps: true } }, says: 'no' },
])('when $when, the first run answers “$says”', ({ options, says }) => {
  // The parts come from a hook, so a component has to ask for them; its answer is drawn as text to
  // be read back.
  const Answer = () => {
    const { props, parts } = useFrameParts({ organisation: EMPTY, ...options }, { places: [], commands: [] })
    return firstRunUp(props, parts)
  }
  const { container } = render(<Answer />)
  expect(container.textContent).toBe(says)
})

/**
 * A way in that is neither required nor marked for the host menu, until a test says so.
 */
const way = (more: Partial<WayIn>): WayIn => ({
  kind: 'folder',
  labelKey: 'menu.connect',
  onConnect: () => {},
  ...more,
})

function openFirstRun(options: FramedOptions) {
  const heard: Heard = { places: [], commands: [] }
  render(
    <AppAround options={{ organisation: EMPTY, ...options }} heard={heard}>
      <FirstRunScreen />
    </AppAround>,
  )
  return heard
}

test('an organisation begins with a name, said without the blanks around it', async () => {
  const nameOrganisation = vi.fn<(name: string, landed?: object) => void>()
  openFirstRun({
    organisation: { ...EMPTY, nameOrganisation },
    props: { source: { provider: 'memory', name: '', key: '', transient: true } },
  })
  const name = screen.getByRole('textbox', { name: 'Name of the organisation' })
  expect(document.activeElement).toBe(name)

  // Blanks alone are no name: neither Enter nor the button may send them.
  await userEvent.type(name, '  {Enter}')
  await userEvent.click(screen.getByRole('button', { name: 'Start' }))
  expect(nameOrganisation).not.toHaveBeenCalled()
  await userEvent.type(name, 'Vennmark ')
  // A name typed but not yet sent counts as a draft.
  expect(draftHeld()).toBe(true)
  await userEvent.type(name, '{Enter}')
  // One call, with the name trimmed. The severity is a warning because the source above is
  // transient.
  expect(nameOrganisation.mock.calls).toEqual([
    ['Vennmark', { message: 'Vennmark has begun.', severity: 'warning' }],
  ])
})

test('the menu’s chords work here in a browser, but not under a dialog', () => {
  const onConnect = vi.fn<() => void>()
  // The way marked `hostMenu` stands second on purpose: Shift+O must pick it over the first one
  // offered.
  const heard = openFirstRun({
    props: { waysIn: [way({ kind: 'server' }), way({ hostMenu: true, onConnect })] },
  })
  const press = (key: string, shiftKey = false) => fireEvent.keyDown(window, { key, shiftKey, ctrlKey: true })
  press('O', true)
  press('o')
  expect(onConnect).toHaveBeenCalledTimes(1)
  expect(heard.commands).toEqual([{ type: 'open' }])

  // With an alert dialog in the document the same chord must send nothing, so the count stays at
  // one.
  render(<div role="alertdialog" />)
  press('o')
  expect(heard.commands).toHaveLength(1)
})

test('where a place is needed first, it is asked for first, with those opened before', async () => {
  const onReopen = vi.fn<(key: string) => void>()
  const recent = [{ key: '/work', label: 'architecture' }]
  // The required way stands second here too, yet its button must come first.
  const waysIn = [
    way({ kind: 'server' }),
    way({ required: true, firstLabelKey: 'menu.open', recent, onReopen }),
  ]
  render(
    <AppAround options={{ props: { waysIn } }}>
      <FirstRun />
    </AppAround>,
  )
  // Looking within `main` leaves out the buttons of the bar, such as those for the text size.
  const labels = within(screen.getByRole('main'))
    .getAllByRole('button')
    .map(({ textContent }) => textContent)
  expect(labels).toEqual(['Open Working File…', 'Open Folder…', 'architecture'])
  await userEvent.click(screen.getByRole('button', { name: 'architecture' }))
  expect(onReopen).toHaveBeenCalledWith('/work')
})
