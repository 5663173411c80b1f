/*
 * Checks how long the reading cache answers from memory and which reported changes count as the
 * page's own, on real files in a temporary folder. Calls pass the layer that knows the page's
 * writes, then the cache, then a host whose `list`, `read` and `stamp` are spied on. Time moves
 * only through `wait` and reports come only from the test, so each count of host calls follows
 * from the steps before it.
 */
import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test, vi } from 'vitest'

import { desktopFolder } from '#test/drivers/desktopFolder.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { IpcDirectoryHandle } from './hostDirectoryHandle.ts'
import type { FileChange, HostFiles } from './hostFiles.ts'
import { rememberingWrites } from './ownWrites.ts'
import { readingOnce } from './readCache.ts'

/**
 * Longer than the 255 that common file systems allow for a name, so listing it fails.
 */
const LONG = 'x'.repeat(300)
const bytes = (text: string) => new TextEncoder().encode(text)

/** A folder as an opening reaches it, with the calls that its host was asked, and a say in time and reports. */
async function rememberedFolder(files: Record<string, string>) {
  const root = await temporaryFolder(files)
  let report: (change: FileChange) => void = () => {}
  const host: HostFiles = {
    ...(await desktopFolder(root)).files,
    watch: async () => {},
    // The cache registers its listener while it is built; from then on `report` reaches it.
    onChanged(listener) {
      report = listener
      return () => {}
    },
  }
  const asked = { list: vi.spyOn(host, 'list'), read: vi.spyOn(host, 'read'), stamp: vi.spyOn(host, 'stamp') }
  let at = 0
  const cache = readingOnce(host, 1000, () => at)
  const { files: remembered, ours } = rememberingWrites(cache.files)
  return {
    root,
    files: remembered,
    ours,
    // Without a hash the report says that the file is gone, and with an empty path that the watch
    // has ended.
    report: (path: string, sha256?: string) => {
      const change = { root, path, ...(sha256 && { stamp: { mtimeMs: 0, size: 0, sha256 } }) }
      report(change)
      return change
    },
    wait: (ms: number) => (at += ms),
    /** How often the host was asked since the last look. */
    asks(what: keyof typeof asked) {
      const { length } = asked[what].mock.calls
      asked[what].mockClear()
      return length
    },
  }
}

test('small files of a watched folder are read again only once somebody has changed them', async () => {
  const { root, files, asks, wait, report } = await rememberedFolder({ a: 'a', big: 'b'.repeat(100_000) })
  const readBoth = async () => {
    await Promise.all([files.read(root, 'a'), files.read(root, 'a'), files.read(root, 'big')])
    return asks('read')
  }
  // The two reads of `a` share one call, and `big` needs its own.
  expect(await readBoth()).toBe(2)
  expect(await readBoth()).toBe(0)
  wait(1000)
  expect(await readBoth()).toBe(2)

  await files.watch(root)
  wait(1000)
  // What was kept before the watch keeps its old term of 1000 ms. Only these new reads get the
  // long one, and only `a`, as `big` is over 65,536 bytes.
  expect(await readBoth()).toBe(2)
  wait(200_000)
  expect(await readBoth()).toBe(1)
  const { sha256 } = await files.write(root, 'a', bytes('mine'))
  expect(await readBoth()).toBe(1)
  report('a', sha256)
  // The reported hash is the one just written, so the cache keeps what it has.
  expect(await readBoth()).toBe(0)
  report('a', 'another')
  expect(await readBoth()).toBe(1)

  // The host watches no more, so nothing is known of the folder.
  report('')
  expect(await readBoth()).toBe(2)
  wait(1000)
  expect(await readBoth()).toBe(2)
})

test('a change makes the listings above it old, and a failure is asked again', async () => {
  const { root, files, asks } = await rememberedFolder({ 'a/b/c': 'c', 'd/e': '' })
  await files.watch(root)
  const listAll = async () => {
    for (const path of ['', 'a', 'a/b', 'd']) await files.list(root, path)
    return asks('list')
  }
  // The root is listed anew each time, the other three come from memory.
  expect([await listAll(), await listAll()]).toEqual([4, 1])
  await files.writeTogether(root, [], ['a/b/c'], [])
  // Removing `a/b/c` makes the root, `a` and `a/b` old; `d` stays remembered.
  expect(await listAll()).toBe(3)
  await files.move(root, 'a', 'f')
  expect(await listAll()).toBe(3)
  for (const path of [LONG, LONG]) await expect(files.list(root, path)).rejects.toThrow('NotReadableError')
  expect(asks('list')).toBe(2)
})

test('a fresh look sees what nobody has reported yet, and does not take it for this page’s own', async () => {
  const { root, files, ours, asks, report } = await rememberedFolder({ 'a/b': 'old' })
  await files.watch(root)
  const folder = new IpcDirectoryHandle(files, root, 'work')
  const textIn = async (from: IpcDirectoryHandle) =>
    (await (await (await from.getDirectoryHandle('a')).getFileHandle('b')).getFile()).text()
  // The fresh look compares stamps, finds them equal and reuses the bytes, hence a single read.
  expect([await textIn(folder), await textIn(folder.fresh()), asks('read')]).toEqual(['old', 'old', 1])

  await writeFile(join(root, 'a/b'), 'theirs')
  // The ordinary look must come first, since the fresh one replaces what is remembered.
  expect([await textIn(folder), await textIn(folder.fresh())]).toEqual(['old', 'theirs'])
  const theirs = (await files.fingerprint(root, 'a/b'))!.sha256
  // Fresh reads bypass the layer that notes hashes, so the page still knows only the old one.
  expect(await ours(report('a/b', theirs))).toBe(false)
})

test('a page knows the echo of its own changes, also where it comes early or late', async () => {
  const { root, files, ours, report } = await rememberedFolder({ a: 'a', b: 'b' })
  const first = await files.write(root, 'a', bytes('first'))
  const writing = files.writeTogether(root, [{ path: 'a', bytes: bytes('new') }], ['b'], [])
  // This asks while the write is underway; the answer waits for it to settle and then finds `b`
  // gone, as the page left it.
  const early = ours(report('b'))
  const [landed] = await writing
  const echoes = [early, ours(report('a', landed!.sha256)), ours(report('a', first.sha256))]
  expect(await Promise.all(echoes)).toEqual([true, true, true])

  await writeFile(join(root, 'a'), 'theirs')
  const theirs = (await files.fingerprint(root, 'a'))!.sha256
  // The page never touched `c`, so its absence is not taken for the page's own removal.
  expect(await Promise.all([ours(report('c')), ours(report('a', theirs))])).toEqual([false, false])
})
