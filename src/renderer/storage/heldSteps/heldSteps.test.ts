import { mkdir, readFile, rename as renameFolder, rmdir, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, onTestFinished, test, vi } from 'vitest'

import type { KeyValueStore } from '#renderer/host/browserStorage.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { toDiagram } from '#renderer/model/kinds/workingBoard.ts'
import { fromArrays } from '#renderer/model/kinds/workingModel.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { landed, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { touchedSince } from '#renderer/model/scopes/recordPrints.ts'
import { applySteps, type Step } from '#renderer/model/scopes/scopeSteps.ts'
import { browserTexts } from '#test/drivers/browserTexts.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { folderMemory, openedFolder } from '#test/drivers/openedFolder.ts'
import { addDuty } from '#test/drivers/storeContract.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { repositoriesIn } from '../kept/keptRepositories.ts'
import { MemoryStore } from '../transactions/memoryStore.ts'
import { heldSteps } from './heldSteps.ts'
import type { PageIdentity } from './openPages.ts'
import { recoverHeld } from './recoverHeld.ts'

const DAY = 24 * 60 * 60 * 1000

const locksOf = (...pages: readonly string[]) => ({
  query: async () => ({ held: pages.map((page) => ({ name: `tolmar.page:${page}` })) }),
  request: async () => undefined,
})

function pageOn(storage: KeyValueStore, id: string, open?: readonly string[], before?: string) {
  const services = { locks: open && (locksOf(...open) as unknown as LockManager) }
  return (source = 'browser', now = 0) =>
    heldSteps(source, storage, { services, page: { id, ...(before && { before }) }, now: () => now })
}

const application = (id: string): Command => ({
  type: 'element.create',
  element: { id, kind: 'application', name: id, lifecycle: 'live' },
})
const rename = (id: string, name: string): Command => ({ type: 'element.update', id, patch: { name } })
const lostPicture: Command = {
  type: 'image.add',
  image: {
    name: 'lost.png',
    mediaType: 'image/png',
    contentAddress: `sha256:${'0'.repeat(64)}`,
    size: 1,
    width: 1,
    height: 1,
  },
}

/** An open scope whose page holds every step, writes some, and is gone before it writes the others. */
async function abandoned(steps: readonly Step[], written = 0, meanwhile: readonly Command[] = []) {
  const { scopes } = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const id = await ensureScope(scopes, 'a', { name: 'A' })
  await changeScope(scopes, 'a', () => ['crm', 'erp'].map(application))
  const opened = (await scopes.state(id))!

  const typed = applySteps(opened, steps)
  if (!typed.ok) throw new Error(typed.refused)
  const touched = touchedSince(fromArrays(opened.model), fromArrays(typed.content.model), steps)
  const storage = browserTexts()
  pageOn(storage, 'gone')().hold({ id, address: 'a' }, opened.revision, steps, touched)
  if (written > 0) landed(await scopes.apply([{ scope: id, steps: steps.slice(0, written) }]))
  if (meanwhile.length > 0) await changeScope(scopes, 'a', () => meanwhile)

  const reports: string[] = []
  const held = pageOn(storage, 'next', ['next'])()
  const recovered = await recoverHeld(scopes, held, (message) => reports.push(message))
  const names = (await readScope(scopes, 'a'))?.model.elements.map(({ name }) => name)
  return { recovered, reports, names, held: storage.texts.size }
}

test.each<{
  what: string
  steps: readonly Command[]
  written?: number
  meanwhile?: readonly Command[]
  names: readonly string[]
  dropped?: number
  put?: number
}>([
  { what: 'what was never written', steps: [rename('crm', 'C'), rename('erp', 'E')], names: ['C', 'E'] },
  {
    what: 'nothing of what had landed unheard',
    steps: [rename('crm', 'C')],
    written: 1,
    names: ['C', 'erp'],
    put: 0,
  },
  {
    what: 'what was typed on while a write landed unheard',
    steps: [rename('crm', 'C'), rename('crm', 'Cust'), rename('crm', 'Customers')],
    written: 2,
    names: ['Customers', 'erp'],
  },
  {
    what: 'what others have not changed',
    steps: [rename('crm', 'C'), rename('erp', 'E')],
    meanwhile: [rename('crm', 'Theirs')],
    names: ['Theirs', 'E'],
    dropped: 1,
  },
  {
    what: 'nothing over what others changed after a write that landed unheard',
    steps: [rename('crm', 'C'), rename('crm', 'Cust')],
    written: 1,
    meanwhile: [rename('crm', 'Theirs')],
    names: ['Theirs', 'erp'],
    dropped: 1,
    put: 0,
  },
  {
    what: 'all but a picture that is gone',
    steps: [rename('crm', 'C'), lostPicture, rename('erp', 'E')],
    names: ['C', 'E'],
    dropped: 1,
  },
  {
    what: 'all but a picture that is gone, also on what others have written',
    steps: [lostPicture, rename('crm', 'C')],
    meanwhile: [rename('erp', 'Theirs')],
    names: ['C', 'Theirs'],
    dropped: 1,
  },
])('the next page puts back $what', async ({ steps, written, meanwhile, names, dropped = 0, put = 1 }) => {
  const after = await abandoned(
    steps.map((command) => stepOf(command)),
    written,
    meanwhile,
  )
  expect(after).toMatchObject({ names, held: 0, recovered: { dropped, put } })
  expect(after.reports).toHaveLength(dropped)
})

test('new cards come back on a board that others changed, and what others may have moved does not', async () => {
  const { scopes } = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const id = await ensureScope(scopes, 'a', { name: 'A' })
  const board = toDiagram({
    id: 'b',
    name: 'B',
    kind: 'layer7',
    members: [],
    geometry: { nodes: [] },
  })
  const laid = (card: string, x = 0): Command => ({
    type: 'transaction',
    commands: [
      { type: 'member.set', diagramId: 'b', members: [{ id: card }] },
      { type: 'node.set', diagramId: 'b', nodes: [{ id: card, x, y: 0, width: 9, height: 9 }] },
    ],
  })
  const made = (card: string): Command => ({
    type: 'transaction',
    commands: [application(card), laid(card)],
  })
  await changeScope(scopes, 'a', () => [{ type: 'diagram.create', diagram: board }, made('crm')])
  const opened = (await scopes.state(id))!

  const steps = [made('erp'), laid('crm', 50)].map((command) => stepOf(command))
  const typed = applySteps(opened, steps)
  if (!typed.ok) throw new Error(typed.refused)
  const touched = touchedSince(fromArrays(opened.model), fromArrays(typed.content.model), steps)
  const storage = browserTexts()
  pageOn(storage, 'gone')().hold({ id, address: 'a' }, opened.revision, steps, touched)
  await changeScope(scopes, 'a', () => [laid('crm', 7)])

  // Another page writes on while the steps are put back.
  const read = scopes.state.bind(scopes)
  const reading = vi.spyOn(scopes, 'state').mockImplementationOnce(read)
  reading.mockImplementationOnce(async (scope) => {
    const before = await read(scope)
    await changeScope(scopes, 'a', () => [made('theirs')])
    return before
  })
  const recovered = await recoverHeld(scopes, pageOn(storage, 'next', ['next'])())
  expect(recovered).toEqual({ put: 1, dropped: 1 })
  const [diagram] = (await read(id))!.model.diagrams
  expect(diagram?.members.map((member) => member.id).toSorted()).toEqual(['crm', 'erp', 'theirs'])
  expect(diagram?.geometry?.nodes.find((node) => node.id === 'crm')?.x).toBe(7)
})

test('a line whose scope is gone is forgotten, and one that met a failure waits for the next start', async () => {
  const { scopes } = repositoriesIn(new MemoryStore(), 'memory', 'me')
  await ensureScope(scopes, 'b', { name: 'B' })
  const storage = browserTexts()
  pageOn(storage, 'gone')().hold({ id: 'none', address: 'a' }, 'r', [stepOf(addDuty('one'))])
  const held = pageOn(storage, 'next', ['next'])()
  const failing = { ...scopes, apply: () => Promise.reject(new Error('busy')) } as typeof scopes

  expect(await recoverHeld(failing, held)).toEqual({ put: 0, dropped: 0 })
  expect(storage.texts.size).toBe(1)
  expect(await recoverHeld(scopes, held)).toEqual({ put: 0, dropped: 0 })
  expect(storage.texts.size).toBe(0)
})

test('a store that refuses a step which it was not given is asked once', async () => {
  const { scopes } = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const storage = browserTexts()
  pageOn(storage, 'gone')().hold({ id: 'a', address: 'a' }, 'r', [stepOf(addDuty('one'))])
  const apply = vi.spyOn(scopes, 'apply').mockResolvedValue({ refused: 'command.gone', stepId: 'another' })
  const recovered = await recoverHeld(scopes, pageOn(storage, 'next', ['next'])())
  expect(recovered).toEqual({ put: 0, dropped: 1 })
  expect(apply).toHaveBeenCalledOnce()
})

test('only lines of this source from pages that are gone are taken, the oldest first', async () => {
  const storage = browserTexts()
  const hold = (page: string, source: string, at: number) =>
    pageOn(storage, page)(source, at).hold({ address: `${page}/x:y` }, 'r', [stepOf(addDuty('one'))])
  hold('old', 'browser', 0)
  hold('late', 'browser', 20 * DAY)
  hold('early', 'browser', 10 * DAY)
  hold('open', 'browser', 10 * DAY)
  hold('other', 'folder:a/b', 10 * DAY)
  storage.setItem('tolmar.pending:browser:torn:x', '{')

  const left = async (open?: readonly string[], before?: string) =>
    (await pageOn(storage, 'here', open, before)('browser', 30 * DAY + 1).left()).map(
      ({ scope }) => scope.address,
    )
  expect(await left(['open', 'here'])).toEqual(['early/x:y', 'late/x:y'])
  expect(await left(undefined, 'late')).toEqual(['late/x:y'])
  expect(await left()).toEqual([])
  expect(storage.texts.size).toBe(4)
})

test.each<{ how: string; ended: Pick<PageIdentity, 'hasEnded'>; taken: number | undefined }>([
  { how: 'reload ends slowly are taken, with what it held last', ended: { hasEnded: true }, taken: 2 },
  { how: 'copied tab leaves open are not waited for as long', ended: {}, taken: undefined },
])('the lines of a page that a $how', async ({ ended, taken }) => {
  const storage = browserTexts()
  const hold = (...duties: readonly string[]) =>
    pageOn(storage, 'going')().hold(
      { address: 'a' },
      'r',
      duties.map((id) => stepOf(addDuty(id))),
    )
  hold('one')
  const locks = {
    ...locksOf('going', 'here'),
    async request(_name: string, { signal }: { signal: AbortSignal }, granted: () => unknown) {
      await new Promise((resolve) => setTimeout(resolve, 700))
      signal.throwIfAborted()
      hold('one', 'two')
      return granted()
    },
  }
  const services = { locks: locks as unknown as LockManager }
  const [left] = await heldSteps('browser', storage, {
    services,
    page: { id: 'here', before: 'going', ...ended },
    now: () => 0,
  }).left()
  expect(left?.steps.length).toBe(taken)
})

test('a database that another tab holds up holds up neither the start nor a change of several scopes', async () => {
  const storage = browserTexts()
  const scope = { address: 'a' }
  const step = stepOf(addDuty('one'))
  pageOn(storage, 'gone')().hold(scope, 'r', [step])
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  const store = { transaction: () => new Promise<never>(() => {}) }
  const here = { services: {}, page: { id: 'here', before: 'gone' }, now: () => 0, store }
  const page = heldSteps('browser', storage, here)
  const goesOn = Promise.all([page.left(), page.holdAcross(scope, step, [])])
  // Not until none is left: what earlier tests of this worker left open may dial for ever.
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await goesOn).toEqual([[expect.objectContaining({ scope })], expect.any(Function)])
})

test('steps that find no room are not said to be held, and those held before stay', async () => {
  const storage = browserTexts({}, 300)
  const page = pageOn(storage, 'a')()
  const scope = { address: 'a' }
  const few = [stepOf(addDuty('one'))]
  expect(page.hold(scope, 'r', few)).toBe(true)
  expect(page.hold(scope, 'r', [...few, stepOf(addDuty('two'))])).toBe(false)
  const [left] = await pageOn(storage, 'b', [])().left()
  expect(left?.steps).toEqual(few)

  expect(pageOn(browserTexts(), 'a')().hold(scope, 'r', [stepOf(addDuty('x'.repeat(256 * 1024)))])).toBe(
    false,
  )
  expect(page.hold(scope, 'r', [])).toBe(true)
  expect(storage.texts.size).toBe(0)
})

test.each([
  {
    while: 'a merge has left marks in its scope',
    async breaks(root: string) {
      const model = join(root, 'model.json')
      const whole = await readFile(model, 'utf8')
      await writeFile(
        model,
        whole.replace('"name": "crm"', '<<<<<<< HEAD\n"name": "x"\n=======\n"name": "y"\n>>>>>>> them'),
      )
      return () => writeFile(model, whole)
    },
  },
  {
    while: 'an empty folder stands in the place of its own',
    async breaks(root: string) {
      await renameFolder(root, `${root}-away`)
      await mkdir(root)
      return async () => {
        await rmdir(root)
        await renameFolder(`${root}-away`, root)
      }
    },
  },
])('what a page could not write waits as long as $while, and then lands', async ({ breaks }) => {
  const root = await temporaryFolder()
  const memory = folderMemory()
  const opened = () => openedFolder(grantedFolder(root), memory).repositories.scopes
  const scopes = opened()
  await changeScope(scopes, '', () => [application('crm')])
  const { id, revision } = (await readScope(scopes, ''))!
  const texts = browserTexts()
  const page = (name: string) => pageOn(texts, name, [name])()
  page('gone').hold({ id, address: '' }, revision, [stepOf(application('erp'))], { 'element:erp': null })

  const mend = await breaks(root)
  await recoverHeld(opened(), page('first'))
  await mend()
  await recoverHeld(opened(), page('second'))
  expect((await readScope(opened(), ''))?.model.elements.map((each) => each.id)).toEqual(['crm', 'erp'])
})
