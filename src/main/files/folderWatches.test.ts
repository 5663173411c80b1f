import { mkdir, rename, rm, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, onTestFinished, test, vi } from 'vitest'

import type { FileChange } from '#bridge/channels/files.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { FolderWatches } from './folderWatches.ts'
import { sha256Of } from './readFiles.ts'
import { writeWhole } from './writeWhole.ts'

const PAGE = {}

async function watched(files: Record<string, string>) {
  const root = await temporaryFolder(files)
  const reports: (readonly FileChange[])[] = []
  const watches = new FolderWatches((changes) => reports.push(changes))
  onTestFinished(() => watches.stopWatching())
  await watches.watch(root, PAGE)

  /** The next report of one action. */
  async function reported(action: () => Promise<unknown>) {
    reports.length = 0
    await action()
    await vi.waitFor(() => expect(reports).not.toEqual([]))
    return reports[0]!.map(({ path }) => path)
  }
  /** What a page knows of each path from all that was reported: the hash of the file that stands there, if one does. */
  const known = () =>
    Object.fromEntries(reports.flat().map(({ path, stamp }) => [path, stamp?.sha256])) as object
  return { root, watches, reports, reported, known }
}

test('what any program changes is reported, with what stands there in the end', async () => {
  const { root, known } = await watched({
    'a.md': '1',
    'notes/b.md': 'b',
    '.git/HEAD': '',
    'node_modules/c.md': '',
  })
  const at = (path: string) => join(root, path)
  // One action may take several reports where a busy machine is late with it.
  const leadsTo = (paths: object) => vi.waitFor(() => expect(known()).toMatchObject(paths))

  for (const noise of ['.git/HEAD', 'node_modules/c.md']) await writeFile(at(noise), 'x')
  await writeFile(at('a.md~'), 'x')
  for (const text of ['2', '3', '4']) await writeWhole(at('a.md'), text)
  await leadsTo({ 'a.md': sha256Of('4') })
  // An edit in place of a file that was replaced before.
  await writeFile(at('a.md'), '5')
  await leadsTo({ 'a.md': sha256Of('5') })

  await mkdir(at('new/deep'), { recursive: true })
  await writeFile(at('new/deep/c.md'), 'c')
  await leadsTo({ 'new/deep/c.md': sha256Of('c') })
  await rename(at('new'), at('old'))
  await leadsTo({ new: undefined, 'old/deep/c.md': sha256Of('c') })
  await writeWhole(at('old/deep/c.md'), 'd')
  await leadsTo({ 'old/deep/c.md': sha256Of('d') })
  await rm(at('notes/b.md'))
  await leadsTo({ 'notes/b.md': undefined })
  // Of the folder that went, each path may have been told by itself.
  const paths = Object.keys(known()).filter((path) => !path.startsWith('new'))
  expect(paths.toSorted()).toEqual(['a.md', 'notes/b.md', 'old/deep/c.md'])
})

test('a watch that cannot start fails, and one that ends later says so', async () => {
  const { root, watches, reports, reported } = await watched({ 'a.md': '' })
  await expect(watches.watch(join(root, 'nowhere'), PAGE)).rejects.toThrow('ENOENT')

  expect(await reported(() => rename(root, `${root}-moved`))).toEqual([''])
  await rename(`${root}-moved`, root)
  await watches.watch(root, PAGE)
  expect(await reported(() => writeFile(join(root, 'a.md'), 'x'))).toHaveLength(1)
  expect(reports[0]![0]!.root).toBe(root)
})

test('a folder is watched until no page follows it any more', async () => {
  const { root, watches, reports, reported } = await watched({ 'a.md': '' })
  const other = {}
  await watches.watch(root, other)
  watches.unwatch(root, PAGE)
  expect(await reported(() => writeFile(join(root, 'a.md'), '1'))).toHaveLength(1)

  watches.unwatch(root, other)
  reports.length = 0
  // One that still follows the folder tells when the first would have told.
  const still = new FolderWatches((changes) => heard.push(...changes))
  const heard: FileChange[] = []
  onTestFinished(() => still.stopWatching())
  await still.watch(root, PAGE)
  await writeFile(join(root, 'a.md'), '2')
  await vi.waitFor(() => expect(heard).not.toEqual([]))
  expect(reports).toEqual([])
})
