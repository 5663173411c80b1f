import { join } from 'node:path'

import { expect, onTestFinished, test, vi } from 'vitest'

import type { AppWindow } from '#desktop/runtime.ts'
import { hostWindow } from '#test/drivers/hostWindow.ts'
import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { registerFileChannels } from './fileChannels.ts'
import { FolderWatches } from './folderWatches.ts'
import { RecentFolders } from './recentFolders.ts'

const bytes = new TextEncoder().encode('new')

/** A page, and a folder that its person has chosen for it. */
async function pageWithFolder(files: Record<string, string>, own: Partial<AppWindow> = {}) {
  const root = await temporaryFolder(files)
  await registerFileChannels({
    recents: new RecentFolders(await temporaryFolder(), () => {}),
    watches: new FolderWatches(() => {}),
    words: () => ({ choose: 'Choose', save: 'Save' }),
    name: 'Workbench',
  })
  const page = hostWindow({ chooseFolder: async () => root, ...own })
  await expect(page.ask('files:chooseDirectory')).resolves.toMatchObject({ root })
  return { root, page }
}

test('a page works in the folder its person chose', async () => {
  const { root, page } = await pageWithFolder({ 'a.md': 'old' })
  const print = await page.ask('files:write', root, 'a.md', bytes)

  await expect(page.ask('files:read', root, 'a.md')).resolves.toEqual({
    ...Object(print),
    bytes: Buffer.from(bytes),
  })
  await expect(page.ask('files:fingerprint', root, 'a.md')).resolves.toEqual(print)
  await expect(page.ask('files:create', root, 'a.md', bytes)).resolves.toBe(false)
  await page.ask('files:makeDirectory', root, 'notes/deep')
  await page.ask('files:writeTogether', root, [{ path: 'notes/b.md', bytes }], ['a.md'])
  await page.ask('files:move', root, 'notes/b.md', 'c.md')
  await page.ask('files:remove', root, 'notes', { recursive: true })
  const stamp = await page.ask('files:stamp', root, 'c.md')
  expect(stamp).toMatchObject({ size: 3 })
  await expect(page.ask('files:list', root, '')).resolves.toEqual([{ name: 'c.md', kind: 'file', stamp }])
  await expect(page.ask('files:recentDirectories')).resolves.toMatchObject([{ root }])
})

test('what is not there reads as nothing, what cannot be read fails', async () => {
  const { root, page } = await pageWithFolder({ 'a.md': '' })
  for (const ask of ['files:read', 'files:list', 'files:fingerprint', 'files:stamp']) {
    for (const path of ['b.md', 'a.md/b.md', '../a.md']) {
      await expect(page.ask(ask, root, path)).resolves.toBeUndefined()
    }
  }
  await expect(page.ask('files:read', root, '')).resolves.toBeUndefined()
  await expect(page.ask('files:list', root, 'x'.repeat(300))).rejects.toThrow(
    'NotReadableError: ENAMETOOLONG',
  )
})

test('outside a granted folder nothing is read or changed, whatever a page sends', async () => {
  const { root, page } = await pageWithFolder({ 'deep/a.md': 'old' })
  const inner = join(root, 'deep')

  await expect(page.ask('files:read', inner, 'a.md')).resolves.toBeUndefined()
  for (const [ask, ...args] of [
    ['write', inner, 'a.md', bytes],
    ['create', inner, 'b.md', bytes],
    ['makeDirectory', inner, 'b'],
    ['move', inner, 'a.md', 'b.md'],
    ['remove', inner, 'a.md', {}],
    ['writeTogether', inner, [{ path: 'a.md', bytes }], []],
    ['write', root, '../a.md', bytes],
    ['write', root, '', bytes],
    ['write', root, 'deep/a.md', 'new'],
    ['writeTogether', root, [{ path: 'deep/a.md', bytes: 'new' }], []],
    ['writeTogether', root, [{ path: 'deep/a.md', bytes }], [7]],
    ['remove', root, 'deep/../..', { recursive: true }],
    ['saveDocument', 'a.md', 'new', ''],
    ['printToPdf', '210', 297],
  ] as const) {
    await expect(page.ask(`files:${ask}`, ...args)).rejects.toThrow('shell.pathRefused')
  }
  await expect(filesIn(root)).resolves.toEqual({ 'deep/a.md': 'old' })
})

test('a document lands where the person says, and nowhere when they cancel', async () => {
  const folder = await temporaryFolder({ 'may.tolmar': 'old' })
  vi.stubEnv('XDG_DATA_HOME', folder)
  onTestFinished(() => void vi.unstubAllEnvs())
  const asked: unknown[] = []
  const chooseSave: AppWindow['chooseSave'] = async ({ name }) => {
    asked.push(name)
    return asked.length > 1 ? undefined : join(folder, 'may.tolmar')
  }
  const { page } = await pageWithFolder({}, { chooseSave })
  const save = () => page.ask('files:saveDocument', 'exports/work.tolmar', bytes, 'application/zip')

  await expect(save()).resolves.toBe('may.tolmar')
  await expect(save()).resolves.toBe(false)
  expect(asked).toEqual(['work.tolmar', 'work.tolmar'])
  await expect(filesIn(folder)).resolves.toEqual({
    'may.tolmar': 'new',
    'recently-used.xbel': expect.stringContaining('may.tolmar'),
  })
})
