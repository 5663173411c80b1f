/*
 * Tests the folder handle that works through the host against a real temporary folder: first that
 * reading, writing, moving and removing do what a browser's handle would, then that absence and
 * real failures can be told apart. The last test needs no folder and checks how a host's message
 * becomes an error with a key.
 */
import { mkdir, rm, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { ShellError } from '#shared/words/shellError.ts'
import { desktopFolder } from '#test/drivers/desktopFolder.ts'
import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { crossedFromMain } from './crossedFromMain.ts'
import { isAbsent } from './directoryHandle.ts'
import { entriesOf } from './folderFiles.ts'
import { IpcDirectoryHandle } from './hostDirectoryHandle.ts'

/**
 * The root is given back as well, so that a test can look at the disk or change it behind the
 * handle's back.
 */
async function chosen(files: Record<string, string> = {}) {
  const root = await temporaryFolder(files)
  return { root, folder: new IpcDirectoryHandle((await desktopFolder(root)).files, root, 'work') }
}

test('a folder on disk answers like one of the browser', async () => {
  const { root, folder } = await chosen({ 'a/old.md': 'old' })
  const inner = await folder.getDirectoryHandle('a')
  const file = await inner.getFileHandle('new.md', { create: true })
  const writer = await file.createWritable()
  await writer.write('né')
  await writer.write(Uint8Array.of(33))
  // Two writes have been made, yet the new file is not there: it appears only when the writer
  // closes.
  expect(await filesIn(root)).toEqual({ 'a/old.md': 'old' })
  await writer.close()
  expect(await (await file.getFile()).text()).toBe('né!')
  // Four bytes for three characters, since "é" takes two in UTF-8.
  expect(await file.stamp()).toMatchObject({ size: 4 })

  // Paths count from "a", the folder of this handle, and the missing folder "b" is made on the
  // way.
  await inner.writeTogether([{ path: 'b/c.md', data: 'c' }], ['old.md'])
  expect(await inner.createFile('new.md', 'x')).toBe(false)
  await inner.moveEntry('new.md', 'd.md')
  expect(await filesIn(root)).toEqual({ 'a/b/c.md': 'c', 'a/d.md': 'né!' })
  const entries = await entriesOf(inner)
  expect(entries.map(({ kind, name }) => `${kind} ${name}`).toSorted()).toEqual(['directory b', 'file d.md'])
  await folder.removeEntry('a', { recursive: true })
  expect(await filesIn(root)).toEqual({})
})

test('what is not there is told apart from what went wrong', async () => {
  const { root, folder } = await chosen()
  await expect(folder.getFileHandle('a.md')).rejects.toSatisfy(isAbsent)
  await expect(folder.getDirectoryHandle('a')).rejects.toSatisfy(isAbsent)
  // A refused path carries its own key, so it is not mistaken for an entry that is missing.
  await expect(folder.removeEntry('..')).rejects.toMatchObject({ key: 'shell.pathRefused' })

  const inner = await folder.getDirectoryHandle('a', { create: true })
  await rm(root, { recursive: true })
  // With the root gone, a folder below it lists as empty, while the root itself fails as absent.
  // Once it is made again, the same handle works.
  expect(await entriesOf(inner)).toEqual([])
  await expect(entriesOf(folder)).rejects.toSatisfy(isAbsent)
  await mkdir(root)
  await writeFile(join(root, 'a.md'), '')
  expect(await entriesOf(folder)).toHaveLength(1)
})

// The key may open the message or follow "Error: ", and what comes after its colon is the reason.
// In the last case the key stands mid-sentence, so the cause must come back as it was.
test.each([
  ['shell.pathRefused', new ShellError('shell.pathRefused')],
  ['Error: shell.diskFull', new ShellError('shell.diskFull')],
  ['shell.gitRefused: core.fsmonitor', new ShellError('shell.gitRefused', { reason: 'core.fsmonitor' })],
  ['no shell.key at the end', undefined],
])('the failure "%s" of the host reaches a person', (message, said) => {
  const cause = new Error(message)
  expect(crossedFromMain(cause)).toEqual(said ?? cause)
})
