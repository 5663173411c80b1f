/*
 * The tests run moves, removals and creations on real files in a fresh temporary folder. Each then
 * compares what the folder holds with `FILES`, so a refusal has to leave the files as they were.
 */
import { readlink, symlink } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { createFile } from './createFile.ts'
import { moveEntry, removeEntry } from './moveEntry.ts'

/**
 * The history lies below `work/deep`, so refusing `work` takes a look further down than its own
 * entries.
 */
const FILES = { 'a.md': 'a', 'notes/b.md': 'b', 'work/deep/.git/config': '' }

async function folderWithLinks() {
  const root = await temporaryFolder(FILES)
  // `filesIn` does not list this link, so comparisons with `FILES` hold while it stands.
  await symlink('notes', join(root, 'alias'))
  return root
}

test('a file and a folder with all it holds move, their new folders being made', async () => {
  const root = await folderWithLinks()
  await moveEntry(root, 'notes', 'x/Notes')
  await moveEntry(root, 'a.md', 'x/Notes/a.md')

  const { 'a.md': a, 'notes/b.md': b, ...others } = FILES
  await expect(filesIn(root)).resolves.toEqual({ ...others, 'x/Notes/a.md': a, 'x/Notes/b.md': b })
})

// Each row is stopped by a different check in `moveEntry`. The link, for one, passes
// `insideOrRefused`, which follows it to `notes`, and is refused only by the `lstat` of the entry
// itself.
test.each([
  { what: 'the root', from: '', to: 'x' },
  { what: 'something that is not there', from: 'c.md', to: 'd.md' },
  { what: 'a link', from: 'alias', to: 'other' },
  { what: 'a file over another', from: 'a.md', to: 'notes/b.md' },
  { what: 'a folder into itself', from: 'notes', to: 'notes/deep/notes' },
  { what: 'a folder that holds a history', from: 'work', to: 'play' },
  { what: 'anything out of the root', from: 'a.md', to: '../a.md' },
])('moving $what is refused', async ({ from, to }) => {
  const root = await folderWithLinks()
  await expect(moveEntry(root, from, to)).rejects.toThrow('shell.pathRefused')
  await expect(filesIn(root)).resolves.toEqual(FILES)
})

test('removing takes a link and not what it leads to, and nothing that holds a history', async () => {
  const root = await folderWithLinks()
  await removeEntry(root, 'alias', true)
  // The path resolves through its nearest standing folder, the root, and `removeEntry` then
  // returns early because nothing stands there.
  await removeEntry(root, 'not/there.md', false)
  await expect(readlink(join(root, 'alias'))).rejects.toThrow('ENOENT')
  await expect(removeEntry(root, 'work', true)).rejects.toThrow('shell.pathRefused')
  await expect(removeEntry(root, '', true)).rejects.toThrow('shell.pathRefused')
  // This error comes from `rm`, whose `force` excuses only missing paths, so it does not carry the
  // `shell.pathRefused` key.
  await expect(removeEntry(root, 'notes', false)).rejects.toBeInstanceOf(Error)
  await expect(filesIn(root)).resolves.toEqual(FILES)

  await removeEntry(root, 'notes', true)
  await expect(filesIn(root)).resolves.not.toHaveProperty('notes/b.md')
})

test('a file is created only where nothing stands', async () => {
  const root = await folderWithLinks()
  const bytes = new TextEncoder().encode('new')

  await expect(createFile(root, 'a.md', bytes)).resolves.toBe(false)
  await expect(createFile(root, 'notes', bytes)).resolves.toBe(false)
  await expect(createFile(root, 'new/c.md', bytes)).resolves.toBe(true)
  // `a.md` still holds `a`, so the refused creation wrote nothing into it.
  await expect(filesIn(root)).resolves.toEqual({ ...FILES, 'new/c.md': 'new' })
})
