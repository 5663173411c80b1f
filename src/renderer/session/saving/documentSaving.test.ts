import { beforeEach, expect, test, vi } from 'vitest'

import type { Command } from '#renderer/model/commands/command.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { Step } from '#renderer/model/scopes/scopeSteps.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { liveSession } from '../modelSession/liveSession.ts'
import type { ModelSession } from '../modelSession/modelSession.ts'
import { documentSaving } from './documentSaving.ts'

const stored: ScopeSnapshot = {
  id: 's',
  path: 'sales',
  revision: '1',
  model: { name: 'Sales', elements: [], relations: [], diagrams: [] },
  activeDiagramId: '',
  logoLibrary: [],
  images: [],
}

/** A session that is changed by hand, over a store that only says whether it takes a write. */
function opened({ publishes = false } = {}) {
  const session = liveSession(stored, !publishes, () => ({
    notify: () => {},
    s: (key) => key,
    takenInTree: () => [],
  })) as unknown as ModelSession
  const write = vi.fn<(steps: readonly Step[], expects?: string) => Promise<string>>(async () => '2')
  const read = vi.fn(async () => stored)
  const writer = {
    scope: { id: 's', path: 'sales' },
    write,
    read,
    put: vi.fn(),
    handOver: vi.fn(),
    watchHandedLanded: vi.fn(),
  }
  const onResult = vi.fn()
  const saving = documentSaving({
    session,
    writer,
    publishes,
    writeAfterMs: 250,
    tells: () => ({ onResult }),
  })
  const statuses: string[] = []
  saving.subscribe(() => statuses.push(saving.state().status))
  let made = 0
  const edit = (more: object = {}) => {
    made += 1
    const element = { id: `e${made}`, kind: 'application', name: 'e', lifecycle: 'live' }
    session.dispatch({ type: 'element.create', element, ...more } as Command)
    saving.changed()
  }
  return { session, saving, write, read, onResult, statuses, edit }
}

beforeEach(() => void vi.useFakeTimers())

test('edits in a row are written once, when nothing was changed for the quiet time', async () => {
  const { write, edit, onResult } = opened()
  edit()
  await vi.advanceTimersByTimeAsync(100)
  edit()
  await vi.advanceTimersByTimeAsync(249)
  expect(write).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(write.mock.calls).toEqual([[[expect.anything(), expect.anything()], '1']])
  edit()
  await vi.advanceTimersByTimeAsync(250)
  expect(write.mock.calls[1]).toEqual([[expect.anything()], '2'])
  expect(onResult.mock.calls).toEqual([[true], [true]])
})

test('a write that failed is tried again with the next edit or a change of focus, not by itself', async () => {
  const { saving, write, edit } = opened()
  write.mockRejectedValueOnce(new ShellError('shell.storageFull'))
  edit()
  await vi.advanceTimersByTimeAsync(10_000)
  expect([write.mock.calls.length, saving.state().lastError]).toEqual([1, 'shell.storageFull'])
  await saving.forceSave()
  expect(write.mock.calls[1]).toEqual(write.mock.calls[0])

  edit()
  const close = saving.open()
  close()
  await vi.advanceTimersByTimeAsync(0)
  expect(write).toHaveBeenCalledTimes(3)
})

test('a stored scope that cannot be read is not taken, and the person hears why', async () => {
  const { session, saving, read, edit, onResult } = opened()
  edit()
  const cause = new Error('away')
  read.mockRejectedValueOnce(cause)
  expect(await saving.takeTheirs()).toBe(false)
  expect([session.current().elements.length, onResult.mock.calls]).toEqual([1, [[false, cause]]])
})

test('what the first write landed over and could not read is shown by the next one, with a number of its own', async () => {
  const { session, saving, write, read } = opened()
  const decision = (id: string) => ({
    id,
    number: 1,
    title: id,
    status: 'reviewing',
    date: '2026-01-01',
    body: '',
    signers: [],
  })
  const decisions = [decision('theirs'), decision('mine')] as never
  write.mockRejectedValueOnce(new ShellError('shell.scopeMoved'))
  read.mockRejectedValueOnce(new ShellError('shell.folderUnavailable'))
  read.mockResolvedValue({ ...stored, revision: '2', model: { ...stored.model, decisions } })
  session.dispatch({ type: 'decision.add', decision: decision('mine') })
  saving.changed()
  await vi.advanceTimersByTimeAsync(250)
  expect(saving.state().status).toBe('dirty')
  await saving.forceSave()
  expect(session.current().decisions?.map(({ id, number }) => [id, number])).toEqual([
    ['theirs', 1],
    ['mine', 2],
  ])
})

test('a change that met the move of its scope lands there, and nobody has to choose', async () => {
  const { session, saving, write, read, edit } = opened()
  edit()
  await vi.advanceTimersByTimeAsync(250)
  write.mockRejectedValueOnce(new ShellError('shell.scopeMoved'))
  edit()
  await vi.advanceTimersByTimeAsync(250)
  expect(saving.state().status).toBe('conflict')

  const { elements } = session.current()
  const model = { ...stored.model, elements: elements.slice(0, 1) }
  read.mockResolvedValue({ ...stored, path: 'shops/sales', revision: '7', model })
  saving.moved()
  await vi.advanceTimersByTimeAsync(250)
  expect(write.mock.lastCall).toEqual([[expect.anything()], '7'])
  expect([saving.state().status, session.current().elements]).toEqual(['clean', elements])
})

test('a page that is left during a write does not write the same again', async () => {
  const { saving, write, edit } = opened()
  let end = () => {}
  write.mockReturnValueOnce(new Promise((settle) => (end = () => settle('2'))))
  edit()
  await vi.advanceTimersByTimeAsync(250)
  expect(saving.leaving()).toBe(true)
  await vi.advanceTimersByTimeAsync(0)
  end()
  await vi.advanceTimersByTimeAsync(0)
  expect(write).toHaveBeenCalledOnce()
  expect(saving.leaving()).toBe(false)
})

test('new logos are one step until they are written, and another when they come back later', async () => {
  const { session, saving, write } = opened()
  const stepWith = async (key: string) => {
    session.setLogoLibrary([{ key, label: key, url: 'data:,' }])
    saving.changed()
    await saving.forceSave()
    return write.mock.lastCall![0][0]!.stepId
  }
  write.mockRejectedValueOnce(new ShellError('shell.storageFull'))
  const unheard = await stepWith('old')
  expect(await stepWith('old')).toBe(unheard)
  expect(new Set([unheard, await stepWith('new'), await stepWith('old')]).size).toBe(3)
})

test('what the app does by itself is written without a word, and nothing else with it', async () => {
  const { session, write, edit, statuses } = opened()
  session.setActiveDiagramId('land')
  edit({ unattended: true })
  await vi.advanceTimersByTimeAsync(0)
  expect([write.mock.calls, statuses]).toEqual([[[[expect.anything()], '1']], []])

  write.mockRejectedValueOnce(new ShellError('shell.storageFull'))
  edit({ unattended: true })
  await vi.advanceTimersByTimeAsync(250)
  expect(statuses).toEqual(['dirty', 'saving', 'clean'])
})

test('everything is written before a flush ends, and none is asked for while a choice is open', async () => {
  const { saving, write, edit } = opened()
  await saving.flush()
  expect(write).not.toHaveBeenCalled()
  edit()
  await saving.flush()
  expect(write).toHaveBeenCalledOnce()

  edit()
  saving.changedElsewhere()
  await expect(saving.flush()).rejects.toThrow('shell.unsettledFirst')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(write).toHaveBeenCalledOnce()
  expect(saving.leaving()).toBe(true)
})

test.each([
  { publishes: false, written: 1 },
  { publishes: true, written: 0 },
])('the view that is up goes $written times to a scope with publishes: $publishes', async (each) => {
  const { session, saving, write } = opened(each)
  session.setActiveDiagramId('another')
  await saving.flush()
  expect(write).toHaveBeenCalledTimes(each.written)
})

test('a source that settles by itself is read until it answers, and again for what came meanwhile', async () => {
  const { saving, read } = opened({ publishes: true })
  read.mockRejectedValueOnce(new Error('away')).mockRejectedValueOnce(new Error('away'))
  saving.changedElsewhere()
  await vi.advanceTimersByTimeAsync(1000)
  expect(read).toHaveBeenCalledTimes(2)
  await vi.advanceTimersByTimeAsync(1999)
  expect(read).toHaveBeenCalledTimes(2)
  read.mockImplementationOnce(async () => {
    saving.changedElsewhere()
    return stored
  })
  await vi.advanceTimersByTimeAsync(1)
  expect(read).toHaveBeenCalledTimes(4)
  expect(saving.state().status).toBe('clean')
})
