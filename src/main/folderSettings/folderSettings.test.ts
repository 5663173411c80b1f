import { readFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { hostWindow } from '#test/drivers/hostWindow.ts'
import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { grant } from '../files/grantedFolders.ts'
import { answerFolderMemory } from './folderMemory.ts'
import { answerMachineSettings } from './machineSettings.ts'

async function pageWith(files: Record<string, string> = {}) {
  const userData = await temporaryFolder(files)
  answerMachineSettings(userData)
  answerFolderMemory(userData)
  const page = hostWindow()
  const ask = (verb: string, ...args: unknown[]) => page.ask(`settings:${verb}`, ...args)
  const settings = async (): Promise<unknown> =>
    JSON.parse(await readFile(join(userData, 'folder-settings.json'), 'utf8'))
  return { userData, ask, settings }
}

const OFF = { pullOnOpen: false, pushAfterSnapshot: false }

test('two windows change the settings of two folders at once, and both changes stay', async () => {
  const { ask, settings } = await pageWith({
    'folder-settings.json': '{"version": 3, "more": 1, "folders": {"/a": {"git": {"own": 1}}}}',
  })
  await Promise.all([
    ask('writeFolderLocal', '/a', { people: { me: 'p-1' } }),
    ask('writeFolderLocal', '__proto__', { git: { pullOnOpen: true } }),
  ])

  await expect(ask('readFolderLocal', '/a')).resolves.toEqual({ git: OFF, people: { me: 'p-1' } })
  await expect(ask('readFolderLocal', '__proto__')).resolves.toEqual({ git: { ...OFF, pullOnOpen: true } })
  await expect(ask('readFolderLocal', '/b')).resolves.toBeUndefined()

  await expect(ask('writeFolderLocal', '/a', { people: {} })).resolves.toEqual({ git: OFF })
  await expect(settings()).resolves.toMatchObject({
    version: 3,
    more: 1,
    folders: { '/a': { git: { own: 1 } } },
  })
  await expect(ask('writeFolderLocal', 7, {})).rejects.toThrow('a folder is named by its path')
})

test.each([
  {
    part: 'Steps',
    written: { s1: ['domain/app', 5, 17], s2: ['domain', 6, 'sha'], s3: ['scope', 'yesterday'] },
    kept: { s1: ['domain/app', 5], s2: ['domain', 6, 'sha'] },
  },
  { part: 'Places', written: { a: 'x/a', b: 7 }, kept: { a: 'x/a' } },
  {
    part: 'Stamps',
    written: {
      a: { size: 1, lastModified: 2, inode: '3', contentAddress: 'sha256:0', width: 4, height: 5, more: 6 },
      b: { size: 1, lastModified: 2, contentAddress: 'sha256:0', height: 5 },
    },
    kept: { a: { size: 1, lastModified: 2, contentAddress: 'sha256:0', width: 4, height: 5 } },
  },
])(
  'what the machine has learnt of a folder is kept as far as it reads: $part',
  async ({ part, written, kept }) => {
    const { userData, ask } = await pageWith()
    const root = (await grant(await temporaryFolder()))!
    await expect(ask(`readFolder${part}`, root)).resolves.toBeUndefined()

    await ask(`writeFolder${part}`, root, written)
    await expect(ask(`readFolder${part}`, root)).resolves.toEqual(kept)

    await expect(ask(`readFolder${part}`, userData)).resolves.toBeUndefined()
    await expect(ask(`writeFolder${part}`, userData, written)).rejects.toThrow('shell.pathRefused')
    expect(Object.keys(await filesIn(userData))).toHaveLength(1)
  },
)

test('parts written at once land in their order and leave each other alone', async () => {
  const { userData, ask } = await pageWith()
  const root = (await grant(await temporaryFolder()))!
  await Promise.all([
    ask('writeFolderPlaces', root, { a: 'first' }),
    ask('writeFolderSteps', root, { s: ['a', 1] }),
    ask('writeFolderPlaces', root, { a: 'last' }),
  ])
  const [text] = Object.values(await filesIn(userData))
  expect(JSON.parse(text!)).toEqual({ version: 1, root, places: { a: 'last' }, steps: { s: ['a', 1] } })
})
