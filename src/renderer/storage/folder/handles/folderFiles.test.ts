/*
 * Runs the path helpers against a folder reached through the host and one as a browser grants it,
 * and compares what is then on disk, so that both kinds must behave alike. Two smaller tests cover
 * a refused write and the order in which `Lru` lets entries go.
 */
import { expect, test } from 'vitest'

import { desktopFolder } from '#test/drivers/desktopFolder.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import type { DirectoryHandleLike } from './directoryHandle.ts'
import { createAt, fileAt, filesUnder, folderAt, removeAt, textAt, writeAt } from './folderFiles.ts'
import { IpcDirectoryHandle } from './hostDirectoryHandle.ts'
import { Lru } from './recentlyUsed.ts'

const HOMES: readonly { home: string; open(root: string): Promise<DirectoryHandleLike> }[] = [
  {
    home: 'on the desktop',
    open: async (root) => new IpcDirectoryHandle((await desktopFolder(root)).files, root, 'work'),
  },
  { home: 'in a tab', open: async (root) => grantedFolder(root) },
]

test.each(HOMES)('files are reached by their path $home', async ({ open }) => {
  const root = await temporaryFolder({ 'a/b.md': 'b', 'a/own/c': '', 'own/d': '' })
  const folder = await open(root)

  // Empty segments are dropped, so doubled and trailing slashes do no harm.
  expect(await textAt(folder, 'a//b.md/')).toBe('b')
  // In turn: no name at all, no such file, no such folder, and a path that leads through a file.
  // Each counts as absent, not as a failure.
  for (const path of ['', 'b.md', 'x/b.md', 'a/b.md/c']) {
    expect([await fileAt(folder, path), await removeAt(folder, path)]).toEqual([undefined, undefined])
  }
  expect(await folderAt(folder, 'a/b.md')).toBeUndefined()
  // Only the "own" at the top is skipped; for "a/own" the path above is "a".
  const found = await filesUnder(folder, (name, within) => name === 'own' && within === '')
  expect(found.map(({ path }) => path).toSorted()).toEqual(['a/b.md', 'a/own/c'])

  expect(await createAt(folder, 'a/b.md', 'other')).toBe(false)
  expect(await createAt(folder, 'new/deep/e.md', 'e')).toBe(true)
  await writeAt(folder, 'a/b.md', 'written')
  await removeAt(folder, 'own', true)
  expect(await filesIn(root)).toEqual({ 'a/b.md': 'written', 'a/own/c': '', 'new/deep/e.md': 'e' })
})

test('a write that fails leaves the file as it was, and no empty one', async () => {
  const root = await temporaryFolder({ 'a.md': 'a' })
  const folder = grantedFolder(root, { refuses: (path) => path.endsWith('.md') })
  for (const path of ['a.md', 'b.md']) await expect(writeAt(folder, path, 'new')).rejects.toThrow('refused')
  expect(await filesIn(root)).toEqual({ 'a.md': 'a' })
})

test('the entry that was longest not used makes room', () => {
  const held = new Lru<string, number>(2)
  held.set('a', 1)
  held.set('b', 2)
  // Reading "a" makes "b" the one longest not used. Setting "a" again replaces its value without
  // needing room, so "c" pushes out "b".
  expect(held.get('a')).toBe(1)
  held.set('a', 3)
  held.set('c', 4)
  expect(['a', 'b', 'c'].map((key) => held.get(key))).toEqual([3, undefined, 4])
})
