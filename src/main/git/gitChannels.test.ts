import { symlink, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { hostWindow } from '#test/drivers/hostWindow.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'
import { temporaryGitFolder } from '#test/drivers/temporaryGitFolder.ts'

import { grant } from '../files/grantedFolders.ts'
import { registerGitChannels } from './gitChannels.ts'

async function pageWithFolder() {
  const folder = await temporaryGitFolder({ 'a.md': 'a', 'deep/b.md': 'b' })
  await grant(folder.root)
  registerGitChannels()
  const page = hostWindow()
  const ask = (verb: string, ...args: unknown[]) => page.ask(`history:${verb}`, ...args)
  return { ...folder, ask, sha: folder.run('rev-parse', 'HEAD') }
}

test('a page keeps the history of a folder that its person granted', async () => {
  const { root, ask, sha } = await pageWithFolder()
  await writeFile(join(root, 'a.md'), 'changed')
  await expect(ask('changes', root)).resolves.toEqual([{ path: 'a.md', deleted: false }])
  const next = await ask('commitPaths', root, ['a.md'], 'second')
  await expect(ask('head', root)).resolves.toBe(next)
  await expect(ask('log', root, { limit: 1, firstParent: 'yes' })).resolves.toMatchObject([{ sha: next }])
  await expect(ask('readAt', root, sha, ['a.md'])).resolves.toEqual([{ path: 'a.md', text: 'a' }])
  await expect(ask('history', root, 'all', ['deep/*'])).resolves.toMatchObject([{ sha }])
  await expect(ask('filesAt', root, sha, 'deep')).resolves.toEqual([{ path: 'b.md', text: 'b' }])
  await expect(ask('tag', root, sha, 'f-1/plan', 'Plan')).resolves.toBe('done')
})

test('a folder that is not granted is never touched, however it is named', async () => {
  const { root, run } = await pageWithFolder()
  const { ask, sha } = await pageWithFolder()
  const link = join(await temporaryFolder(), 'link')
  await symlink(root, link)
  await writeFile(join(root, 'a.md'), 'changed')
  for (const other of [link, `${root}/`, join(root, 'deep'), 7]) {
    await expect(ask('isRepository', other)).resolves.toBe(false)
    await expect(ask('push', other)).resolves.toBe('no-remote')
    await expect(ask('excludeLocal', other)).resolves.toBeUndefined()
    for (const read of ['changes', 'tags', 'history']) await expect(ask(read, other)).resolves.toEqual([])
    for (const [verb, ...args] of [
      ['init'],
      ['startHistory'],
      ['readiness'],
      ['snapshot', 'message'],
      ['commitPaths', ['a.md'], 'message'],
      ['tag', sha, 'f-1/plan', 'Plan'],
    ] as const) {
      await expect(ask(verb, other, ...args)).rejects.toThrow('shell.pathRefused')
    }
  }
  expect(run('log', '--format=%s')).toBe('first')
})

test.each([
  ['history', 9, ['a b.md'], []],
  ['history', 9, ['--all'], []],
  ['history', 9, ['a/../../b'], []],
  ['filesAt', 'f'.repeat(64), '', []],
  ['label', 'f'.repeat(40), 'x'.repeat(201), 'unnamed'],
  ['blobsAt', [{ sha: 'f'.repeat(40), path: 'a.md' }, { sha: 'f'.repeat(40) }], undefined, []],
  ['log', { limit: '9' }, undefined, []],
  ['log', { limit: 9, tip: 7 }, undefined, []],
  ['resolve', 'mine', undefined, 'no-remote'],
  ['texts', 'all', undefined, {}],
])(
  'an argument of the wrong form is answered as if there were no folder: %s %j %j',
  async (verb, one, two, none) => {
    const { root, ask } = await pageWithFolder()
    await expect(ask(verb, root, one, two)).resolves.toEqual(none)
  },
)

test('a refusal reaches the page with its reason, any other failure as one word', async () => {
  const { root, run, ask } = await pageWithFolder()
  await expect(ask('label', root, 'f'.repeat(40), 'Plan')).rejects.toThrow(/^shell.historyFailed$/)
  run('config', 'core.gitProxy', 'evil')
  await expect(ask('tags', root)).rejects.toThrow(/^shell.gitRefused: its configuration names a program/)
})
