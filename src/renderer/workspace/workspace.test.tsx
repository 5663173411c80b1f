import { act, render, screen, waitFor, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { PlaceHostContext } from '#renderer/kit/pages/placeHostContext.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { landed, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { commandBus } from '#renderer/shell/commands/useHostCommands.ts'
import type { FrameStore } from '#renderer/shell/frame/frameStore.ts'
import type { WorkspaceFacts } from '#renderer/shell/frame/screenFacts.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import { PartsContext, useParts } from '#renderer/shell/parts/useParts.ts'
import { arriveAt } from '#renderer/shell/places/arriveAt.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { AppAround, type FramedOptions } from '#test/drivers/frameDriver.tsx'

import { element, landscape } from '../../../test/drivers/openBoard.ts'
import { ProjectWorkspace } from './ProjectWorkspace.tsx'

interface Toast {
  readonly words: string
  readonly act: (() => void) | undefined
}

/** The screen of a scope as the app opens it, with what it tells the frame and the person. */
async function openWorkspace(model: Partial<StoredModel>, { readOnly = false, pageUp = false } = {}) {
  const repositories = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const { scopes } = repositories
  const id = await ensureScope(scopes, 'sales', { name: 'Sales' })
  const held = (await scopes.state(id))!
  const content = { model: { ...held.model, ...model }, images: [] }
  landed(await scopes.apply([{ scope: id, steps: [stepOf({ type: 'scope.replace', content })] }]))

  const project = (await readScope(scopes, 'sales'))!
  const options: FramedOptions = {
    readOnly,
    frame: { ...arriveAt({ scope: 'sales' }, project), open: project },
    props: { repositories, writeAfterMs: 1, makeId: (prefix) => `${prefix}-${++made}` },
    parts: {
      ancestry: { ancestorDecisions: [], groupName: 'Acme', groupClient: '', crumbs: [] },
      todayDay: '2030-01-01',
      workingFiles: { interchange: { accepts: '' } } as never,
    },
  }
  let made = 0
  const toasts: Toast[] = []
  const notify: Notify = (words, _tone, offer) =>
    void toasts.push({ words, act: offer && 'onClick' in offer ? offer.onClick : undefined })
  const bus = commandBus()
  const views = document.body.appendChild(document.createElement('div'))
  const host = { page: document.createElement('div'), views, pageUp }
  const drawn: { frame?: FrameStore } = {}

  function Workspace() {
    const parts = useParts()
    const services = { ...parts.services, toasts: { ...parts.services.toasts, notify } }
    Object.assign(drawn, { frame: parts.frame })
    return (
      <PartsContext value={{ ...parts, services }}>
        <PlaceHostContext value={host}>
          <ProjectWorkspace project={project} />
        </PlaceHostContext>
      </PartsContext>
    )
  }
  render(
    <AppAround options={options} heard={{ places: [], commands: [], bus }}>
      <Workspace />
    </AppAround>,
  )
  const frame = drawn.frame!
  const modelNow = () => frame.get().session!.snapshot().model
  return {
    facts: () => frame.get().screen as WorkspaceFacts,
    frame,
    toasts,
    views: within(views),
    command: (type: 'redo' | 'undo') => act(() => bus.send({ type })),
    names: () => modelNow().diagrams.map(({ name }) => name),
    active: () => frame.get().place.id,
    members: (view: string) =>
      modelNow()
        .diagrams.find(({ id }) => id === view)!
        .members.map(({ id }) => id),
    asOf: (view: string) => modelNow().diagrams.find(({ id }) => id === view)?.asOf,
    stored: () => readScope(scopes, 'sales'),
    act: (does: () => void) => act(async () => does()),
  }
}

const buttons = () => screen.getAllByRole('button').map((button) => button.textContent)
const shop = element('shop', 'application')
const board = landscape('now', {
  members: [{ id: 'shop' }],
  geometry: { nodes: [{ id: 'shop', x: 300, y: 200 }] },
})

test.each([
  { who: 'may write', readOnly: false, offers: true },
  { who: 'may only read', readOnly: true, offers: false },
])('whoever $who a scope is offered to change it: $offers', async ({ readOnly, offers }) => {
  const { facts, views } = await openWorkspace({ elements: [shop], diagrams: [board] }, { readOnly })
  expect(['Add', 'Arrange'].map((name) => buttons().includes(name))).toEqual([offers, offers])
  expect(views.queryByRole('button', { name: 'New view' }) !== null).toBe(offers)
  expect(facts().undo !== undefined).toBe(offers)
})

test.each([
  { up: 'a landscape', diagrams: [board], pageUp: false, boardUp: true },
  { up: 'a page over it', diagrams: [board], pageUp: true, boardUp: false },
  { up: 'no view at all', diagrams: [], pageUp: false, boardUp: false },
])('the frame hears whether a board is up: with $up, $boardUp', async ({ diagrams, pageUp, boardUp }) => {
  const { facts } = await openWorkspace({ elements: [shop], diagrams }, { pageUp })
  expect(facts().boardUp).toBe(boardUp)
})

test('a view that is looked at on another day takes no change, until that day is kept as its own', async () => {
  const workspace = await openWorkspace({ elements: [shop], diagrams: [board] })
  await workspace.act(() => workspace.frame.set({ asked: { day: '2031-05-01' } }))
  expect(buttons()).not.toContain('Add')
  expect(workspace.facts().undo).toBeUndefined()
  expect(workspace.frame.get()).toMatchObject({ place: { id: 'now', day: '2031-05-01' } })
  workspace.command('undo')
  expect(workspace.toasts.at(-1)?.words).toBe('There is nothing to undo')

  const { bands } = workspace.facts()
  const band = render(<>{bands?.[0]?.action}</>)
  await userEvent.click(band.getByTestId('looking-keep'))
  expect(workspace.asOf('now')).toBe('2031-05-01')
  expect(workspace.facts().bands).toEqual([])
  await workspace.act(() => workspace.toasts.at(-1)?.act?.())
  expect(workspace.asOf('now')).toBeUndefined()
})

test('a view is made, copied and deleted by its tab, and a deletion is taken back only while it is the last step', async () => {
  const workspace = await openWorkspace({ elements: [shop], diagrams: [board] })
  const { views, names } = workspace
  const choose = async (name: string, item: string) => {
    await userEvent.pointer({ keys: '[MouseRight]', target: views.getByRole('tab', { name }) })
    await userEvent.click(screen.getByRole('menuitem', { name: item }))
  }
  await userEvent.click(views.getByRole('button', { name: 'New view' }))
  await userEvent.keyboard('Later{Enter}')
  expect(names()).toEqual(['now', 'Later'])

  await choose('now', 'Duplicate the view')
  expect(names()).toEqual(['now', 'now (copy)', 'Later'])
  await choose('now (copy)', 'Delete the view…')
  await userEvent.click(screen.getByRole('button', { name: 'Delete' }))
  expect(names()).toEqual(['now', 'Later'])
  const { act: undo } = workspace.toasts.at(-1)!
  await workspace.act(() => undo?.())
  expect(names()).toEqual(['now', 'now (copy)', 'Later'])
  await workspace.act(() => undo?.())
  expect(workspace.toasts.at(-1)?.words).toContain('changed since')
  await waitFor(async () => expect((await workspace.stored())?.model.diagrams).toHaveLength(3))
})

test('the inside of an application shows the day of the board that a person came from', async () => {
  const inside = landscape('inside', {
    kind: 'container',
    applicationElementId: 'shop',
    members: [{ id: 'shop' }],
  })
  const workspace = await openWorkspace({ elements: [shop], diagrams: [board, inside] })
  await workspace.act(() => workspace.frame.set({ asked: { day: '2031-05-01' } }))
  await userEvent.pointer({ keys: '[MouseRight]', target: workspace.views.getByRole('tab') })
  await userEvent.click(screen.getByRole('menuitem', { name: 'Containers of shop' }))
  expect(workspace.frame.get()).toMatchObject({ place: { id: 'inside', day: '2031-05-01' } })
  await userEvent.click(workspace.views.getByRole('button', { name: 'Back to now' }))
  expect(workspace.active()).toBe('now')
})

test('what stands on another board is brought onto this one, and not made twice', async () => {
  const other = landscape('later')
  const workspace = await openWorkspace({ elements: [shop], diagrams: [other, board] })
  await userEvent.click(screen.getByRole('button', { name: 'Add' }))
  await userEvent.click(screen.getByRole('menuitem', { name: 'Application' }))
  await userEvent.keyboard('sho{Enter}')
  await waitFor(() => expect(workspace.members('later')).toEqual(['shop']))
  workspace.command('undo')
  expect(workspace.members('later')).toEqual([])
})

test('a scope without views says what belongs there, and begins with the first', async () => {
  const workspace = await openWorkspace({})
  await userEvent.click(screen.getByRole('button', { name: 'Make a landscape' }))
  await userEvent.keyboard('{Enter}')
  expect(workspace.names()).toEqual(['New landscape'])
})
