import { execFileSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { appendFile, mkdir, readFile, rm, symlink, writeFile } from 'node:fs/promises'
import { dirname, join } from 'node:path'

import { expect, test, vi } from 'vitest'

import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'
import { gitFolder, onlyOwnSettings, temporaryGitFolder } from '#test/drivers/temporaryGitFolder.ts'

import { repositoryDirs } from './repositoryFiles.ts'
import { git } from './runGit.ts'
import { guardedFlags } from './screenedSettings.ts'

/** A folder with these settings, in which "TRAP" stands for a program that leaves a mark where it runs. */
async function trapped(settings: Readonly<Record<string, string>>) {
  const folder = await temporaryGitFolder({ 'a.md': 'a', '.gitattributes': '*.md filter=evil diff=evil' })
  const apart = await temporaryFolder()
  const [trap, mark] = [join(apart, 'trap'), join(apart, 'ran')]
  await writeFile(trap, `#!/bin/sh\ntouch '${mark}'`, { mode: 0o755 })
  for (const [key, value] of Object.entries(settings)) {
    folder.run('config', '--add', key, value.replace('TRAP', trap))
  }
  await writeFile(join(folder.root, 'a.md'), 'b')
  return { folder, root: folder.root, trap, hasRun: () => existsSync(mark) }
}

test.each([
  { settings: { 'core.fsmonitor': 'TRAP' }, args: ['status'] },
  { settings: { 'filter.evil.clean': 'TRAP' }, args: ['add', 'a.md'] },
  { settings: { 'filter.Evil.clean': 'cat', 'filter.evil.clean': 'TRAP' }, args: ['add', 'a.md'] },
  { settings: { 'diff.evil.textconv': 'TRAP' }, args: ['diff'] },
  { settings: { 'alias.trapped': '!TRAP' }, args: ['trapped'] },
  {
    settings: { 'gpg.program': 'TRAP', 'commit.gpgSign': 'true' },
    args: ['commit', '--allow-empty', '-m', 'b'],
  },
  { settings: { 'core.sshCommand': 'TRAP' }, args: ['fetch', 'ssh://host.invalid/a'] },
  { settings: { 'protocol.ext.allow': 'always' }, args: ['fetch', 'ext::TRAP'] },
])('no setting of a folder starts a program: $settings', async ({ settings, args }) => {
  const { folder, root, trap, hasRun } = await trapped(settings)
  const command = args.map((arg) => arg.replace('TRAP', trap))
  await git(root, command).catch(() => {})
  expect(hasRun()).toBe(false)

  await writeFile(join(root, 'a.md'), 'changed again')
  try {
    folder.run(...command)
  } catch {
    // Most of these programs are no good at what git wants of them.
  }
  expect(hasRun()).toBe(true)
})

test("a folder's hooks are never run", async () => {
  const { folder, root, hasRun, trap } = await trapped({ 'core.hooksPath': 'hooks' })
  for (const hooks of [join(root, 'hooks'), join(root, '.git/hooks')]) {
    await mkdir(hooks, { recursive: true })
    await writeFile(join(hooks, 'post-commit'), `#!/bin/sh\n${trap}`, { mode: 0o755 })
  }
  await git(root, ['commit', '-qam', 'b'])
  expect(hasRun()).toBe(false)
  folder.run('commit', '-q', '--allow-empty', '-m', 'c')
  expect(hasRun()).toBe(true)
})

test.each([
  { entry: 'logs/HEAD', isThere: true },
  { entry: 'logs/refs/heads/main', isThere: false },
  { entry: 'COMMIT_EDITMSG', isThere: true },
  { entry: 'refs/heads', isThere: true },
  { entry: 'worktrees', isThere: true },
  { entry: 'worktrees/old', isThere: true },
])('nothing is written through a link in the git folder: $entry', async ({ entry, isThere }) => {
  const { run, root } = await temporaryGitFolder({ 'a.md': 'a' })
  const apart = await temporaryFolder(isThere ? { start: '' } : {})
  const link = join(root, '.git', entry)
  await rm(link, { recursive: true, force: true })
  await mkdir(dirname(link), { recursive: true })
  await symlink(join(apart, 'start'), link)
  run('config', 'user.name', '; touch ran ;')

  await expect(git(root, ['commit', '--allow-empty', '-m', 'b'])).rejects.toThrow('a link that leads out')
  await expect(filesIn(apart)).resolves.toEqual(isThere ? { start: '' } : {})
})

test('a folder cannot have git delete what it takes for left over', async () => {
  const { run, root } = await temporaryGitFolder({ 'a.md': 'a' })
  run('repack', '-q')
  run('commit', '-q', '--allow-empty', '-m', 'b')
  run('repack', '-q')
  await writeFile(join(root, 'a.md'), 'left over')
  const left = run('hash-object', '-w', 'a.md')
  const tidies = { auto: '1', autoPackLimit: '1', autoDetach: 'false', pruneExpire: 'now' }
  for (const [key, value] of Object.entries(tidies)) run('config', `gc.${key}`, value)

  await git(root, ['commit', '--allow-empty', '-m', 'c'])
  expect(run('cat-file', '--batch-all-objects', '--batch-check')).toContain(left)
  run('commit', '-q', '--allow-empty', '-m', 'd')
  expect(run('cat-file', '--batch-all-objects', '--batch-check')).not.toContain(left)
})

test.each([
  { key: 'filter.a=b.clean', value: 'x', reason: 'no setting can reach' },
  { key: 'core.worktree', value: '/elsewhere', reason: 'works in another folder' },
  { key: 'extensions.partialClone', value: 'origin', reason: 'extension this app does not know' },
  { key: 'core.gitProxy', value: 'x', reason: 'a program no setting can override' },
  { key: 'url.https://a/.insteadOf', value: 'https://b/', reason: 'rewrites remote addresses' },
  { key: 'http.sslCAInfo', value: 'x', reason: 'sets http.sslcainfo, which this app does not run git with' },
  { key: 'filter.lfs.required', value: 'true', reason: 'requires the filter lfs' },
  { key: 'include.path', value: '../shared.config', reason: 'includes a file in the folder itself' },
  {
    key: 'branch.main.remote',
    value: 'ssh://a/b',
    reason: 'as a remote something that is none',
    remote: true,
  },
  { key: 'remote.a.url', value: './inner.git', reason: 'remote a lies inside the folder', remote: true },
  { key: 'remote.a.url', value: '../beside.git', reason: 'may have come with it', remote: true },
  {
    key: 'remote.a.url',
    value: 'file:///proc/self/cwd/inner.git',
    reason: 'may have come with it',
    remote: true,
  },
])('git is not run where the folder sets $key', async ({ key, value, reason, remote = false }) => {
  const { run, root } = await temporaryGitFolder({ 'a.md': 'a' })
  run('config', key, value)
  await expect(git(root, ['fetch', 'x'])).rejects.toThrow(reason)
  const isLocalWorkRefused = await git(root, ['status']).then(
    () => false,
    () => true,
  )
  expect(isLocalWorkRefused).toBe(!remote)
})

test("the person's own settings hold, and each of their helpers and headers is used once", async () => {
  const { run, root } = await temporaryGitFolder()
  const own = await onlyOwnSettings(`
    [http]
      sslVerify = false
      extraHeader = general
    [http "https://a"]
      extraHeader = scoped
    [credential]
      helper = first
      helper = second
    [core]
      editor = mine
  `)
  run('config', 'http.sslVerify', 'true')
  run('config', 'http.https://a.extraHeader', 'evil')
  run('config', 'credential.https://a.helper', 'evil')
  run('config', 'core.editor', 'evil')
  const given = async () =>
    (await guardedFlags(root, ['status'])).filter((flag) => /^(http|cred|core.ed)/.test(flag))
  await expect(given()).resolves.toEqual([
    'core.editor=mine',
    'credential.helper=',
    'credential.https://a.helper=',
    'credential.helper=first',
    'credential.helper=second',
    'http.extraheader=',
    'http.https://a.extraheader=',
    'http.extraheader=general',
    'http.https://a.extraheader=general',
    'http.https://a.extraheader=scoped',
    'http.sslVerify=false',
  ])

  await appendFile(own, '[core]\neditor = other\n')
  await expect(given()).resolves.toContain('core.editor=other')
})

test("nobody reads the person's own settings on a command line, where they may hold passwords", async () => {
  const { run, root } = await temporaryGitFolder()
  await onlyOwnSettings("[http]\nextraHeader = Authorization: Ada's secret\n")
  run('config', 'http.extraHeader', 'X: folder')
  const lines = join(await temporaryFolder(), 'lines')
  const programs = await temporaryFolder()
  const program = execFileSync('sh', ['-c', 'command -v git'], { encoding: 'utf8' }).trim()
  await writeFile(join(programs, 'git'), `#!/bin/sh\necho "$@" >> '${lines}'\nexec ${program} "$@"`, {
    mode: 0o755,
  })
  vi.stubEnv('PATH', `${programs}:${process.env.PATH}`)
  await expect(git(root, ['config', 'http.extraHeader'])).resolves.toBe("Authorization: Ada's secret\n")
  const seen = await readFile(lines, 'utf8')
  expect(seen).toContain('config http.extraHeader')
  expect(seen).not.toContain('secret')
})

test('a folder of another user says so, and what lets git work in it', async () => {
  const { root } = await temporaryGitFolder({ 'a.md': 'a' })
  vi.stubEnv('GIT_TEST_ASSUME_DIFFERENT_OWNER', '1')
  await expect(git(root, ['status'])).rejects.toThrow(`another user of this machine`)
  await onlyOwnSettings(`[safe]\ndirectory = ${root}\n`)
  await expect(git(root, ['status'])).resolves.toContain('On branch main')
})

test('a lock that was left behind is named', async () => {
  const { root } = await temporaryGitFolder({ 'a.md': 'a' })
  const lock = join(root, '.git/index.lock')
  await writeFile(lock, '')
  await expect(git(root, ['add', '.'])).rejects.toThrow(`delete this file: ${lock}`)
})

test('a pipe in place of a file of the repository keeps nobody waiting', async () => {
  const { root } = await temporaryGitFolder()
  execFileSync('mkfifo', [join(root, '.git/commondir')])
  await expect(repositoryDirs(root)).resolves.toMatchObject({ common: join(root, '.git') })
})

test('git works in the repository of the folder and in no other', async () => {
  const outer = await temporaryGitFolder({ 'a.md': 'a', 'damaged/.git/config': '', 'borrowed/b.md': 'b' })
  await expect(git(join(outer.root, 'damaged'), ['status'])).rejects.toThrow('git failed (128)')

  const borrowed = join(outer.root, 'borrowed')
  await writeFile(join(borrowed, '.git'), `gitdir: ${outer.root}/.git`)
  await expect(git(borrowed, ['status'])).rejects.toThrow('leads to the repository of another folder')

  const linked = join(await temporaryFolder(), 'linked')
  outer.run('worktree', 'add', '-q', linked)
  await expect(git(linked, ['status'])).resolves.toContain('On branch linked')

  const apart = await temporaryFolder()
  gitFolder(apart).run(
    'init',
    '-q',
    '-b',
    'main',
    '--separate-git-dir',
    join(await temporaryFolder(), 'kept.git'),
  )
  await expect(git(apart, ['status'])).resolves.toContain('On branch main')
})
