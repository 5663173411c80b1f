/*
 * Checks what a scope store does to real files: each test fills a temporary folder, loads and
 * saves scopes through the store, then compares the folder's contents with what should be there.
 * The recurring claim is that a save changes what it owns and nothing else, so many assertions
 * compare whole file maps, not single files. Tests that depend on how a folder lands its writes
 * run over three kinds of handle; the others use a browser-like handle that can be told to refuse
 * or hide chosen paths. Revisions read by `load` go back in as `expects`, which is how a save
 * notices that a scope has moved on.
 */
import { mkdir, readFile, rm, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test, vi } from 'vitest'

import type { DiagnosticsReport } from '#renderer/host/diagnosticLines.ts'
import { diagramWithRoutes, edgeRoutesOf } from '#renderer/model/kinds/boardRoutes.ts'
import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { desktopFolder } from '#test/drivers/desktopFolder.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import type { FolderSnapshot } from '../../folderFormat/folderSnapshot.ts'
import type { DirectoryHandleLike } from '../handles/directoryHandle.ts'
import { IpcDirectoryHandle } from '../handles/hostDirectoryHandle.ts'
import { FileSystemScopeStore } from './folderScopeStore.ts'

/**
 * The ways a folder can be reached, run against the same assertions. Order matters: the test on
 * handing over all files at once takes the first entry by index and needs it to be the desktop
 * one.
 */
const HOMES: readonly { home: string; open(root: string): Promise<DirectoryHandleLike> }[] = [
  {
    home: 'on the desktop',
    open: async (root) => new IpcDirectoryHandle((await desktopFolder(root)).files, root, 'work'),
  },
  { home: 'in a tab', open: async (root) => grantedFolder(root) },
  { home: 'in a tab that moves no files', open: async (root) => grantedFolder(root, { moves: false }) },
]

/**
 * `more` is spread last, so a caller can override the defaults: `{ version: 18 }` makes a header
 * of an older form and `{ version: 20 }` one of a later form than the 19 given here.
 */
const header = (name: string, more = {}) =>
  stableJson({ type: 'brackwyn-architecture', version: 19, name, diagrams: [], activeDiagramId: '', ...more })
/**
 * Also the exact text the store writes for the model of a bare scope, so tests compare a landed
 * model.json with it directly.
 */
const MODEL = stableJson({ elements: [], relations: [] })

/**
 * The smallest edit that needs one more file, operating_model/responsibilities.json. It replaces
 * the whole list of responsibilities and copies the scope, so the scope passed in still holds its
 * earlier model and can be saved again to undo the edit.
 */
function withRole(scope: FolderSnapshot, id = 'seller'): FolderSnapshot {
  return { ...scope, model: { ...scope.model, responsibilities: [{ id, name: id }] } }
}

/**
 * `trouble` goes to the folder handle and decides by path which reads are hidden or which writes
 * are refused. The files on disk are untouched by it, so `filesIn(root)` still sees what the store
 * could not.
 */
async function storeOver(files: Record<string, string>, trouble = {}) {
  const root = await temporaryFolder(files)
  const reports: DiagnosticsReport[] = []
  const store = new FileSystemScopeStore(grantedFolder(root, trouble), {
    report: (report) => reports.push(report),
  })
  // `said` is a function because reports arrive while the store works; it gives the messages
  // collected up to the moment it is called.
  return { root, store, said: () => reports.map(({ message }) => message) }
}

test.each(HOMES)('scopes land together or not at all $home', async ({ open }) => {
  const root = await temporaryFolder({ 'a/scope.json': header('A'), 'a/model.json': MODEL })
  const store = new FileSystemScopeStore(await open(root))
  const [a, b] = [(await store.load('a'))!, bareScope('a/b', 'B')]
  const next = withRole(a)
  // Wrapped in a mock so that its arguments can be compared with the revisions on disk once the
  // save is over.
  const begins = vi.fn(async () => {})
  const entries = [
    { scope: next, expects: a.revision },
    { scope: b, isNew: true },
  ]
  await store.saveTogether(entries, { begins })
  const revisions = await Promise.all(['a', 'a/b'].map((path) => store.revisionNow(path)))
  // `begins` hears the revisions before anything is written, so they are worked out from the plan.
  // They must equal what is later read from the disk, in the order of the entries, and come in a
  // single call.
  expect(begins.mock.calls).toEqual([[revisions]])
  const landed = await filesIn(root)
  expect(Object.keys(landed).toSorted()).toEqual([
    'a/b/model.json',
    'a/b/scope.json',
    'a/model.json',
    'a/operating_model/responsibilities.json',
    'a/scope.json',
  ])

  // The scope that fails stands second on purpose: a store that checked and wrote one scope at a
  // time would have changed a/b before it found that `a` moved. `a.revision` is out of date
  // because the first save has landed.
  const stale = store.saveTogether([{ scope: withRole(b) }, { scope: withRole(a, 'x'), expects: a.revision }])
  await expect(stale).rejects.toMatchObject({ key: 'shell.scopeMoved', params: { path: 'a' } })
  // `isNew` claims that nothing is there yet, which a/b now contradicts.
  await expect(store.saveTogether([{ scope: b, isNew: true }])).rejects.toMatchObject({
    key: 'shell.scopeMoved',
  })
  expect(await filesIn(root)).toEqual(landed)

  // `a.model` never had the responsibility, so this save takes it away again. A list that becomes
  // empty loses its file; it is not left behind as an empty one.
  await store.save({ ...next, model: a.model })
  expect(Object.keys(await filesIn(root))).not.toContain('a/operating_model/responsibilities.json')
  await store.remove('')
  // Removal is recursive, so a/b goes along with `a` although nobody names it.
  await store.remove('a')
  expect(await filesIn(root)).toEqual({})
})

test.each(HOMES)('what another program writes during a save $home is not written over', async ({ open }) => {
  const files = Object.fromEntries(['a', 'b'].map((path) => [`${path}/scope.json`, header(path)]))
  const root = await temporaryFolder(files)
  const store = new FileSystemScopeStore(await open(root))
  const scopes = await Promise.all(['a', 'b'].map(async (path) => withRole((await store.load(path))!)))
  // Neither scope has this file at the start, and the save of `b` would create it. That puts the
  // other program's text exactly where the store is about to write.
  const theirs = { 'b/operating_model/responsibilities.json': '[{"id": "theirs"}]' }

  const saving = store.saveTogether(
    scopes.map((scope) => ({ scope })),
    {
      // `begins` runs after all writes are planned and before the first one lands, so writing here
      // hits the gap in which the plan is already out of date.
      async begins() {
        // The folder must be made first, since writeFile creates no folders; `b` itself exists
        // because of its header.
        await mkdir(join(root, 'b/operating_model'))
        for (const [path, text] of Object.entries(theirs)) await writeFile(join(root, path), text)
      },
    },
  )
  await expect(saving).rejects.toMatchObject({ key: 'shell.scopeMoved', params: { path: 'b' } })
  // `a` comes first and had no conflict of its own, yet it must be without its new file as well.
  expect(await filesIn(root)).toEqual({ ...files, ...theirs })
})

test('on the desktop all files are handed over at once, for the host lands them whole', async () => {
  const root = await HOMES[0]!.open(await temporaryFolder())
  // The spy calls through to the real method, so the files still land while the calls are counted.
  const landing = vi.spyOn(root, 'writeTogether')
  const scopes = ['a', 'b'].map((path) => ({ scope: bareScope(path, path) }))
  await new FileSystemScopeStore(root).saveTogether(scopes)
  // The outer list holds one entry, which proves a single call: two scopes of two files each make
  // four writes in one batch.
  expect(landing.mock.calls.map(([writes]) => writes.map(({ path }) => path).toSorted())).toEqual([
    ['a/model.json', 'a/scope.json', 'b/model.json', 'b/scope.json'],
  ])
})

test('a landing that a browser breaks off says so, and leaves nothing half-named', async () => {
  const { root, store } = await storeOver({}, { refuses: (path: string) => path === 'a/scope.json' })
  await expect(store.save(bareScope('a', 'A'))).rejects.toMatchObject({
    key: 'shell.workingFileLandedInPart',
    params: { reason: 'refused' },
  })
  // An exact match, so a temporary file left over from the landing would fail it too. The model
  // stays because it had landed; the refused header is missing under its own name.
  expect(await filesIn(root)).toEqual({ 'a/model.json': MODEL })
})

/**
 * Files that resemble the store's own without being written by it: a decision with a foreign
 * `team` field, a project.json with a `formatVersion` but no scope in it, Windows line ends, and a
 * valid header inside node_modules.
 */
const THEIRS = {
  'docs/guide.md': '# Guide\r\n',
  'decisions/0001-we-use-git.md':
    '---\nid: d1\nnumber: 1\ntitle: Git\nstatus: accepted\nteam: core\n---\n\nBecause.\n',
  'logos/Brand Mark.svg': '<svg/>',
  'project.json': '{"formatVersion": 7, "scripts": {}}',
  'src/group.json': '{"members": []}',
  'src/observations/notes.md': 'mine',
  'node_modules/pack/scope.json': header('Pack'),
}

test("somebody's code repository keeps every file through an edit", async () => {
  const { root, store } = await storeOver(THEIRS)
  // The root has no header yet, hence `unnamed`. The header in node_modules must not turn up as a
  // child.
  expect(await store.list()).toMatchObject({ unnamed: true, children: [] })
  expect(await store.outdated()).toEqual([])

  // Gives the root a header, so that the next `load` finds a scope there, including the decision
  // that was already in the repository.
  await store.save(bareScope('', 'Org'))
  const org = (await store.load(''))!
  await store.save(withRole(org), org.revision)
  // No revision is passed here: `org.revision` went out of date with the save just before.
  await store.save({ ...org, model: { ...org.model, name: 'Other' } })
  // Allows added files but fails on one that is changed or gone.
  expect(await filesIn(root)).toMatchObject(THEIRS)

  const [decision] = org.model.decisions!
  // Until now the record was unchanged and its file kept its own name. A decision's file is named
  // after number and title, so number 1 with "Git alone" moves to 0001-git-alone.md, and the old
  // text has to be kept beside it.
  await store.save({ ...org, model: { ...org.model, decisions: [{ ...decision!, title: 'Git alone' }] } })
  const { 'decisions/0001-we-use-git.md': before } = THEIRS
  const files = await filesIn(root)
  expect(Object.keys(files).filter((path) => path.startsWith('decisions/'))).toEqual([
    'decisions/0001-git-alone.md',
    'decisions/0001-we-use-git.md.unread',
  ])
  expect(files['decisions/0001-we-use-git.md.unread']).toBe(before)
})

test.each([
  { change: 'a third title', titles: ['Third'] },
  { change: 'the title of the other file', titles: ['Ours'] },
  { change: 'no title any more', titles: [] },
])('of two files that hold one record none outlives a save with $change', async ({ titles }) => {
  // The title stands in the heading and not in a field, and the id is the same in all three files,
  // so they compete for one record.
  const decision = (title: string) =>
    `---\nid: d\nnumber: 1\nstatus: accepted\n---\n\n# ADR-0001 — ${title}\n`
  const { root, store } = await storeOver({
    'scope.json': header('A'),
    'model.json': MODEL,
    'decisions/0001-first.md': decision('First'),
    'decisions/0001-ours.md': decision('Ours'),
    'decisions/0001-older.md': decision('Older'),
  })
  const { model, ...scope } = (await store.load(''))!
  const decisions = titles.map((title) => ({ ...model.decisions![0]!, title }))
  await store.save({ ...scope, model: { ...model, decisions } })
  // Reading again is the real proof: a leftover file with id `d` would bring its title back. With
  // no decisions the list may be absent, hence the fallback.
  expect((await store.load(''))?.model.decisions?.map(({ title }) => title) ?? []).toEqual(titles)
  // Compares texts and not paths, because the name a text ends up under depends on the new title.
  // What counts is that the two other versions still exist somewhere.
  expect(Object.values(await filesIn(root))).toEqual(expect.arrayContaining(['Ours', 'Older'].map(decision)))
})

test('a board that is deleted does not come back from a second file', async () => {
  const board = (name: string) => stableJson({ id: 'b', kind: 'map', name, members: [] })
  // The copy carries the same id `b` as the board in b.json, so it would be read as that board as
  // soon as b.json is gone.
  const spare = { 'diagrams/b (1).json': board('Copy'), 'diagrams/b (1).geometry.json': '{"nodes": []}' }
  const { root, store } = await storeOver({
    'scope.json': header('A'),
    'model.json': MODEL,
    'diagrams/b.json': board('Ours'),
    ...spare,
  })
  const scope = (await store.load(''))!
  // A save that does not touch the board has no reason to touch the copy.
  await store.save(withRole(scope))
  expect(await filesIn(root)).toMatchObject(spare)

  await store.save({ ...scope, model: { ...scope.model, diagrams: [] } })
  expect((await store.load(''))?.model.diagrams).toEqual([])
  // Both the copy and its geometry get a name that is no longer read as a board, which keeps their
  // contents without bringing the board back.
  expect(Object.keys(await filesIn(root))).toEqual(
    expect.arrayContaining(Object.keys(spare).map((path) => `${path}.unread`)),
  )
})

const ROLES = 'operating_model/roles.json'
const BOARD = stableJson({ id: 'b', kind: 'map', name: 'B', members: [] })
const PLACES = 'diagrams/b.geometry.json'

// `kept` is true where the text says something the loaded records cannot hold, such as a second
// `name` or a note on a route. It is false where only the form differs: other key order, `manages`
// set to false, or a route with no bends.
test.each([
  { what: 'a row without an id', path: ROLES, text: '[{"id": "a", "name": "A"}, {"name": "B"}]', kept: true },
  {
    what: 'two roles of one id',
    path: ROLES,
    text: '[{"id": "a", "name": "A"}, {"id": "a", "name": "B"}]',
    kept: true,
  },
  {
    what: 'two elements of one id',
    path: 'model.json',
    text: '{"elements": [{"id": "crm", "name": "Ours"}, {"id": "crm", "name": "Theirs"}]}',
    kept: true,
  },
  { what: 'a field of its own', path: 'model.json', text: '{"elements": [], "notes": "mine"}', kept: true },
  { what: 'one key twice', path: ROLES, text: '[{"id": "a", "name": "A", "name": "B"}]', kept: true },
  {
    what: 'one key twice above a text',
    path: 'decisions/0001-a.md',
    text: '---\nid: d\nowner: Ann\nowner: Bob\nstatus: accepted\n---\n\n# ADR-0001 — A\n',
    kept: true,
  },
  {
    what: 'a line that is no field above a text',
    path: 'decisions/0001-a.md',
    text: '---\nid: d\nstatus: accepted\n# Ask Bob first\n---\n\n# ADR-0001 — A\n',
    kept: true,
  },
  {
    what: 'a title beside its heading',
    path: 'decisions/0001-a.md',
    text: '---\nid: d\ntitle: Mine\nstatus: accepted\n---\n\n# ADR-0001 — A\n',
    kept: true,
  },
  {
    what: 'a note on a route',
    path: PLACES,
    text: '{"nodes": [], "routes": [{"relationId": "r", "waypoints": [{"x": 1, "y": 1}], "note": "mine"}]}',
    kept: true,
  },
  {
    what: 'two routes of one line',
    path: PLACES,
    text: '{"nodes": [], "routes": [{"relationId": "r", "waypoints": [{"x": 1, "y": 1}]}, {"relationId": "r", "waypoints": []}]}',
    kept: true,
  },
  {
    what: 'a route without bends',
    path: PLACES,
    text: '{"nodes": [], "routes": [{"relationId": "r", "waypoints": []}]}',
    kept: false,
  },
  {
    what: 'another form and order',
    path: ROLES,
    text: '[{"name":"A","id":"a","manages":false}]',
    kept: false,
  },
])('a file with $what is copied before a save only where it would lose it', async ({ path, text, kept }) => {
  // The row's file comes last, so for model.json it replaces the plain one. The board is always
  // there because a geometry file needs one to belong to.
  const { root, store } = await storeOver({
    'scope.json': header('A'),
    'model.json': MODEL,
    'diagrams/b.json': BOARD,
    [path]: text,
  })
  const { model, ...scope } = (await store.load(''))!
  const diagrams = model.diagrams.map((board) => diagramWithRoutes(board, edgeRoutesOf(board)))
  // Emptying roles and decisions makes the save drop their files, which is the moment their extra
  // contents would be lost.
  const next = { ...model, diagrams, roles: [], decisions: [] }
  const copies = await store.saveTogether([{ scope: { ...scope, model: next } }])
  expect(copies).toEqual(kept ? [`${path}.unread`] : [])
  expect((await filesIn(root))[`${path}.unread`]).toBe(kept ? text : undefined)
  // After the first save the folder holds only what the store itself would write, so a second one
  // finds nothing to copy; the earlier copy is not copied again.
  expect(await store.saveTogether([{ scope: (await store.load(''))! }])).toEqual([])
})

test('what stands in the place of a new scope is copied before it is written over', async () => {
  // There is no header in `a`, so no scope is there to load, and `[1]` is no model. The name for
  // its copy is already taken, which forces the numbered one, `.unread-2`.
  const { root, store } = await storeOver({ 'a/model.json': '[1]', 'a/model.json.unread': 'earlier' })
  expect(await store.saveTogether([{ scope: bareScope('a', 'A') }])).toEqual(['a/model.json.unread-2'])
  expect(await filesIn(root)).toMatchObject({
    'a/model.json': MODEL,
    'a/model.json.unread': 'earlier',
    'a/model.json.unread-2': '[1]',
  })
})

test.each([
  { damage: 'a model cut short', files: { 'model.json': '{ half a write' } },
  { damage: 'a list that a merge broke', files: { 'operating_model/roles.json': '<<<<<<< HEAD\n[]' } },
])('a scope with $damage is not saved, but may be put back whole', async ({ files }) => {
  const theirs = { 'docs/x.md': 'nobody’s', 'project.json': '{"formatVersion": 4, "name": "Older"}' }
  // `files` is spread last so that the damaged text takes the place of the good model.
  const { root, store } = await storeOver({
    'scope.json': header('A'),
    'model.json': MODEL,
    ...theirs,
    ...files,
  })
  // A damaged scope still loads, but it is marked, and the mark is what an ordinary save refuses.
  const scope = (await store.load(''))!
  const before = await filesIn(root)
  await expect(store.save(withRole(scope))).rejects.toMatchObject({ key: 'shell.unreadableNotSaved' })
  expect(await filesIn(root)).toEqual(before)

  // Each row damages exactly one file, so the first entry is the whole of it.
  const [path, text] = Object.entries(files)[0]!
  // `whole` says that the scope replaces everything, so the damage no longer blocks the save. Only
  // the damaged file is copied; the foreign files are neither copied nor changed.
  expect(await store.saveTogether([{ scope: bareScope('', 'A'), whole: true }])).toEqual([`${path}.unread`])
  expect(await readFile(join(root, `${path}.unread`), 'utf8')).toBe(text)
  expect((await store.load(''))?.unreadable).toBeUndefined()
  expect(await filesIn(root)).toMatchObject(theirs)
})

test('a save that would write over what a merge left open says which file to mend', async () => {
  const board = { id: 'b', name: 'B', kind: 'layer7', members: [] }
  const { root, store } = await storeOver({
    'a/scope.json': header('A'),
    'a/model.json': MODEL,
    'a/diagrams/b.json': stableJson(board),
    'a/diagrams/b.geometry.json': '<<<<<<< HEAD',
  })
  // Loads afresh on each call, so the second attempt sees the folder after the file was removed
  // and not the state that was refused.
  const change = async () => store.save(withRole((await store.load('a'))!))
  const files = 'a/diagrams/b.geometry.json'
  // The board itself reads; only its geometry does not. The error therefore names that one file,
  // with its path from the root, so the user knows what to mend.
  await expect(change()).rejects.toMatchObject({ key: 'folder.unreadInTheWay', params: { files } })
  await rm(join(root, files))
  await change()
  expect((await store.load('a'))?.model.responsibilities).toHaveLength(1)
})

test('a file that another program holds is reported, and outlives a save', async () => {
  const { root, store, said } = await storeOver(
    {
      'scope.json': header('A'),
      'model.json': MODEL,
      'decisions/0001-a.md': 'held',
      'docs/x.md': 'nobody’s',
    },
    { hides: (path: string) => path === 'decisions/0001-a.md' },
  )
  const scope = (await store.load(''))!
  // Both files are listed, one because it could not be read and one because it belongs to nobody.
  // Only the first is worth a report, as the last assertion shows.
  expect(scope.unread).toEqual(['decisions/0001-a.md', 'docs/x.md'])
  await store.save(withRole(scope))
  expect(await filesIn(root)).toMatchObject({ 'decisions/0001-a.md': 'held', 'docs/x.md': 'nobody’s' })
  // Compared as sets, because loading and saving both read the folder and may report the same file
  // more than once.
  expect(new Set(said())).toEqual(new Set(['a file of the scope could not be read']))
})

test.each(['scope.json', 'model.json'])('%s is no damaged file while somebody writes it', async (name) => {
  let reads = 0
  // The counter goes up only for the named file, since `&&` stops at any other path. Its first
  // read fails and each later one succeeds, like a file caught in the middle of being written.
  const isFirstRead = (path: string) => path === name && (reads += 1) === 1
  const { store } = await storeOver(
    { 'scope.json': header('A'), 'model.json': MODEL },
    { hides: isFirstRead },
  )
  // For scope.json the refused read falls here, and it must be tried again before the folder
  // counts as unreadable. `false` leaves out the dates.
  expect((await store.headers(false)).unreadable).toEqual([])
  await store.save(withRole((await store.load(''))!))
  expect((await store.load(''))?.model.responsibilities).toHaveLength(1)
})

test('text in another encoding is left as it is', async () => {
  const { root, store } = await storeOver({ 'scope.json': header('A'), 'decisions/0001-a.md': '' })
  // In Latin-1, É and é are the single bytes C9 and E9, which are not valid UTF-8 before a `t` or
  // a line break. Read as UTF-8 and written back, they would be lost.
  const latin = Buffer.from('---\nid: d\nnumber: 1\ntitle: \xC9t\xE9\nstatus: accepted\n---\n', 'latin1')
  await writeFile(join(root, 'decisions/0001-a.md'), latin)
  await store.save(withRole((await store.load(''))!))
  // Compares bytes: decoded as UTF-8, both sides could show the same replacement characters and
  // hide a change.
  expect((await readFile(join(root, 'decisions/0001-a.md'))).equals(latin)).toBe(true)
})

test('every folder that reads is listed, and every other one is named', async () => {
  const { store, said } = await storeOver(
    {
      'scope.json': header('Org'),
      'b/project.json': '{"formatVersion": 4, "name": "Older"}',
      'deep/er/scope.json': header('C', { version: 18 }),
      'later/scope.json': header('Later', { version: 20 }),
      'hidden/scope.json': header('Hidden'),
      'both/scope.json': header('Both'),
      'both/project.json': '{"formatVersion": 4, "name": "Older"}',
      '.dot/scope.json': header('Dot'),
      'docs/scope.json': header('Docs'),
    },
    { hides: (path: string) => path === 'hidden' },
  )
  const listing = await store.list()
  expect(listing).toMatchObject({ name: 'Org', unreadable: ['hidden', 'later'] })
  // Sorted by name and not by path: Both, C, Older. A folder with two headers takes its name from
  // scope.json, and deep/er is found although `deep` has no header.
  expect(listing.children.map(({ path, name }) => [path, name])).toEqual([
    ['both', 'Both'],
    ['deep/er', 'C'],
    ['b', 'Older'],
  ])
  // One report for the hidden folder and one for the later version. The folders .dot and docs are
  // passed over without a word, though their headers would read.
  expect(said()).toEqual(Array(2).fill('a folder of the tree could not be read'))
  // Empty although `b` and deep/er are of older forms: a folder that cannot be listed ends the
  // search, and the store then answers with nothing instead of a partial list.
  expect(await store.outdated()).toEqual([])
  // Here the failure reaches the caller, unlike in `list` and `outdated`, so that nobody takes a
  // partial set of models for the whole.
  await expect(store.models()).rejects.toThrow('refused')
})

/**
 * A scope in the older layout: project.json as its header, `connections` in the model and
 * positions in a placements file. notes.txt belongs to nobody and has to survive.
 */
const OLDER = {
  'a/project.json': '{"formatVersion": 3, "name": "Acme", "diagrams": ["sales"]}',
  'a/model.json': '{"elements": [{"id": "crm", "kind": "application", "name": "CRM"}], "connections": []}',
  'a/diagrams/sales.json': '{"id": "sales", "name": "Sales", "kind": "layer7"}',
  'a/diagrams/sales.placements.json': '{"placements": [{"elementId": "crm", "x": 1, "y": 2}]}',
  'a/notes.txt': 'mine',
}

test('a scope of an earlier version is written anew with all that it held', async () => {
  const { root, store } = await storeOver(OLDER)
  expect(await store.outdated()).toEqual(['a'])
  // `load` already gives the scope in today's form, so saving it back is what carries out the
  // upgrade. The revision is split off to serve as `expects`.
  const { revision, ...scope } = (await store.load('a'))!
  await store.saveTogether([{ scope, expects: revision, upgrades: true }])
  // The old header and the placements file are gone, their contents now in scope.json and
  // sales.geometry.json.
  expect(Object.keys(await filesIn(root)).toSorted()).toEqual([
    'a/diagrams/sales.geometry.json',
    'a/diagrams/sales.json',
    'a/model.json',
    'a/notes.txt',
    'a/scope.json',
  ])
  expect(await store.load('a')).toMatchObject({ model: scope.model })
  expect(await store.outdated()).toEqual([])
})

test('a damaged scope of an earlier version stays as it is', async () => {
  // The later key wins over the one from `OLDER`, so only the model is damaged.
  const { root, store } = await storeOver({ ...OLDER, 'a/model.json': '{ half' })
  await expect(store.save((await store.load('a'))!)).rejects.toMatchObject({
    key: 'shell.unreadableNotSaved',
  })
  expect(await filesIn(root)).toEqual({ ...OLDER, 'a/model.json': '{ half' })
})

test('the revision of a scope is that of its own files', async () => {
  const { root, store } = await storeOver({
    'scope.json': header('A'),
    'model.json': MODEL,
    'b/scope.json': header('B', { version: 18 }),
    'notes.txt': '',
  })
  const { revision } = (await store.load(''))!
  // A scope below the root has its own revision, so a change in its header must leave the root's
  // as it was.
  await writeFile(join(root, 'b/scope.json'), header('C', { version: 18 }))
  await writeFile(join(root, 'notes.txt'), 'changed')
  expect(await store.revisionNow('')).toBe(revision)
  expect(await store.outdated()).toEqual(['b'])
  // One more line break leaves the model's meaning the same, yet the revision changes: it follows
  // the file as it stands on disk, not the records read from it.
  await writeFile(join(root, 'model.json'), `${MODEL}\n`)
  expect(await store.revisionNow('')).not.toBe(revision)
})
