import { mkdir, readFile, readlink, stat, symlink, utimes, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, onTestFinished, test, vi } from 'vitest'

import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { createFile } from './createFile.ts'
import { asideOf, ourMark, sweepStale } from './staging.ts'
import { writeTogether } from './writeTogether.ts'
import { whileHeld, writeWhole } from './writeWhole.ts'

test('a reader sees the old file or the new one, never part of either', async () => {
  const folder = await temporaryFolder()
  const target = join(folder, 'deep/big.txt')
  const [old, next] = ['a'.repeat(400_000), 'b'.repeat(400_000)]
  await writeWhole(target, old)

  let writing = true
  const seen = new Set<string>()
  const reading = (async () => {
    while (writing) seen.add(await readFile(target, 'utf8'))
  })()
  for (const text of [next, old, next, old, next]) await writeWhole(target, text)
  writing = false
  await reading

  expect([...seen].every((text) => text === old || text === next)).toBe(true)
  await expect(filesIn(folder)).resolves.toEqual({ 'deep/big.txt': next })
})

test('a link stays and what it leads to is written, with the permissions it had', async () => {
  const folder = await temporaryFolder()
  await writeFile(join(folder, 'real.txt'), 'old', { mode: 0o600 })
  await symlink('real.txt', join(folder, 'link.txt'))

  await writeWhole(join(folder, 'link.txt'), 'new')

  await expect(readlink(join(folder, 'link.txt'))).resolves.toBe('real.txt')
  await expect(filesIn(folder)).resolves.toEqual({ 'real.txt': 'new' })
  expect((await stat(join(folder, 'real.txt'))).mode & 0o777).toBe(0o600)
})

test('a write that fails leaves the target as it was, and nothing beside it', async () => {
  const folder = await temporaryFolder({ 'a.txt': 'old' })
  await mkdir(join(folder, 'taken'))
  let checks = 0
  const check = async () => {
    if (++checks === 2) throw new Error('moved away')
  }

  await expect(writeWhole(join(folder, 'a.txt'), 'new', { check })).rejects.toThrow('moved away')
  await expect(writeWhole(join(folder, 'taken'), 'new')).rejects.toThrow('EISDIR')
  await expect(filesIn(folder)).resolves.toEqual({ 'a.txt': 'old' })
})

test.each([
  { held: 'for a while', failures: 3, waited: [10, 20, 40], lands: true },
  { held: 'for good', failures: Infinity, waited: { length: 54 }, lands: false },
])('a file that another program holds $held is tried again', async ({ failures, waited, lands }) => {
  const waits: number[] = []
  let attempts = 0
  const attempt = async () => {
    if (attempts++ < failures) throw Object.assign(new Error('held'), { code: 'EBUSY' })
  }
  const trying = whileHeld(attempt, async (ms) => waits.push(ms))

  const landed = await trying.then(
    () => true,
    () => false,
  )
  expect(landed).toBe(lands)
  expect(waits).toMatchObject(waited)
})

test('only what a crashed write of ours left beside its file is swept, and not at every write', async () => {
  const now = Date.now()
  const [old, older] = [new Date(now - 61_000), now - 61_000]
  const theirs = {
    'a.md': '',
    [`gone.md.${ourMark()}.tmp`]: 'the only copy',
    'a.md.backup2024.tmp': 'of another program',
    [`b.md.${older.toString(36)}x.tmp`]: 'unmarked, of a file not written now',
    'b.md': '',
  }
  const fresh = { [`a.md.${ourMark()}.landing`]: 'still being written' }
  const aside = { [asideOf('removed.md', ourMark())]: 'as old as its file, put aside just now' }
  const folder = await temporaryFolder({
    ...theirs,
    ...aside,
    [`a.md.${ourMark()}.tmp`]: '',
    [`b.md.${ourMark()}.landing`]: '',
    [`a.md.${older.toString(36)}abc.tmp`]: '',
  })
  for (const name of Object.keys(await filesIn(folder))) await utimes(join(folder, name), old, old)
  for (const [name, text] of Object.entries(fresh)) await writeFile(join(folder, name), text)
  const sweepAfter = async (ms: number) => {
    const written = new Date(now + ms)
    await utimes(join(folder, 'a.md'), written, written)
    await sweepStale([join(folder, 'a.md')], now + ms)
  }

  await sweepAfter(0)
  await expect(filesIn(folder)).resolves.toEqual({ ...theirs, ...fresh, ...aside })

  await sweepAfter(59_000)
  await expect(filesIn(folder)).resolves.toEqual({ ...theirs, ...fresh, ...aside })
  await sweepAfter(70_000)
  await expect(filesIn(folder)).resolves.toEqual(theirs)

  const late = `a.md.${ourMark()}.tmp`
  await writeFile(join(folder, late), '')
  await sweepAfter(660_000)
  await expect(filesIn(folder)).resolves.toHaveProperty([late])
})

const bytes = new TextEncoder().encode('new')
const WAYS = [
  { way: 'whole', write: (folder: string) => writeWhole(join(folder, 'a.md'), bytes) },
  { way: 'together', write: (folder: string) => writeTogether(folder, [{ path: 'a.md', bytes }], []) },
  { way: 'where nothing stood', write: (folder: string) => createFile(folder, 'a.md', bytes) },
]

test.each(
  WAYS.flatMap((way) => [
    { ...way, clock: 'behind', ours: 300_000 },
    { ...way, clock: 'ahead', ours: -300_000 },
  ]),
)("a file written $way sweeps by the folder's clock, which is $clock", async ({ write, ours }) => {
  const now = Date.now()
  const old = new Date(now - 61_000)
  const aside = asideOf('b.md', ourMark())
  const stale = `b.md.${ourMark()}.tmp`
  const kept = { 'b.md': 'old', [aside]: 'old', [`b.md.${ourMark()}.landing`]: 'being written' }
  const folder = await temporaryFolder({ ...kept, [stale]: '' })
  for (const name of [aside, stale]) await utimes(join(folder, name), old, old)

  vi.useFakeTimers({ toFake: ['Date'], now: now + ours })
  onTestFinished(() => void vi.useRealTimers())
  await write(folder)
  await expect(filesIn(folder)).resolves.toEqual({ ...kept, 'a.md': 'new' })
})

test('a file that stood already tells no time by which to sweep', async () => {
  const kept = { 'a.md': 'dated ahead', [`a.md.${ourMark()}.landing`]: 'being written' }
  const folder = await temporaryFolder(kept)
  const ahead = new Date(Date.now() + 3_600_000)
  await utimes(join(folder, 'a.md'), ahead, ahead)

  await expect(createFile(folder, 'a.md', bytes)).resolves.toBe(false)
  await expect(filesIn(folder)).resolves.toEqual(kept)
})
