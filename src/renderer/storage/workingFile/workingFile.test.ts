import { type Zippable, unzipSync, zipSync } from 'fflate'
import { expect, test, vi } from 'vitest'

import type { Observation } from '#renderer/model/kinds/observation.ts'
import { writeRefusals } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { changeScope } from '#renderer/model/repositories/changeScopes.ts'
import type { CarriedScope, OpenedWorkingFile } from '#renderer/model/repositories/interchange.ts'
import { readWhole } from '#renderer/model/repositories/readWhole.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { isScopeMoved, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { watchRepositories } from '#renderer/model/repositories/watchRepositories.ts'
import { emptyContent } from '#renderer/model/scopes/scopeContent.ts'
import { type StoredScope, bareScope } from '#renderer/model/scopes/scopeSummary.ts'
import { ShellError } from '#shared/words/shellError.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { openedFolder } from '#test/drivers/openedFolder.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { memoryRepositories } from '../browser/memoryRepositories.ts'
import { carryScopes } from './packWorkingFile.ts'
import { WORKING_FILE_INTERCHANGE } from './workingFileInterchange.ts'

const { bringIn, carryOut, check, open } = WORKING_FILE_INTERCHANGE

/** Begins each line of an archive's directory. */
const DIRECTORY_ENTRY = 0x504b0102
const PNG = 'data:image/png;base64,iVBORw0KGgo='
const board = { id: 'b', kind: 'layer7', name: 'Board', members: [], geometry: { nodes: [] } } as const
const crm = { id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live' } as const

const scope = (path: string, model: Partial<StoredScope['model']> = {}): CarriedScope => {
  const bare = bareScope(path, path)
  return { ...bare, model: { ...bare.model, diagrams: [board], ...model }, activeDiagramId: 'b' }
}
const fileOf = (top: CarriedScope, ...rest: CarriedScope[]) => ({ top, rest, unopened: [] })

async function organisationWith(file: OpenedWorkingFile): Promise<Repositories> {
  const repositories = memoryRepositories()
  await bringIn(repositories, file)
  return repositories
}

async function openedAt(at: string, bytes: Uint8Array): Promise<OpenedWorkingFile> {
  const file = await open(bytes, at)
  if ('refused' in file) throw new Error(file.refused)
  return file
}

/** What arrives of a file where nothing is yet. */
async function arrivalOf(file: OpenedWorkingFile) {
  const into = await organisationWith(file)
  return check(file, (paths) => readWhole(into, paths))
}

const ACME = fileOf(
  {
    ...scope('', { name: 'Ünïcode Map!', elements: [{ ...crm, description: '![](image:é.png)' }] }),
    imageLibrary: [{ file: 'é.png', url: PNG }],
  },
  scope('sales'),
  scope('sales/eu'),
)

test('an organisation travels whole, in the same bytes every time', async () => {
  const from = await organisationWith(ACME)
  await from.people.add({ name: 'Ada' })
  const carried = await carryOut(from)
  expect(carried).toMatchObject({ name: 'unicode-map.tolmar', without: [] })
  expect((await carryOut(from)).bytes).toEqual(carried.bytes)

  const file = await openedAt('home', carried.bytes)
  expect(file.people).toMatchObject([{ name: 'Ada' }])
  await expect(arrivalOf(file)).resolves.toEqual({
    accounted: true,
    scopes: [
      { address: 'home', name: 'Ünïcode Map!' },
      { address: 'home/sales', name: 'sales' },
      { address: 'home/sales/eu', name: 'sales/eu' },
    ],
    totals: { scopes: 3, views: 3, parts: 14 },
  })
})

test.each(['apply', 'create'] as const)(
  'of a file whose “%s” failed nothing lands, and nothing waits for another try',
  async (write) => {
    const kept = memoryRepositories()
    vi.spyOn(kept.scopes, write).mockRejectedValueOnce(new ShellError('shell.storageFull'))
    const refused = writeRefusals(vi.fn(), vi.fn())
    const landing = bringIn(watchRepositories(kept, refused), ACME)
    expect(refused.underway()).toBe(1)
    await expect(landing).rejects.toThrow('shell.storageFull')
    expect([refused.list(), (await kept.scopes.tree()).root.children]).toEqual([[], []])
  },
)

test.each([
  { drawn: 'before', stays: 'Mine' },
  { drawn: 'while', stays: 'Mine' },
  { drawn: 'never', stays: ACME.top.model.name },
])(
  'an untouched folder takes a file, but not over what somebody draws $drawn it lands',
  async ({ drawn, stays }) => {
    const { repositories } = openedFolder(grantedFolder(await temporaryFolder({})))
    const { scopes } = repositories
    const draws = async () => {
      const content = { ...emptyContent('Mine'), images: [] }
      const { id } = (await scopes.tree()).root
      await scopes.apply([{ scope: id, steps: [stepOf({ type: 'scope.replace', content })] }])
    }
    if (drawn === 'before') await draws()
    const create = scopes.create.bind(scopes)
    vi.spyOn(scopes, 'create').mockImplementation(async (...place) => {
      if (drawn === 'while') await draws()
      return create(...place)
    })
    const refused = await bringIn(repositories, ACME, { untouched: true }).then(() => false, isScopeMoved)
    expect(refused).toBe(stays === 'Mine')
    expect((await scopes.tree()).root.name).toBe(stays)
  },
)

test('a file is refused where somebody writes while its pictures arrive', async () => {
  const repositories = memoryRepositories()
  const { scopes, images } = repositories
  const put = images.put.bind(images)
  vi.spyOn(images, 'put').mockImplementation(async (...picture) => {
    await changeScope(scopes, '', () => [{ type: 'project.settings', patch: { name: 'Mine' } }])
    return put(...picture)
  })
  expect(await bringIn(repositories, ACME).then(() => false, isScopeMoved)).toBe(true)
  expect((await scopes.tree()).root.name).toBe('Mine')
})

test('a file that other programs unpacked and packed again opens as it was', async () => {
  const entries = unzipSync((await carryOut(await organisationWith(ACME))).bytes)
  const folder = Object.entries(entries).map(([name, bytes]) => [`my copy/${name.normalize('NFD')}`, bytes])
  const again = zipSync({
    'my copy/': new Uint8Array(),
    '__MACOSX/my copy/._scope.json': new Uint8Array(4),
    ...(Object.fromEntries(folder) as Zippable),
  })
  // They write names in UTF-8 and do not say so.
  const view = new DataView(again.buffer)
  for (let at = 0; at < again.length - 4; at += 1) {
    if (view.getUint32(at) === DIRECTORY_ENTRY) again[at + 9]! &= ~8
  }

  const arrival = await arrivalOf(await openedAt('', again))
  expect(arrival).toMatchObject({ accounted: true, totals: { scopes: 3 } })
  expect(arrival.short).toBeUndefined()
})

const textOf = (content: unknown) => (typeof content === 'string' ? content : JSON.stringify(content))
const packed = (files: Readonly<Record<string, unknown>>) =>
  zipSync(
    Object.fromEntries(
      Object.entries(files).map(([name, content]) => [name, new TextEncoder().encode(textOf(content))]),
    ),
    { level: 0, mtime: new Date(1980, 0, 1) },
  )
const header = (name: string) => ({ name, diagrams: [] })

test.each<{
  what: string
  files: Readonly<Record<string, unknown>>
  opens: readonly string[]
  unopened?: string[]
}>([
  {
    what: 'scopes side by side',
    files: { 'a/scope.json': header('A'), 'b/scope.json': header('B') },
    opens: ['x', 'x/b'],
  },
  {
    what: 'scopes below that are damaged',
    files: {
      'scope.json': header('A'),
      'b/scope.json': '{',
      'c/scope.json': header('C'),
      'c/model.json': '{',
    },
    opens: ['x'],
    unopened: ['b', 'c'],
  },
  {
    what: 'names that lead elsewhere',
    files: {
      'scope.json': header('A'),
      '../b/scope.json': header('B'),
      '/c/scope.json': header('C'),
      'C:/d/scope.json': header('D'),
      'e\\scope.json': header('E'),
      './f/scope.json': header('F'),
      'My notes/scope.json': header('G'),
    },
    opens: ['x'],
    unopened: ['My notes'],
  },
])(
  'an archive of $what opens as far as it is sound, and says the rest',
  async ({ files, opens, unopened = [] }) => {
    const file = await openedAt('x', packed(files))
    expect([file.top, ...file.rest].map(({ path }) => path)).toEqual(opens)
    expect(file.unopened).toEqual(unopened)
    const { short } = await arrivalOf(file)
    expect(short?.scopes.map(({ name, absent }) => absent && name) ?? []).toEqual(unopened)
  },
)

test.each([
  {
    what: 'somebody without a name in the app',
    people: [{ id: 'x' }, { id: 'ada', pseudonym: 'A' }],
    read: 1,
  },
  { what: 'no form at all', people: 'everybody', read: 0 },
])('a file whose list of people has $what opens, and says that it holds more', async ({ people, read }) => {
  const file = await openedAt(
    '',
    packed({ 'scope.json': header('A'), '.brackwyn-architecture/people.json': { people } }),
  )
  expect(file.people?.length ?? 0).toBe(read)
  expect((await arrivalOf(file)).short).toEqual({ scopes: [], omitted: [], people: true })
})

const sound = packed({ 'scope.json': header('Acme'), 'docs/long.md': 'text '.repeat(99) })
/** An archive of one file that says to unpack to this size. */
function stating(size: number, content: Uint8Array): Uint8Array {
  const archive = zipSync({ 'scope.json': content })
  const view = new DataView(archive.buffer)
  for (let at = 0; at < archive.length - 4; at += 1) {
    if (view.getUint32(at) === DIRECTORY_ENTRY) view.setUint32(at + 24, size, true)
  }
  return archive
}
const aName = new TextEncoder().encode('{"name": "A"}')
/** So much that it is unpacked piece by piece. */
const longName = new TextEncoder().encode(
  `{"name": "${Array.from({ length: 40_000 }, (_, at) => (at * 7919).toString(36)).join('')}"}`,
)

test.each([
  { what: 'notes alone', bytes: packed({ 'notes.md': 'x' }), refused: 'shell.unknownFile' },
  { what: 'a model without a scope', bytes: packed({ 'model.json': {} }), refused: 'shell.unknownFile' },
  {
    what: 'a damaged model',
    bytes: packed({ 'scope.json': header('A'), 'model.json': '<<<<<<<' }),
    refused: 'shell.unknownFile',
  },
  { what: 'a cut end', bytes: sound.slice(0, -30), refused: 'shell.unknownFile' },
  { what: 'one changed letter', bytes: sound.with(sound.indexOf(0x41), 0x42), refused: 'shell.unknownFile' },
  {
    what: 'sizes that no page could hold',
    bytes: stating(2 ** 31, aName),
    refused: 'shell.unknownFile',
  },
  { what: 'more in it than it states', bytes: stating(1, aName), refused: 'shell.unknownFile' },
  { what: 'far more in it than it states', bytes: stating(99, longName), refused: 'shell.unknownFile' },
  { what: 'no archive at all', bytes: Uint8Array.of(0x50, 0x4b, 3, 4), refused: 'shell.unknownFile' },
  {
    what: 'an older scope without a view',
    bytes: packed({ 'project.json': { formatVersion: 4, name: 'A' } }),
    refused: 'shell.workingFileNoDiagrams',
  },
  { what: 'neither form', bytes: Uint8Array.of(0xff, 0), refused: 'shell.unknownFile' },
  {
    what: 'a document without views',
    bytes: new TextEncoder().encode('{"model": {"diagrams": []}}'),
    refused: 'shell.workingFileNoDiagrams',
  },
  {
    what: 'a document of nonsense',
    bytes: new TextEncoder().encode('{"model": {"diagrams": [{}], "decisions": 7}}'),
    refused: 'shell.unknownFile',
  },
])('a file with $what is refused', async ({ bytes, refused }) => {
  await expect(open(bytes, '')).resolves.toEqual({ refused })
})

test('what is unpacked piece by piece comes out whole', async () => {
  const { name } = JSON.parse(new TextDecoder().decode(longName)) as { readonly name: string }
  const archive = stating(longName.length, longName)
  expect(archive.length).toBeGreaterThan(2 ** 16)
  await expect(open(archive, '')).resolves.toMatchObject({ top: { model: { name } } })
})

test('a document of one scope opens with its records checked', async () => {
  const { path: _path, ...stored } = scope('', { name: 'Acme', elements: [crm] })
  const file = await openedAt(
    'x',
    new TextEncoder().encode(JSON.stringify({ ...stored, activeDiagramId: 'gone' })),
  )
  expect(file.top).toMatchObject({
    path: 'x',
    activeDiagramId: 'b',
    model: { name: 'Acme', elements: [crm] },
  })
})

test('a part travels with the people it names, and a copy for others says no names', async () => {
  const from = await organisationWith(fileOf(scope(''), scope('sales'), scope('hr')))
  const added = await Promise.all(['Ada', 'Bob'].map((name) => from.people.add({ name })))
  const [ada] = added.map((written) => ('person' in written ? written.person : undefined))
  const signer = { name: { person: ada!.id }, signedAs: 'Ada' }
  const decision = {
    id: 'd',
    number: 1,
    title: 'D',
    status: 'proposed',
    date: '2026-01-01',
    body: '',
  } as const
  const observation: Observation = {
    id: 'o',
    number: 1,
    title: 'O',
    date: '2026-01-01',
    impact: 'minor',
    seen: 1,
    body: '',
    history: [],
    recordedBy: { name: 'Bob', account: 'bob@server' },
  }
  const held = scope('sales', {
    decisions: [{ ...decision, signers: [signer] }],
    observations: [observation],
  })

  const copyOf = async (withoutNames: boolean) => {
    const { bytes } = await carryOut(from, { from: 'sales', held: [held], withoutNames })
    const { top, rest, people } = await openedAt('', bytes)
    const { decisions, observations } = top.model
    return { rest, people, signers: decisions?.[0]?.signers, by: observations?.[0]?.recordedBy }
  }
  await expect(copyOf(false)).resolves.toEqual({
    rest: [],
    people: [ada],
    signers: [signer],
    by: { name: 'Bob' },
  })
  const { name: _name, ...nameless } = ada!
  await expect(copyOf(true)).resolves.toEqual({
    rest: [],
    people: [nameless],
    signers: [{ name: { person: ada!.id } }],
    by: undefined,
  })
})

test('scopes of an organisation that nobody named keep their places in a copy', async () => {
  const from = await organisationWith(fileOf(scope('a'), scope('a/b'), scope('b')))
  const file = await openedAt('', (await carryOut(from)).bytes)
  expect([file.top, ...file.rest].map(({ path }) => path)).toEqual(['', 'a', 'b', 'a/b'])
})

test('a picture whose bytes are gone stays behind, and both sides are told', async () => {
  const from = await organisationWith(ACME)
  const lost = {
    name: 'lost.png',
    mediaType: 'image/png',
    contentAddress: 'sha256:0',
    size: 1,
    width: 0,
    height: 0,
  }
  const carried = await carryOut(from, { held: [{ ...scope('sales'), images: [lost] }] })
  expect(carried.without).toEqual(['sales/images/lost.png'])
  const { short } = await arrivalOf(await openedAt('x', carried.bytes))
  expect(short).toEqual({ scopes: [], omitted: [{ address: 'x/sales', parts: 1 }] })
})

test('a copy of a folder says which records did not read and stay behind, also of an open scope', async () => {
  const root = await temporaryFolder({
    'scope.json': '{"name": "Acme"}',
    'model.json': '{}',
    'decisions/0001-git.md': '<<<<<<< HEAD',
    'docs/guide.md': 'of the code beside it',
  })
  const { repositories } = openedFolder(grantedFolder(root))
  const without = ['decisions/0001-git.md']
  expect(await carryOut(repositories, { held: [scope('', { name: 'Acme' })] })).toMatchObject({ without })
})

test('pictures whose names a library cannot tell apart get new ones, and texts follow', async () => {
  const top = {
    ...scope('', { elements: [{ ...crm, description: '![](image:Logo.png) ![](<image:my logo.png>)' }] }),
    imageLibrary: ['logo.png', 'Logo.png', 'my logo.png'].map((file) => ({ file, url: PNG })),
  }
  const file = await openedAt('', (await carryScopes([top])).bytes)

  expect(file.top.imageLibrary?.map((picture) => picture.file)).toEqual([
    'Logo.png',
    'logo-2.png',
    'my-logo.png',
  ])
  expect(file.top.model.elements[0]?.description).toBe('![](image:Logo.png) ![](image:my-logo.png)')
  expect((await arrivalOf(file)).short).toBeUndefined()
})
