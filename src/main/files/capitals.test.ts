import { readdirSync } from 'node:fs'
import disk from 'node:fs/promises'
import { syncBuiltinESMExports } from 'node:module'
import { basename, dirname, join } from 'node:path'

import { expect, onTestFinished, test } from 'vitest'

import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { moveEntry } from './moveEntry.ts'
import { writeTogether } from './writeTogether.ts'

/** A disk that ignores capitals, has no links, and gives every spelling of a name an inode of its own. */
function ignoreCapitals() {
  const { copyFile, link, lstat, open, realpath, rename, rm, stat } = disk
  const kept = { copyFile, link, lstat, open, realpath, rename, rm, stat }
  const listed = (path: string) => {
    const alike = (name: string) => name.toLowerCase() === basename(path).toLowerCase()
    return join(dirname(path), readdirSync(dirname(path)).find(alike) ?? basename(path))
  }
  const inode = (path: string) => Buffer.from(basename(path)).readUIntBE(0, 4)
  const own = {
    copyFile: (from: string, to: string, mode: number) => copyFile(listed(from), listed(to), mode),
    link: () => Promise.reject(Object.assign(new Error('no links'), { code: 'EPERM' })),
    lstat: async (path: string, options: object) =>
      Object.assign(await lstat(listed(path), options), { ino: inode(path) }),
    open: (path: string, flags: string, mode: number) => open(listed(path), flags, mode),
    realpath: async (path: string) => join(dirname(await realpath(listed(path))), basename(path)),
    rename: (from: string, to: string) => rename(listed(from), listed(from) === listed(to) ? to : listed(to)),
    rm: (path: string, options: object) => rm(listed(path), options),
    stat: (path: string) => stat(listed(path)),
  }
  Object.assign(disk, own)
  syncBuiltinESMExports()
  onTestFinished(() => {
    Object.assign(disk, kept)
    syncBuiltinESMExports()
  })
}

test('a record keeps its file when only the capitals of its name change', async () => {
  const root = await temporaryFolder({ 'plan.md': 'old', 'b.md': 'b' })
  ignoreCapitals()
  const bytes = new TextEncoder().encode('new')
  await writeTogether(root, [{ path: 'Plan.md', bytes }], ['plan.md', 'b.md'])
  await expect(filesIn(root)).resolves.toEqual({ 'plan.md': 'new' })

  await moveEntry(root, 'plan.md', 'Plan.md')
  await expect(filesIn(root)).resolves.toEqual({ 'Plan.md': 'new' })
})
