import { mkdir, readdir, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { hostWindow } from '#test/drivers/hostWindow.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'
import { gitFolder, temporaryGitFolder, temporaryRemote } from '#test/drivers/temporaryGitFolder.ts'

import { grant } from '../files/grantedFolders.ts'
import { registerGitChannels } from './gitChannels.ts'

const HOOKS =
  'applypatch-msg commit-msg fsmonitor-watchman post-checkout post-commit post-index-change post-merge ' +
  'post-rewrite pre-auto-gc pre-commit pre-merge-commit pre-push pre-rebase prepare-commit-msg reference-transaction'

/** Each of them names a program that git would start in one command or another. */
const PROGRAMS = [
  'alias.lfs',
  'commit.gpgSign=true',
  'core.alternateRefsCommand',
  'core.askPass',
  'core.editor',
  'core.fsmonitor',
  'core.pager',
  'core.sshCommand',
  'credential.helper',
  'diff.evil.command',
  'diff.evil.textconv',
  'diff.external',
  'filter.evil.clean',
  'filter.evil.process',
  'filter.evil.smudge',
  'gpg.program',
  'interactive.diffFilter',
  'log.showSignature=true',
  'merge.evil.driver',
  'pager.log',
  'protocol.ext.allow=always',
  'sequence.editor',
  'tag.gpgSign=true',
  'trailer.evil.command',
]

/** A folder with every trap there is, in step with a remote that has gone on. */
async function hostileFolder() {
  const folder = await temporaryGitFolder({
    'a.md': 'a',
    '.gitattributes': '*.md filter=evil diff=evil merge=evil',
  })
  const { root, run } = folder
  const remote = await temporaryRemote(folder)
  run('push', '-q', '-u', 'origin', 'main')
  const other = gitFolder(await temporaryFolder())
  other.run('clone', '-q', remote.root, '.')
  const theirs = async (text: string) => {
    await writeFile(join(other.root, 'a.md'), text)
    other.run('commit', '-qam', text)
    other.run('push', '-qf')
  }

  const apart = await temporaryFolder({ 'ran/.keep': '' })
  const trap = join(apart, 'trap')
  await writeFile(trap, `#!/bin/sh\ntouch "${apart}/ran/$(basename "$0")"\ncat\n`, { mode: 0o755 })
  await mkdir(join(root, '.git/hooks'), { recursive: true })
  for (const hook of HOOKS.split(' ')) {
    await writeFile(join(root, '.git/hooks', hook), `#!/bin/sh\ntouch "${apart}/ran/${hook}"\n`, {
      mode: 0o755,
    })
  }
  for (const each of PROGRAMS) {
    const [key = '', value = key.startsWith('alias') ? `!${trap}` : trap] = each.split('=')
    run('config', key, value)
  }
  const ran = async () => (await readdir(join(apart, 'ran'))).filter((name) => name !== '.keep')
  return { ...folder, theirs, trap, ran }
}

test('a hostile folder starts no program, whatever a page asks of its history', async () => {
  const { root, run, theirs, trap, ran } = await hostileFolder()
  await grant(root)
  registerGitChannels()
  const page = hostWindow()
  const ask = (verb: string, ...args: readonly unknown[]) => page.ask(`history:${verb}`, root, ...args)

  await theirs('b')
  await expect(ask('pull')).resolves.toBe('done')
  await writeFile(join(root, 'a.md'), 'c')
  await expect(ask('changes')).resolves.toHaveLength(1)
  const sha = await ask('commitPaths', ['a.md'], 'c')
  await expect(ask('push')).resolves.toBe('done')
  await writeFile(join(root, 'a.md'), 'd')
  await expect(ask('snapshot', 'd')).resolves.toMatch(/^\w{40}$/)
  await theirs('e')

  await expect(ask('tag', sha, 'f-1/plan', 'Plan')).resolves.toBe('done')
  await expect(ask('label', sha, 'Plan')).resolves.toBe('exists')
  await expect(ask('log', { limit: 9 })).resolves.toHaveLength(4)
  await expect(ask('history', 9)).resolves.toHaveLength(4)
  await expect(ask('readAt', sha, ['a.md'])).resolves.toEqual([{ path: 'a.md', text: 'c' }])
  await expect(ask('filesAt', sha, '')).resolves.toHaveLength(2)
  for (const side of ['ours', 'theirs']) await expect(ask('resolve', side)).resolves.toBe('done')
  for (const [verb, ...args] of [
    ['excludeLocal'],
    ['head'],
    ['init'],
    ['readiness'],
    ['remote'],
    ['startHistory'],
    ['tags'],
    ['treeAt', sha, ''],
    ['blobsAt', [{ sha, path: 'a.md' }]],
  ]) {
    await ask(String(verb), ...args)
  }
  for (const address of [`ext::${trap}`, `--upload-pack=${trap}`]) {
    run('config', 'remote.origin.url', address)
    await expect(ask('pull')).resolves.not.toBe('done')
    await expect(ask('push')).resolves.not.toBe('done')
  }
  await expect(ran()).resolves.toEqual([])

  try {
    run('status')
  } catch {
    // The traps are no good at what git wants of them.
  }
  await expect(ran()).resolves.not.toEqual([])
})
