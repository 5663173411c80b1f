import { expect, test } from 'vitest'

import { hostFolders, keepsCrashDumps } from './userDataFolder.ts'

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

test.each([
  { development: true, asked: undefined, keeps: true },
  { development: true, asked: '0', keeps: false },
  { development: false, asked: undefined, keeps: false },
  { development: false, asked: '1', keeps: true },
])('dumps in development: $development, asked: $asked', ({ development, asked, keeps }) => {
  expect(keepsCrashDumps(development, { TOLMAR_CRASH_DUMPS: asked })).toBe(keeps)
})
