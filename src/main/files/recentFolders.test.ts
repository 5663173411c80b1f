/*
 * These tests follow the list of recent folders through its file in a temporary `userData` folder.
 * A second `RecentFolders` on the same `userData` plays the next start of the program. Disks that
 * do not answer are played by a replaced look-up.
 */
import { execFileSync } from 'node:child_process'
import { mkdir, readFile, rm, symlink, writeFile } from 'node:fs/promises'
import { basename, join } from 'node:path'

import { expect, test } from 'vitest'

import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { isGranted } from './grantedFolders.ts'
import { RecentFolders } from './recentFolders.ts'

test('the folders used last are granted again at the next start, under the names they have then', async () => {
  const userData = await temporaryFolder()
  const folders = await temporaryFolder()
  // One more than the eight that are kept, so `f0` drops out when `f8` is granted.
  const names = Array.from({ length: 9 }, (_, index) => `f${index}`)
  const recents = new RecentFolders(userData, () => {})
  for (const name of names) {
    await mkdir(join(folders, name))
    await recents.grantDirectory(join(folders, name))
  }
  // The link is granted as the folder it leads to: `f3` moves from its place to the front, and no
  // ninth entry appears.
  await symlink('f3', join(folders, 'link'))
  await recents.grantDirectory(join(folders, 'link'))
  await expect(recents.grantDirectory(join(folders, 'nowhere'))).resolves.toBeUndefined()
  expect(recents.list.map(({ name }) => name)).toEqual(['f3', 'f8', 'f7', 'f6', 'f5', 'f4', 'f2', 'f1'])

  await rm(join(folders, 'f8'), { recursive: true })
  // Three headers, one usable name: blanks around it are cut, while a header of another type or
  // with a blank name leaves the folder's own name.
  await writeFile(join(folders, 'f7/scope.json'), '{"name": " Sales "}')
  await writeFile(join(folders, 'f6/scope.json'), '{"type": "another", "name": "No"}')
  await writeFile(join(folders, 'f5/scope.json'), '{"name": "  "}')
  let told = 0
  const later = new RecentFolders(userData, () => told++)
  await later.load()

  expect(later.list.map(({ name }) => name)).toEqual(['f3', 'Sales', 'f6', 'f5', 'f4', 'f2', 'f1'])
  // `load` reports once after going through all rows, not once for each.
  expect(told).toBe(1)
  expect([join(folders, 'f3'), join(folders, 'link'), folders].map(isGranted)).toEqual([true, false, false])
})

/**
 * A promise that never settles stands for a dead disk. Other paths are really granted, and
 * `remember: false` keeps a list file from being written into them.
 */
const lookPastDead = async (path: string) =>
  path.startsWith('/dead')
    ? new Promise<undefined>(() => {})
    : new RecentFolders(path, () => {}).grantDirectory(path, { remember: false })

test('a disk that does not answer keeps no window from opening, and its folder stays in the list', async () => {
  const root = await temporaryFolder()
  // An ordinary open of a pipe without a writer would wait for good; `readWhole` opens it without
  // waiting and finds no regular file.
  execFileSync('mkfifo', [join(root, 'scope.json')])
  const rows = ['/dead', root].map((each) => ({ root: each, name: 'Kept' }))
  const userData = await temporaryFolder({ 'recent-folders.json': JSON.stringify(rows) })
  const recents = new RecentFolders(userData, () => {}, lookPastDead)
  await recents.load()
  // The dead folder keeps its stored name, whereas the other one was looked at and is named
  // afresh.
  expect(recents.list).toEqual([rows[0], { root, name: basename(root) }])
})

test('a folder listed after several dead disks can be opened all the same', async () => {
  const root = await temporaryFolder()
  const rows = ['/dead', '/dead/too', root].map((each) => ({ root: each, name: 'Kept' }))
  const userData = await temporaryFolder({ 'recent-folders.json': JSON.stringify(rows) })
  const recents = new RecentFolders(userData, () => {}, lookPastDead)
  await recents.load()
  // Two silent rows reach the limit, so `load` keeps the third unseen, still named `Kept`, after
  // waiting twice 1500 ms.
  expect(recents.list).toEqual(rows)
  // That grant runs on after `load` has returned, hence the polling.
  await expect.poll(() => isGranted(root)).toBe(true)
})

test('a damaged list is an empty one, and the next folder mends it', async () => {
  const userData = await temporaryFolder({ 'recent-folders.json': '[{"root"' })
  const recents = new RecentFolders(userData, () => {})
  await recents.load()
  expect(recents.list).toEqual([])

  await recents.grantDirectory(userData)
  const written: unknown = JSON.parse(await readFile(join(userData, 'recent-folders.json'), 'utf8'))
  expect(written).toEqual(recents.list)
})
