import { act, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, onTestFinished, test, vi } from 'vitest'

import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { commandBus } from '#renderer/shell/commands/useHostCommands.ts'
import type { HomeFacts, WorkspaceFacts } from '#renderer/shell/frame/screenFacts.ts'
import { useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import type { OpenSession } from '#renderer/shell/parts/moves.ts'
import type { SessionStep } from '#renderer/shell/sources/scopeSession.ts'
import type { HostCommands } from '#renderer/shell/sources/shell.ts'
import { listeners } from '#shared/listeners.ts'
import {
  Framed,
  type FramedOptions,
  type Heard,
  openedScope,
  scopeNamed,
} from '#test/drivers/frameDriver.tsx'

const HOME: HomeFacts = { kind: 'home', path: '', name: 'Vennmark Water' }
const BOARD: WorkspaceFacts = {
  kind: 'workspace',
  path: 'sales',
  name: 'Sales',
  status: 'clean',
  boardUp: true,
}
const ON_BOARD = { open: openedScope('sales', 'Sales'), place: { scope: 'sales', page: 'board', id: 'b' } }
const YourWork = () => (
  <Panel kind="" name="Your work">
    <input aria-label="Note" />
  </Panel>
)

function openFrame(options: FramedOptions) {
  const bus = commandBus()
  const heard: Heard = { places: [], commands: [], bus }
  render(
    <Framed options={options} heard={heard}>
      <input aria-label="In the view" />
    </Framed>,
  )
  return { heard, bus, user: userEvent.setup() }
}

const press = (key: string, more: object = {}) =>
  fireEvent.keyDown(document.activeElement ?? document.body, { key, ctrlKey: true, ...more })

test('the side panel takes the focus from the bar, lets Escape out of its fields first, and gives it back', async () => {
  const { user } = openFrame({ frame: { screen: HOME }, screens: { YourWork } })
  const word = screen.getByRole('button', { name: 'All saved' })
  await user.click(word)
  expect(document.activeElement).toBe(screen.getByTestId('frame-panel'))

  await user.click(screen.getByLabelText('In the view'))
  await user.keyboard('{Escape}')
  await user.click(screen.getByLabelText('Note'))
  await user.keyboard('{Escape}')
  expect(document.activeElement).toBe(screen.getByTestId('frame-panel'))

  await user.keyboard('{Escape}')
  expect(screen.queryByTestId('frame-panel')).toBeNull()
  expect(document.activeElement).toBe(word)
})

test('a home takes back its own step by key, and typing and boards keep theirs', () => {
  const run = vi.fn<() => void>()
  openFrame({ frame: { screen: { ...HOME, undo: { can: true, run } } } })
  press('z')
  screen.getByLabelText('In the view').focus()
  press('z')
  expect(run).toHaveBeenCalledTimes(1)
})

test('a board answers its own undo, and the frame what the board leaves', () => {
  const run = vi.fn<() => void>()
  const board = (key: KeyboardEvent) => key.target === document.body && key.preventDefault()
  document.addEventListener('keydown', board, true)
  onTestFinished(() => document.removeEventListener('keydown', board, true))
  openFrame({ frame: { ...ON_BOARD, screen: { ...BOARD, undo: { can: true, run } } } })
  press('z')
  expect(run).not.toHaveBeenCalled()
  screen.getByRole('button', { name: 'Undo' }).focus()
  press('z')
  expect(run).toHaveBeenCalledTimes(1)
})

test('on the desktop the menu undoes, and only Ctrl Y is the page’s', () => {
  const [undo, redo] = [vi.fn<() => void>(), vi.fn<() => void>()]
  const steps = { undo: { can: true, run: undo }, redo: { can: true, run: redo } }
  openFrame({
    props: { hostCommands: {} as HostCommands },
    frame: { ...ON_BOARD, screen: { ...BOARD, ...steps } },
  })
  press('z')
  press('y')
  expect([undo, redo].map(({ mock }) => mock.calls.length)).toEqual([0, 1])
})

test('the tree is pinned by key and by press, but not where it shows by itself', async () => {
  const { user } = openFrame({
    frame: { ...ON_BOARD, screen: BOARD },
    scopes: [scopeNamed('sales', 'Sales')],
  })
  expect(screen.queryByRole('tree')).toBeNull()
  press('\\')
  expect(screen.getByRole('tree')).toBeTruthy()
  await user.click(screen.getByRole('button', { name: 'Scope tree' }))
  expect(screen.queryByRole('tree')).toBeNull()
})

test('what a menu or a chord cannot do now is said', async () => {
  const { heard, bus } = openFrame({ frame: { screen: HOME } })
  act(() => bus.send({ type: 'undo' }))
  expect(await screen.findByText('There is nothing to undo')).toBeTruthy()
  press('s')
  expect(await screen.findByText('This page saves by itself')).toBeTruthy()
  expect(heard.commands).toEqual([])
})

test('a part of the source that fails takes nothing else along', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const BarButton = () => {
    throw new Error('broken')
  }
  openFrame({ frame: { screen: HOME }, props: { kind: { barButton: BarButton } } })
  expect(screen.getByLabelText('In the view')).toBeTruthy()
})

test('a drawing that keeps its own work has no undo of the scope, and is what the word speaks of', () => {
  const run = vi.fn<() => void>()
  const facts = { ...BOARD, boardUp: false, undo: { can: true, run } }
  openFrame({ frame: { ...ON_BOARD, screen: facts, work: { state: 'dirty' } } })
  expect(screen.queryByRole('button', { name: 'Undo' })).toBeNull()
  // Nor does the view around the drawing hear the key.
  expect(press('z')).toBe(false)
  expect(run).not.toHaveBeenCalled()
  expect(screen.getByText('Not saved yet')).toBeTruthy()
})

test('the places of row two open where they belong', async () => {
  const { user, heard } = openFrame({ frame: { ...ON_BOARD, screen: BOARD } })
  await user.click(screen.getByRole('button', { name: 'Decisions' }))
  for (const place of ['Operating model', 'People', 'Settings', 'History']) {
    await user.click(screen.getByRole('button', { name: 'More' }))
    await user.click(await screen.findByRole('menuitemcheckbox', { name: place }))
  }
  expect(heard.places).toEqual([
    { scope: 'sales', page: 'decisions' },
    { scope: 'sales', page: 'operating' },
    { scope: '', page: 'people' },
    { scope: 'sales', page: 'settings' },
    { scope: 'sales', page: 'history' },
  ])
})

test('an agent that has ended is told of until the person has seen it or taken it back', async () => {
  const undo = vi.fn<() => void>()
  const history = [{ origin: 'agent', at: 1 }, { origin: 'agent', at: 3 }, { at: 4 }]
  const session = { history: () => history } as unknown as OpenSession
  const Leave = () => {
    const frame = useFrameStore()
    const leave = () => [session, undefined].forEach((now) => frame.set({ session: now }))
    return <button onClick={leave}>Leave the scope</button>
  }
  const driving = { session: { client: 'Scribe', since: new Date(2).toISOString(), calls: 2 } }
  const facts = { ...BOARD, agentRun: () => ({ steps: 2, newest: 2, undo }) }
  const at = (now: object) => (
    <Framed options={{ frame: { ...ON_BOARD, screen: facts }, moves: { driving: now } }}>
      <Leave />
    </Framed>
  )
  const { rerender } = render(at(driving))
  expect(screen.getByText('Scribe is moving the app')).toBeTruthy()

  rerender(at({}))
  expect(screen.getByText('Scribe has finished after 2 steps')).toBeTruthy()
  // What it did in a scope that is left counts, but is not taken back.
  await userEvent.click(screen.getByRole('button', { name: 'Leave the scope' }))
  expect(screen.getByText('Scribe has finished after 3 steps')).toBeTruthy()
  await userEvent.click(screen.getByRole('button', { name: 'Undo the last 2' }))
  expect(undo).toHaveBeenCalled()
  expect(screen.queryByText(/Scribe/)).toBeNull()
})

test('each step of an agent that drives is counted as it is made', () => {
  const changed = listeners()
  let made: readonly SessionStep[] = []
  const facts = {
    ...BOARD,
    activity: { steps: () => made, onChange: changed.add },
    agentRun: () => ({ steps: made.length, newest: made.length }),
  }
  const driving = { session: { client: 'Scribe', since: '', calls: 1 } }
  openFrame({ frame: { ...ON_BOARD, screen: facts }, moves: { driving } })
  const step = {} as SessionStep
  for (const count of ['1 step', '2 steps']) {
    made = [...made, step]
    act(changed.tell)
    expect(screen.getByText(new RegExp(`^${count} so far`))).toBeTruthy()
  }
})

test('an example is kept only once what was written in it last has landed', async () => {
  const onKeep = vi.fn<() => void>()
  const flush = vi.fn<() => Promise<void>>().mockRejectedValueOnce(new Error('no room'))
  const { user } = openFrame({
    frame: { screen: HOME },
    props: { visiting: { name: 'Water', onKeep, onLeave: () => {} } },
    openScope: { flush: () => flush() },
  })
  const keep = screen.getByRole('button', { name: 'Keep this example' })
  await user.click(keep)
  expect(onKeep).not.toHaveBeenCalled()
  flush.mockResolvedValue()
  await user.click(keep)
  await waitFor(() => expect(onKeep).toHaveBeenCalledTimes(1))
})

test.each([
  { part: 'Agents', place: { scope: '', page: 'agents' } },
  { part: 'Panel', place: { scope: '', page: 'home', panel: 'source' } },
] as const)('where $part of a source fails, the person is told and can report it', ({ part, place }) => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const Faulty = () => {
    throw new Error('no such row')
  }
  openFrame({ frame: { screen: HOME, place }, props: { kind: { frame: { [part]: Faulty } } } })
  expect(screen.getByRole('alert').textContent).toContain('no such row')
})
