import { mkdir, rename, rm, rmdir, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test, vi } from 'vitest'

import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { FOLDER_HOMES, folderMemory, openedFolder } from '#test/drivers/openedFolder.ts'
import { addDuty } from '#test/drivers/storeContract.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { identityAt } from './scopeIdentity.ts'

const header = (name: string, id?: string) => stableJson({ name, ...(id !== undefined && { id }) })

test('a scope is who its header says, and two that say the same are told apart', async () => {
  const root = await temporaryFolder({
    'a/scope.json': header('A', 'constructor'),
    'b/scope.json': header('B', 'constructor'),
    'c/scope.json': header('C', 'no id!'),
    'd/scope.json': 'no header',
  })
  const memory = folderMemory()
  const { tree } = openedFolder(grantedFolder(root), memory)
  const idsIn = async (from = tree) =>
    Object.fromEntries((await from.walk()).nodes.map(({ address, id }) => [address, id]))
  expect(await idsIn()).toEqual({
    '': identityAt(''),
    a: 'constructor',
    b: identityAt('b'),
    c: identityAt('c'),
  })
  expect((await tree.walk()).unreadable).toEqual(['d'])

  // The first to be found keeps its identity at the next opening, though another now comes before it.
  await rename(join(root, 'a'), join(root, 'x'))
  await rm(join(root, 'b'), { recursive: true })
  expect((await tree.resolve('constructor'))?.address).toBe('x')
  await writeFile(join(root, 'c/scope.json'), header('C', 'constructor'))
  const next = openedFolder(grantedFolder(root), memory).tree
  expect(await idsIn(next)).toMatchObject({ x: 'constructor', c: identityAt('c') })
})

test('an organisation with an older header is no empty one', async () => {
  const root = await temporaryFolder({ 'project.json': '{"formatVersion": 4, "name": "Older"}' })
  const { tree } = openedFolder(grantedFolder(root))
  expect(await tree.nodeAt('')).toBeUndefined()
  expect((await tree.resolve(identityAt('')))?.summary).toMatchObject({ name: 'Older' })
})

test.each(FOLDER_HOMES)('a folder that is away $home holds no empty organisation', async ({ reach }) => {
  const root = await temporaryFolder({ 'scope.json': header('Org', 'org'), 'a/scope.json': header('A', 'a') })
  const { tree, repositories } = openedFolder(await reach(root))
  const { revision: expects } = (await repositories.scopes.state('a'))!
  const work = [{ scope: 'a', steps: [stepOf(addDuty('one'))], expects }]
  const away = { key: 'shell.folderUnavailable' }
  await rename(root, `${root}-away`)
  await expect(repositories.scopes.apply(work)).rejects.toMatchObject(away)
  await rename(`${root}-away`, root)
  await rm(join(root, 'a'), { recursive: true })
  expect([await tree.whyMissing('a'), await tree.whyMissing('nobody')]).toMatchObject([
    away,
    { key: 'shell.scopeGone' },
  ])

  await rename(root, `${root}-away`)
  await expect(repositories.scopes.tree()).rejects.toMatchObject(away)
  await expect(repositories.scopes.apply([{ scope: 'a', steps: [] }])).rejects.toMatchObject(away)
  await expect(repositories.scopes.create('b', { name: 'B' })).rejects.toMatchObject(away)
  expect(await tree.whyMissing('nobody')).toMatchObject(away)
  await rename(`${root}-away`, root)
  expect((await repositories.scopes.tree()).root.name).toBe('Org')
})

test('writes follow one another, and a failed one holds up none', async () => {
  const { tree } = openedFolder(grantedFolder(await temporaryFolder()))
  const told: string[] = []
  const failing = tree.serial(async () => {
    await vi.waitFor(() => expect(told).toEqual([]))
    told.push('first')
    throw new Error('no')
  })
  const next = tree.serial(async () => told.push('second'))
  await expect(failing).rejects.toThrow('no')
  expect([await next, told]).toEqual([2, ['first', 'second']])
})

test('a disk that is taken off while its folder is open is away, and no organisation without scopes', async () => {
  const root = await temporaryFolder()
  const { scopes } = openedFolder(grantedFolder(root)).repositories
  await changeScope(scopes, '', () => [addDuty('one')])
  await ensureScope(scopes, 'a', { name: 'A' })
  const organisation = (await scopes.tree()).root

  await rename(root, `${root}-away`)
  await mkdir(root)
  await expect(scopes.state(organisation.id)).rejects.toThrow('shell.folderUnavailable')
  await expect(scopes.tree()).rejects.toThrow('shell.folderUnavailable')
  await rmdir(root)
  await rename(`${root}-away`, root)
  expect((await scopes.tree()).root).toEqual(organisation)
})

test('a disk that is taken off while its folder is read is away too', async () => {
  const root = await temporaryFolder()
  const folder = grantedFolder(root)
  const { scopes } = openedFolder(folder).repositories
  await ensureScope(scopes, 'a', { name: 'A' })
  await scopes.tree()
  const { values } = folder
  folder.values = async function* () {
    yield* values.call(folder)
    folder.values = values
    await rename(root, `${root}-away`)
    await mkdir(root)
  }
  await expect(scopes.tree()).rejects.toThrow('shell.folderUnavailable')
})
