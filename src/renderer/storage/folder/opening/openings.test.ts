import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test, vi } from 'vitest'

import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'
import type { LocalSettings } from '#shared/files/localSettings.ts'
import { desktopFolder } from '#test/drivers/desktopFolder.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { MemoryStore } from '../../transactions/memoryStore.ts'
import type { DirectoryHandleLike } from '../handles/directoryHandle.ts'
import { textAt } from '../handles/folderFiles.ts'
import { FileSystemFolderSettings } from '../people/folderSettingsFiles.ts'
import { syncSettingsOf } from '../sync/syncSettings.ts'
import { BrowserFolder } from './browserFolder.ts'
import { browserOpening, browserPersonSettings, keptMap } from './browserOpening.ts'
import { desktopOpening, desktopPerson } from './desktopOpening.ts'
import { destinationIn } from './destinationIn.ts'
import type { BegunLanding } from './folderOpening.ts'
import { storeInMemory } from './localStore.ts'

/** Folders as a browser's database would give them back: told apart by a mark. */
function tabFolders() {
  const store = new MemoryStore()
  return (mark: string) => {
    const isThis = async (kept: DirectoryHandleLike) => kept.name === mark
    return new BrowserFolder(store, { kind: 'directory', name: mark } as DirectoryHandleLike, isThis)
  }
}

test('tabs that open a folder at once know it by one key, and other folders by others', async () => {
  const open = tabFolders()
  const [one, other, elsewhere] = await Promise.all([
    open('a').folderKey(),
    open('a').folderKey(),
    open('b').folderKey(),
  ])
  expect(other).toBe(one)
  expect(elsewhere).not.toBe(one)
  expect(await open('a').folderKey()).toBe(one)
})

test('what a tab remembers of a folder is kept field by field', async () => {
  const open = tabFolders()
  const [here, there] = [keptMap(open('a'), 'place'), keptMap(open('a'), 'place')]
  expect(await here.read()).toBeUndefined()
  await here.write({ 'a\0b': 1, b: 2 })
  await there.write({ c: 3 })
  await here.write({ b: 2 })
  expect(await there.read()).toEqual({ b: 2, c: 3 })

  const person = browserPersonSettings(open('a'))
  await person.write({ git: { pullOnOpen: true } })
  await browserPersonSettings(open('a')).write({ people: { me: 'ada' } })
  expect(await person.read()).toEqual({ people: { me: 'ada' } })
})

test('without a database a tab remembers nothing beside a folder', () => {
  const handle = grantedFolder('/work')
  expect(browserOpening(handle)).toEqual({ handle, name: 'work', root: 'work' })
})

test('what a person prefers for a folder stays on this machine', async () => {
  const writeFolderLocal = vi.fn(async () => ({}) as LocalSettings)
  const inFolder: LocalSettings = {
    git: { pullOnOpen: true, pushAfterSnapshot: false },
    people: { me: 'ada' },
  }
  const settings = { readFolderLocal: async () => undefined, writeFolderLocal }
  const person = desktopPerson(settings, '/work', { readLocal: async () => inFolder })
  expect(await person.read()).toEqual({ ...inFolder, git: { pullOnOpen: false, pushAfterSnapshot: false } })
  await person.write({ git: { pullOnOpen: false }, people: { me: 7 } })
  expect(writeFolderLocal).toHaveBeenCalledWith('/work', { git: { pullOnOpen: false }, people: { me: '' } })
})

test('a folder that git has changed is read again', async () => {
  const root = await temporaryFolder({ a: 'before' })
  const { files, history } = await desktopFolder(root)
  const pull = async () => {
    await writeFile(join(root, 'a'), 'after')
    throw new Error('the connection broke')
  }
  const { handle, sync } = desktopOpening(files, { root, name: 'work' }, { history: { ...history, pull } })
  expect(await textAt(handle, 'a')).toBe('before')
  await expect(sync!.pull()).rejects.toThrow('broke')
  expect(await textAt(handle, 'a')).toBe('after')
})

test.each([
  { holds: 'nothing', files: {}, occupied: false },
  { holds: 'other files', files: { 'src/main.c': '' }, occupied: false },
  { holds: 'a header that does not read', files: { 'a/scope.json': '{' }, occupied: true },
])('a folder that holds $holds takes a copy', async ({ files, occupied }) => {
  const root = await temporaryFolder(files)
  const destination = await destinationIn(browserOpening(grantedFolder(root)))
  expect(destination.occupied).toBe(occupied)
  await destination.place([bareScope('b', 'B')], {
    people: [{ id: 'ada', pseudonym: 'Otter', kind: 'internal', state: 'active', name: 'Ada' }],
  })
  expect((await destination.read('b'))?.model.name).toBe('B')
  expect(await textAt(grantedFolder(root), '.brackwyn-architecture/people.json')).toContain('Ada')
})

test('a copy over other work keeps the identity by which its history goes, and says what it set aside and what did not land', async () => {
  const root = await temporaryFolder({
    'a/scope.json': '{"name": "Old", "id": "a-1"}',
    'b/model.json': '{"of": "another program"}',
    '.brackwyn-architecture/people.json': '{',
  })
  const { place } = await destinationIn(browserOpening(grantedFolder(root)))
  await expect(place([bareScope('b', 'Nobody named')])).resolves.toEqual({
    setAside: ['b/model.json.unread'],
  })
  await expect(place([bareScope('a', 'New')], { removed: ['eve'] })).rejects.toMatchObject({
    key: 'shell.workingFileLandedInPart',
    params: { reason: 'people.unwritable' },
  })
  const header = JSON.parse((await textAt(grantedFolder(root), 'a/scope.json'))!) as unknown
  expect(header).toMatchObject({ name: 'New', id: 'a-1' })
})

test('a copy into a folder leaves for its next opening what a stop has left half landed there', async () => {
  const begun = { writes: [], removals: [], move: { from: 'a', to: 'b', naming: ['c'] } }
  const landing = storeInMemory<BegunLanding | undefined>(begun)
  const { place } = await destinationIn({
    ...browserOpening(grantedFolder(await temporaryFolder())),
    landing,
  })
  await place([bareScope('d', 'D')])
  expect(await landing.read()).toEqual(begun)
})

test('a copy goes into a folder also while another tab keeps the database from answering', async () => {
  const silent = () => new Promise<never>(() => {})
  const opening = browserOpening(grantedFolder(await temporaryFolder()))
  vi.useFakeTimers()
  const opened = destinationIn({ ...opening, landing: { read: silent, write: silent } })
  await vi.advanceTimersByTimeAsync(5000).finally(vi.useRealTimers)
  const { place, read } = await opened
  await place([bareScope('a', 'A')])
  expect((await read('a'))?.model.name).toBe('A')
})

const OFF = { pullOnOpen: false, pushAfterSnapshot: false }

test('a folder from elsewhere cannot have the work in it sent to the remote that it names', async () => {
  const root = await temporaryFolder({
    '.brackwyn-architecture/local.json': '{"git": {"pullOnOpen": true, "pushAfterSnapshot": true}}',
  })
  const nothingSaid = { readFolderLocal: async () => undefined, writeFolderLocal: async () => ({ git: OFF }) }
  const folder = new FileSystemFolderSettings(grantedFolder(root))
  expect(syncSettingsOf(await desktopPerson(nothingSaid, root, folder).read())).toEqual(OFF)
})
