import { mkdir, readFile, readlink, stat, symlink, utimes, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { asideOf, ourMark, sweepStale } from './staging.ts'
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

  await sweepStale([join(folder, 'a.md')], now)
  await expect(filesIn(folder)).resolves.toEqual({ ...theirs, ...fresh, ...aside })

  await sweepStale([join(folder, 'a.md')], now + 59_000)
  await expect(filesIn(folder)).resolves.toEqual({ ...theirs, ...fresh, ...aside })
  await sweepStale([join(folder, 'a.md')], now + 70_000)
  await expect(filesIn(folder)).resolves.toEqual(theirs)

  const late = `a.md.${ourMark()}.tmp`
  await writeFile(join(folder, late), '')
  await sweepStale([join(folder, 'a.md')], now + 660_000)
  await expect(filesIn(folder)).resolves.toHaveProperty([late])
})
