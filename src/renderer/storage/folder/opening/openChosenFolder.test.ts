import { appendFile, readFile, rm, stat, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test, vi } from 'vitest'

import type { DiagnosticsReport } from '#renderer/host/diagnosticLines.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { nodesOf } from '#renderer/model/repositories/readScopes.ts'
import { stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { PEOPLE_PATH } from '#shared/files/settingsFolder.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { browserTexts } from '#test/drivers/browserTexts.ts'
import { desktopFolder } from '#test/drivers/desktopFolder.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { folderMemory, openedFolder } from '#test/drivers/openedFolder.ts'
import { pageLocks } from '#test/drivers/pageLocks.ts'
import { addDuty } from '#test/drivers/storeContract.ts'
import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'
import { temporaryGitFolder } from '#test/drivers/temporaryGitFolder.ts'

import { browserOpening } from './browserOpening.ts'
import { desktopOpening } from './desktopOpening.ts'
import type { BegunLanding, FolderOpening } from './folderOpening.ts'
import { storeInMemory } from './localStore.ts'
import { openFolder } from './openChosenFolder.ts'
import { outsideChanges } from './outsideChanges.ts'

async function opened(opening: FolderOpening, beneath?: Parameters<typeof openFolder>[1]['beneath']) {
  pageLocks()
  const reports: DiagnosticsReport[] = []
  const diagnostics = { report: (report: DiagnosticsReport) => reports.push(report) }
  return { ...(await openFolder(opening, { diagnostics, beneath })), reports }
}

async function onDesktop(root: string, settings = {}) {
  const { files, history } = await desktopFolder(root)
  const person = storeInMemory({ git: settings })
  const opening = desktopOpening(files, { root, name: 'Acme' }, { history })
  return { ...opening, person: { read: async () => (await person.read())!, write: async () => {} } }
}

const header = (name: string, version = 19) =>
  stableJson({ type: 'brackwyn-architecture', version, name, diagrams: [], activeDiagramId: '' })

const OLDER = {
  'sales/retail/project.json': '{"formatVersion": 4, "name": "Retail", "diagrams": []}',
  'sales/retail/model.json': '{"elements": [{"id": "crm", "kind": "application", "name": "CRM"}]}',
  'ops/scope.json': header('Ops', 5),
  'damaged/group.json': '{"name": ',
  'damaged/team/group.json': '{"name": "Team"}',
  '.brackwyn-architecture/folder.json': '{"organisation": {"name": "Old Acme"}}',
}

test.each([
  { holds: 'nothing like a scope', 'app/project.json': '{"name": "app"}' },
  {
    holds: 'files named like headers',
    'app/group.json': '{"name": "app"}',
    'lib/scope.json': '{"version": 2}',
  },
])(
  'a code repository that holds $holds opens, and nothing in it is touched',
  async ({ holds: _, ...files }) => {
    const { root, run } = await temporaryGitFolder({ 'src/main.c': 'int main() {}', ...files })
    const { repositories, source, reports } = await opened(await onDesktop(root))
    expect(source).toEqual({ provider: 'folder', name: 'Acme', key: root })
    expect((await repositories.scopes.tree()).root).toMatchObject({ name: 'Acme', unnamed: true })
    expect([reports, run('status', '--porcelain'), run('log', '--format=%s')]).toEqual([[], '', 'first'])
  },
)

test('a folder that is empty where it held scopes is away, until somebody chooses it to begin in', async () => {
  const opening = {
    ...browserOpening(grantedFolder(await temporaryFolder())),
    places: storeInMemory({ a: 'a' }),
  }
  const away = (await opened(opening)).repositories.scopes
  await expect(away.tree()).rejects.toThrow('shell.folderUnavailable')
  const { scopes } = (await opened({ ...opening, chosen: true })).repositories
  expect((await scopes.tree()).root.children).toEqual([])
})

test('a folder whose last scope was removed is not away', async () => {
  const opening = { ...browserOpening(grantedFolder(await temporaryFolder())), places: storeInMemory({}) }
  const { scopes } = (await opened(opening)).repositories
  await ensureScope(scopes, 'sales', { name: 'Sales' })
  const [sales] = (await scopes.tree()).root.children
  await scopes.remove(sales!.id)
  const next = (await opened(opening)).repositories.scopes
  expect((await next.tree()).root.children).toEqual([])
})

test("another tool's files that look like older headers stay through edits and a second opening", async () => {
  const theirs = { 'group.json': '{"name": "app"}', 'lib/group.json': '{"name": "lib"}' }
  const root = await temporaryFolder(theirs)
  const edit = async (duty: string) => {
    const { repositories } = await opened(browserOpening(grantedFolder(root)))
    await changeScope(repositories.scopes, '', () => [addDuty(duty)])
  }
  await edit('one')
  await edit('two')
  const files = await filesIn(root)
  expect(files).toMatchObject(theirs)
  expect(Object.keys(files)).not.toContain('lib/scope.json')
})

test.each([
  { when: 'by an edit', version: 19 },
  { when: 'as the folder opened', version: 18 },
])('files that were not read whole, and copied $when, are told', async ({ version }) => {
  const root = await temporaryFolder({
    'scope.json': header('Acme', version),
    'model.json': '{"elements": [{"name": "no id"}], "relations": []}',
  })
  const { repositories, own } = await opened(browserOpening(grantedFolder(root)))
  const told = vi.fn()
  own.onKeptBeside(told)
  await changeScope(repositories.scopes, '', () => [addDuty('one')])
  expect(told.mock.calls).toEqual([[['model.json.unread']]])
})

test('a folder that has gone says so, and is not made again', async () => {
  const root = await temporaryFolder()
  const opening = await onDesktop(root)
  await rm(root, { recursive: true })
  const { scopes } = (await opened(opening)).repositories
  await expect(scopes.tree()).rejects.toMatchObject({ key: 'shell.folderUnavailable' })
  await expect(scopes.create('a', { name: 'A' })).rejects.toMatchObject({ key: 'shell.folderUnavailable' })
  await expect(stat(root)).rejects.toThrow('ENOENT')
})

test('a folder that lets nobody read does not open in place of what is open', async () => {
  const hidden = grantedFolder(await temporaryFolder(), { hides: () => true })
  await expect(opened({ ...browserOpening(hidden), chosen: true })).rejects.toMatchObject({
    key: 'shell.folderUnavailable',
  })
})

test.each([
  {
    meanwhile: 'nobody wrote',
    answer: { revisions: [expect.any(String)] },
    now: { client: 'Acme', model: { name: 'A', responsibilities: [{ id: 'one' }] } },
  },
  {
    meanwhile: 'somebody else wrote',
    theirs: stableJson({ name: 'Theirs', id: 'a' }),
    answer: { refused: 'shell.scopeMoved', scope: 'a' },
    now: { model: { name: 'Theirs' } },
  },
])(
  'a save that stopped between two files is finished unless others wrote: $meanwhile',
  async ({ theirs, answer, now }) => {
    const root = await temporaryFolder({
      'scope.json': stableJson({ name: 'A', id: 'a', version: 19 }),
      'model.json': stableJson({ elements: [], relations: [] }),
    })
    const memory = folderMemory()
    // A page that has stopped takes no note back.
    const write = async (begun?: BegunLanding) => (begun ? memory.landing.write(begun) : undefined)
    const stopping = { ...memory, landing: { ...memory.landing, write } }
    const trouble = { refuses: (path: string) => path === 'scope.json' }
    const { scopes } = openedFolder(grantedFolder(root, trouble), stopping).repositories
    const { revision } = (await scopes.state('a'))!
    const describe = { type: 'scope.describe', patch: { client: 'Acme' } }
    const work = [{ scope: 'a', steps: [stepOf(addDuty('one')), stepOf(describe)], expects: revision }]
    await expect(scopes.apply(work)).rejects.toMatchObject({ key: 'shell.workingFileLandedInPart' })
    expect(Object.keys(await filesIn(root))).toContain('operating_model/responsibilities.json')

    if (theirs) await writeFile(join(root, 'scope.json'), theirs)
    const next = await opened({ ...browserOpening(grantedFolder(root)), ...memory })
    expect(await next.repositories.scopes.apply(work)).toEqual(answer)
    expect(await next.repositories.scopes.state('a')).toMatchObject(now)
  },
)

test('a finished save that somebody takes back is not made again', async () => {
  const { root, run } = await temporaryGitFolder({
    'scope.json': stableJson({ name: 'A', id: 'a', version: 19 }),
    'model.json': stableJson({ elements: [], relations: [] }),
  })
  const memory = folderMemory()
  const write = async (begun?: BegunLanding) => (begun ? memory.landing.write(begun) : undefined)
  const stopping = { ...memory, landing: { ...memory.landing, write } }
  const { scopes } = openedFolder(grantedFolder(root), stopping).repositories
  const describe = { type: 'scope.describe', patch: { client: 'Acme' } }
  await scopes.apply([{ scope: 'a', steps: [stepOf(addDuty('one')), stepOf(describe)] }])
  expect(run('status', '--porcelain')).toContain('scope.json')

  run('stash', '--include-untracked')
  await opened({ ...browserOpening(grantedFolder(root)), ...memory })
  expect(run('status', '--porcelain')).toBe('')
})

test('a scope that landed without its people, whose list does not read, stays away once it is removed', async () => {
  const root = await temporaryFolder({ 'scope.json': header('Acme'), [PEOPLE_PATH]: '<<<<<<< ours' })
  const landing = storeInMemory<BegunLanding | undefined>({
    writes: [
      { path: 'scope.json', data: header('Acme') },
      { path: 'sales/scope.json', data: header('Sales') },
    ],
    removals: [],
    people: { removed: ['ada'] },
  })
  const opening = { ...browserOpening(grantedFolder(root)), landing }
  const { scopes } = (await opened(opening)).repositories
  const [sales] = (await scopes.tree()).root.children
  await scopes.remove(sales!.id)
  const next = (await opened(opening)).repositories.scopes
  expect((await next.tree()).root.children).toEqual([])
})

test('an older organisation is recorded as it was, then written in the format of today', async () => {
  const { root, run } = await temporaryGitFolder(OLDER)
  await writeFile(join(root, 'note.txt'), 'not recorded yet')
  const { repositories, reports } = await opened(await onDesktop(root))

  const { root: organisation } = await repositories.scopes.tree()
  expect(nodesOf(organisation).map(({ address, name, kind }) => [address, name, kind])).toEqual([
    ['', 'Old Acme', 'organisation'],
    ['damaged/team', 'Team', 'domain'],
    ['ops', 'Ops', undefined],
    ['sales', 'sales', 'domain'],
    ['sales/retail', 'Retail', 'landscape'],
  ])
  expect(reports.map(({ message }) => message)).toEqual([
    'upgraded 3 scopes, created 2, failed 0, snapshot taken',
  ])
  expect(run('show', 'HEAD:note.txt')).toBe('not recorded yet')
  expect(run('show', 'HEAD:sales/retail/project.json')).toBe(OLDER['sales/retail/project.json'])
  expect(await readFile(join(root, 'damaged/group.json'), 'utf8')).toBe(OLDER['damaged/group.json'])
  const again = await opened(await onDesktop(root))
  expect(again.reports).toEqual([])
})

test('a folder in the middle of a merge opens as it stands', async () => {
  const { root, run } = await temporaryGitFolder({
    'scope.json': header('Acme'),
    'a/scope.json': header('A', 5),
  })
  const head = run('rev-parse', 'HEAD')
  await writeFile(join(root, '.git/MERGE_HEAD'), `${head}\n`)
  const conflict = '<<<<<<< ours\n=======\n>>>>>>> theirs\n'
  await writeFile(join(root, 'a/model.json'), conflict)

  const { own, historyKept, reports } = await opened(await onDesktop(root, { pullOnOpen: true }))
  expect([own.pulled, await historyKept(), run('rev-parse', 'HEAD')]).toEqual([undefined, false, head])
  expect(reports.map(({ message }) => message)).toEqual([
    'pull on open failed',
    'the scope “a” was not upgraded',
    'upgraded 0 scopes, created 0, failed 1, snapshot unavailable',
  ])
  expect(await readFile(join(root, 'a/model.json'), 'utf8')).toBe(conflict)
})

test('a folder in a tab is written soon, and what is kept in the browser is offered to it once chosen', async () => {
  const [browser, folder] = [await temporaryFolder(), await temporaryFolder()]
  const { repositories: beneath } = await opened(browserOpening(grantedFolder(browser)))
  const opening = browserOpening(grantedFolder(folder))
  const parts = await opened({ ...opening, chosen: true }, beneath)
  expect(parts).toMatchObject({ writeAfterMs: 500, historyNoteKey: 'memory.historyNote' })
  expect(parts).not.toHaveProperty('heldSteps')
  expect(parts.own.adoption).toMatchObject({ from: beneath, root: opening.root })
  expect((await opened(opening, beneath)).own).not.toHaveProperty('adoption')
})

test('what a page may end without having written is held on the desktop too', async () => {
  vi.stubGlobal('localStorage', browserTexts())
  expect(await opened(await onDesktop(await temporaryFolder()))).toHaveProperty('heldSteps')
})

test('changes by others are heard, and those of this page are not', async () => {
  const root = await temporaryFolder({ 'a/notes.txt': '' })
  const opening = await onDesktop(root)
  const heard = { a: 0, all: 0 }
  const { repositories, changes } = await opened(opening)
  const stop = changes!('a', () => (heard.a += 1))
  changes!('a', () => (heard.all += 1), true)
  await ensureScope(repositories.scopes, 'a', { name: 'A' })
  await vi.waitFor(() => expect(heard.all).toBeGreaterThan(0))
  await changeScope(repositories.scopes, 'a', () => [addDuty('x')])
  const before = heard.all
  await writeFile(join(root, 'a/notes.txt'), 'more')
  await vi.waitFor(() => expect(heard.all).toBeGreaterThan(before))
  expect(heard.a).toBe(0)

  await appendFile(join(root, 'a/scope.json'), ' ')
  await vi.waitFor(() => expect(heard.a).toBe(1))
  stop()
})

test('the end of a watch counts as a change', () => {
  const told: ((change: { root: string; path: string }) => void)[] = []
  const files = {
    watch: async () => {},
    onChanged: (listener: (typeof told)[number]) => (told.push(listener), () => {}),
  }
  const changed = vi.fn()
  const channel = { files, ours: async () => true } as unknown as Parameters<typeof outsideChanges>[0]
  outsideChanges(channel, '/work', { report: () => {} })('a', changed)
  told[0]!({ root: '/work', path: 'a/scope.json' })
  expect(changed).not.toHaveBeenCalled()
  told[0]!({ root: '/work', path: '' })
  expect(changed).toHaveBeenCalledOnce()
})
