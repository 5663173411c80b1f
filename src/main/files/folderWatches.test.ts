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

  /** What is reported of one action: path and, for a file that stands there, the beginning of its hash. */
  async function reported(action: () => Promise<unknown>) {
    reports.length = 0
    await action()
    await vi.waitFor(() => expect(reports).not.toEqual([]))
    expect(reports).toHaveLength(1)
    return reports[0]!.map(({ path, stamp }) => [path, stamp?.sha256])
  }
  return { root, watches, reports, reported }
}

// The first writes have to follow each other faster than a busy machine may manage.
test(
  'what any program changes is reported once it is quiet, with what stands there then',
  { retry: 5 },
  async () => {
    const { root, reported } = await watched({
      'a.md': '1',
      'notes/b.md': 'b',
      '.git/HEAD': '',
      'node_modules/c.md': '',
    })
    const at = (path: string) => join(root, path)

    const replaced = await reported(async () => {
      for (const text of ['2', '3', '4']) await writeWhole(at('a.md'), text)
      for (const noise of ['.git/HEAD', 'node_modules/c.md']) await writeFile(at(noise), 'x')
      await writeFile(at('a.md~'), 'x')
    })
    expect(replaced).toEqual([['a.md', sha256Of('4')]])
    // An edit in place of a file that was replaced before.
    expect(await reported(() => writeFile(at('a.md'), '5'))).toEqual([['a.md', sha256Of('5')]])

    const deep = await reported(async () => {
      await mkdir(at('new/deep'), { recursive: true })
      await writeFile(at('new/deep/c.md'), 'c')
    })
    expect(deep).toEqual([['new/deep/c.md', sha256Of('c')]])
    expect(await reported(() => rename(at('new'), at('old')))).toEqual([
      ['new', undefined],
      ['old/deep/c.md', sha256Of('c')],
    ])
    expect(await reported(() => writeWhole(at('old/deep/c.md'), 'd'))).toEqual([
      ['old/deep/c.md', sha256Of('d')],
    ])
    expect(await reported(() => rm(at('notes/b.md')))).toEqual([['notes/b.md', undefined]])
  },
)

test('a watch that cannot start fails, and one that ends later says so', async () => {
  const { root, watches, reports, reported } = await watched({ 'a.md': '' })
  await expect(watches.watch(join(root, 'nowhere'), PAGE)).rejects.toThrow('ENOENT')

  expect(await reported(() => rename(root, `${root}-moved`))).toEqual([['', undefined]])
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
  await writeFile(join(root, 'a.md'), '2')
  await new Promise((resolve) => setTimeout(resolve, 300))
  expect(reports).toEqual([])
})
