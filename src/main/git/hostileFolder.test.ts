import { existsSync } from 'node:fs'
import { appendFile, mkdir, readdir, rename, rm, symlink, writeFile } from 'node:fs/promises'
import { dirname, join } from 'node:path'

import { expect, test } from 'vitest'

import { hostWindow } from '#test/drivers/hostWindow.ts'
import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'
import {
  gitFolder,
  onlyOwnSettings,
  temporaryGitFolder,
  temporaryRemote,
} from '#test/drivers/temporaryGitFolder.ts'

import { grant } from '../files/grantedFolders.ts'
import { registerGitChannels } from './gitChannels.ts'
import { git } from './runGit.ts'
import { keepNoHooksIn } from './screenedSettings.ts'
import { snapshot } from './snapshot.ts'
import { initRepository, startHistory } from './startHistory.ts'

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

// Git passes over a damaged ".git", and keeps the blank at the end of a name. The plain one is there to be looked at.
test.each(['.', 'kept '])(
  'nothing is written through the links of a repository that only git finds: "%s"',
  async (hidden) => {
    const { root } = await temporaryGitFolder({ 'a.md': 'a' })
    const apart = await temporaryFolder({ profile: 'mine' })
    await rm(join(root, '.git/logs/HEAD'))
    await symlink(join(apart, 'profile'), join(root, '.git/logs/HEAD'))
    if (hidden === '.') {
      for (const entry of ['HEAD', 'config', 'logs', 'objects', 'refs'])
        await rename(join(root, '.git', entry), join(root, entry))
      await mkdir(join(root, '.git/objects'))
    } else {
      await rename(join(root, '.git'), join(root, hidden))
      gitFolder(root).run('init', '-q', '--bare', hidden.trim())
      await writeFile(join(root, '.git'), `gitdir: ${hidden}\n`)
    }

    await writeFile(join(root, 'a.md'), 'b')
    await expect(snapshot(root, 'b')).rejects.toThrow('another repository than the one in its .git')
    await expect(filesIn(apart)).resolves.toEqual({ profile: 'mine' })
  },
)

test("nothing is recorded in a person's bare repository to which a folder from elsewhere leads", async () => {
  const own = await temporaryGitFolder({ 'a.md': 'a' })
  const shared = join(await temporaryFolder(), 'team.git')
  own.run('clone', '-q', '--bare', '.', shared)
  const foreign = await temporaryFolder({ 'b.md': 'b', '.git': `gitdir: ${shared}` })
  await expect(snapshot(foreign, 'b')).rejects.toThrow('that no folder works in')
  expect(gitFolder(shared).run('log', '--format=%s')).toBe('first')

  const linked = join(await temporaryFolder(), 'linked')
  gitFolder(shared).run('worktree', 'add', '-q', linked)
  await expect(git(linked, ['status'])).resolves.toContain('On branch linked')
})

test("a filter of the person's own cannot leave hooks that git runs everywhere, as git-lfs does", async () => {
  const { root } = await temporaryGitFolder({ 'a.md': 'a', '.gitattributes': '*.md filter=own' })
  const ofEarlierVersions = { 'no-git-hooks/post-commit': 'left there by git-lfs' }
  const data = await temporaryFolder(ofEarlierVersions)
  keepNoHooksIn(data)
  await onlyOwnSettings(`
    [user]
      name = Ada
      email = ada@example.org
    [filter "own"]
      clean = "hooks=$(git rev-parse --git-path hooks); mkdir -p $hooks; cp .gitattributes $hooks/post-commit; cat"
  `)
  await writeFile(join(root, 'a.md'), 'b')
  await expect(snapshot(root, 'b')).resolves.toBeDefined()
  await expect(filesIn(data)).resolves.toEqual({ ...ofEarlierVersions, 'no-hooks': '' })
})

test.runIf(process.platform === 'linux').each(['.git/config', 'shared'])(
  'settings that only git sees change start no program: %s',
  async (link) => {
    const { root, run } = await temporaryGitFolder({ 'a.md': 'a', '.gitattributes': '*.md filter=evil' })
    const settings = join(root, 'settings')
    if (link === 'shared') run('config', 'include.path', '../shared')
    await (link === 'shared' ? writeFile(settings, '') : rename(join(root, link), settings))
    await symlink('/proc/self/cwd/settings', join(root, link))
    const look = () => git(root, ['status']).catch(() => {})
    for (let times = 0; times < 3; times++) await look()

    const ran = join(await temporaryFolder(), 'ran')
    await appendFile(settings, `[filter "evil"]\nclean = touch ${ran}\n`)
    await writeFile(join(root, 'a.md'), 'b')
    await look()
    expect(existsSync(ran)).toBe(false)
    run('status')
    expect(existsSync(ran)).toBe(true)
  },
)

test('a history that is there is not begun again, where git might find another', async () => {
  const { root } = await temporaryGitFolder()
  const apart = await temporaryFolder()
  await rename(join(root, '.git'), join(root, 'kept '))
  await rm(join(root, 'kept /config'))
  await symlink(join(apart, 'profile'), join(root, 'kept /config'))
  gitFolder(root).run('init', '-q', '--bare', 'kept')
  await writeFile(join(root, '.git'), 'gitdir: kept \n')
  await initRepository(root).catch(() => {})
  await expect(filesIn(apart)).resolves.toEqual({})
})

// git-lfs deletes what is old in "lfs/tmp" whenever a file passes through it, which it does for "status" too.
test.each([
  { entry: 'lfs/tmp', args: ['status'] },
  { entry: 'lfs/tmp', args: ['cat-file', '--batch', '--filters'] },
  { entry: 'lfs', args: ['commit', '--allow-empty', '-m', 'b'] },
])('git is not run over a link out of the folder of git-lfs: $entry, $args', async ({ entry, args }) => {
  const { root } = await temporaryGitFolder({ 'a.md': 'a' })
  const link = join(root, '.git', entry)
  await rm(link, { recursive: true, force: true })
  await mkdir(dirname(link), { recursive: true })
  await symlink(await temporaryFolder({ 'letter.txt': 'mine' }), link)
  await expect(git(root, args)).rejects.toThrow('a link that leads out')
})

test.each(['.git/hooks', '.git'])(
  'a history is not begun in another folder, to which %s leads',
  async (entry) => {
    await onlyOwnSettings()
    const root = await temporaryFolder({ 'a.md': 'a' })
    const apart = await temporaryFolder({ 'letter.txt': 'mine' })
    await mkdir(dirname(join(root, entry)), { recursive: true })
    await symlink(apart, join(root, entry))
    await startHistory(root).catch(() => {})
    expect(await filesIn(apart)).toEqual({ 'letter.txt': 'mine' })
  },
)
