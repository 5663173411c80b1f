import { chmod, stat } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { hostFolders, keepsCrashDumps, keepToPerson } from './userDataFolder.ts'

const NAME = 'Brackwyn Architecture Management Tool'

test.each([
  {
    run: 'an installed copy on Linux',
    development: false,
    platform: 'linux',
    env: { TOLMAR_USER_DATA: '/elsewhere' },
    folders: { userData: `/home/a/.config/${NAME}`, logs: `/home/a/.config/${NAME}/logs` },
  },
  {
    run: 'an installed copy on macOS',
    development: false,
    platform: 'darwin',
    env: {},
    folders: {
      userData: `/home/a/Library/Application Support/${NAME}`,
      logs: `/home/a/Library/Logs/${NAME}`,
    },
  },
  {
    run: 'a development run sent elsewhere',
    development: true,
    platform: 'linux',
    env: { TOLMAR_USER_DATA: '/elsewhere' },
    folders: { userData: '/elsewhere', logs: '/elsewhere/logs' },
  },
])('the folders of $run', ({ development, platform, env, folders }) => {
  expect(hostFolders(development, { platform, env, home: '/home/a' })).toEqual(folders)
})

test.skipIf(process.platform === 'win32')('nobody else reads the settings and the log', async () => {
  const userData = join(await temporaryFolder({ 'data/theme.json': '' }), 'data')
  await chmod(userData, 0o755)
  const folders = { userData, logs: join(userData, 'logs') }
  keepToPerson(folders)
  for (const folder of Object.values(folders)) expect((await stat(folder)).mode & 0o777).toBe(0o700)
})

test.each([
  { development: true, asked: undefined, keeps: true },
  { development: true, asked: '0', keeps: false },
  { development: false, asked: undefined, keeps: false },
  { development: false, asked: '1', keeps: true },
])('dumps in development: $development, asked: $asked', ({ development, asked, keeps }) => {
  expect(keepsCrashDumps(development, { TOLMAR_CRASH_DUMPS: asked })).toBe(keeps)
})
