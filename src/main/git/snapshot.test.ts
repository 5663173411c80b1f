/*
 * Runs snapshot and its neighbours on real git repositories in temporary folders, then checks what
 * git itself reports in its log, index and trees. Besides a plain first commit, the cases cover a
 * half-made .git, files that stay on this machine, unfinished merges and rebases, and repositories
 * nested in the folder. A test brings about its state through run or by writing files, and where
 * that state decides whether a snapshot may go ahead, it asks readiness as well.
 */
import { existsSync } from 'node:fs'
import { cp, mkdir, readFile, rm, symlink, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'
import { gitFolder, onlyOwnSettings, temporaryGitFolder } from '#test/drivers/temporaryGitFolder.ts'

import { asideOf, ourMark } from '../files/staging.ts'
import { commitPaths } from './commitPaths.ts'
import { readiness } from './readiness.ts'
import { snapshot } from './snapshot.ts'
import { excludeLocalSettings } from './startHistory.ts'
import { changes } from './workingChanges.ts'

const LOCAL = {
  '.brackwyn-architecture/local.json': '{}',
  '.brackwyn-architecture/people.json': '{}',
}

test('a first snapshot begins the history, and holds all but what belongs to this machine', async () => {
  await onlyOwnSettings('')
  const root = await temporaryFolder({
    ...LOCAL,
    'é/-a b.md': 'a',
    'é/-a b.md.unread': 'kept beside',
    'é/-a b.md.unread-12': 'kept beside',
    [`é/-a b.md.${ourMark()}.landing`]: 'cut short',
    [asideOf('é/-a b.md', ourMark())]: 'cut short',
    '.brackwyn-architecture/folder.json': '{}',
  })
  const sha = await snapshot(root, '# first\n\nwords')

  const { run } = gitFolder(root)
  expect(run('log', '--format=%H %an %B')).toBe(`${sha} Brackwyn Redidizev # first\n\nwords`)
  // Without core.quotePath=false git would print é as octal escapes within quotes. The folder had
  // no .gitignore before; startHistory wrote it.
  expect(run('-c', 'core.quotePath=false', 'ls-files').split('\n')).toEqual([
    '.brackwyn-architecture/folder.json',
    '.gitignore',
    'é/-a b.md',
  ])
  await expect(snapshot(root, 'again')).resolves.toBeUndefined()

  // A file takes the place of a folder of the same name, so one commit must hold both the deletion
  // of é/-a b.md and the new é.
  await rm(join(root, 'é'), { recursive: true })
  await writeFile(join(root, 'é'), 'now a file')
  await snapshot(root, 'second')
  expect(run('show', '--format=', '--name-status', '-z', 'HEAD')).toBe('A\0é\0D\0é/-a b.md\0')
})

test.each([
  { left: ['refs/heads'] },
  { left: ['refs/heads', 'HEAD.lock'] },
  { left: ['refs/heads', 'HEAD', 'config', 'config.lock'] },
])('a history whose making was cut short at $left can be begun again', async ({ left }) => {
  await onlyOwnSettings()
  const root = await temporaryFolder({ 'a.md': 'a' })
  const made = gitFolder(await temporaryFolder())
  made.run('init', '-q')
  for (const path of left) {
    // A lock is copied from the finished file it belongs to, HEAD.lock from HEAD. Git init would
    // stop at such a lock, so it has to be removed before init runs.
    const from = join(made.root, '.git', path.replace('.lock', ''))
    await cp(from, join(root, '.git', path), { recursive: true })
  }

  // A half-made history counts as ready, since snapshot makes it whole before it commits.
  await expect(readiness(root)).resolves.toBe('ready')
  await snapshot(root, 'first')
  expect(gitFolder(root).run('log', '--format=%s')).toBe('first')
})

test('what the machine keeps to itself stays out even where git was told to take it', async () => {
  const { root, run } = await temporaryGitFolder({ 'a.md': 'a' })
  await mkdir(join(root, '.brackwyn-architecture'))
  for (const [path, text] of Object.entries(LOCAL)) await writeFile(join(root, path), text)
  // Once staged, the two files are beyond what an exclude file can hold back. Snapshot takes them
  // out of the index with git reset, after which the index equals HEAD and no commit is made.
  run('add', '-A')
  await expect(snapshot(root, 'nothing new')).resolves.toBeUndefined()
  expect(run('ls-files')).toBe('a.md')
})

test('the exclude file gains only the lines it lacks, and no link leads the writing elsewhere', async () => {
  const { root } = await temporaryGitFolder({ 'a.md': 'a' })
  const exclude = join(root, '.git/info/exclude')
  // The text mixes line endings and has no newline at its end: people.json must still be found,
  // and a newline must come before the first added line. The second call finds nothing missing and
  // does not write.
  await writeFile(exclude, 'own\r\n.brackwyn-architecture/people.json')
  await excludeLocalSettings(root)
  await excludeLocalSettings(root)
  await expect(readFile(exclude, 'utf8')).resolves.toBe(
    'own\r\n.brackwyn-architecture/people.json\n.brackwyn-architecture/local.json\n*.unread\n*.unread-[0-9]*\n*.tolmar-*.landing\n*.tolmar-*.tmp\n',
  )

  const elsewhere = await temporaryFolder({ profile: 'mine' })
  await rm(exclude)
  // The exclude file now leads out of the git folder, so the call must refuse before it reads or
  // writes through the link.
  await symlink(join(elsewhere, 'profile'), exclude)
  await expect(excludeLocalSettings(root)).rejects.toThrow('shell.pathRefused')
})

test('unfinished work of git is never recorded', async () => {
  const { root, run } = await temporaryGitFolder({ 'a.md': 'a' })
  run('checkout', '-q', '-b', 'other')
  await writeFile(join(root, 'a.md'), 'theirs')
  run('commit', '-qam', 'theirs')
  run('checkout', '-q', 'main')
  await writeFile(join(root, 'a.md'), 'ours')
  run('commit', '-qam', 'ours')
  expect(() => run('merge', 'other')).toThrow('merge other')

  await expect(readiness(root)).resolves.toBe('midway')
  await expect(snapshot(root, 'no')).rejects.toThrow('shell.historyMidway')
  run('merge', '--abort')
  await expect(readiness(root)).resolves.toBe('ready')

  // A rebase under way detaches HEAD too, yet the answer has to be midway and not detached.
  expect(() => run('rebase', 'other')).toThrow('rebase other')
  await expect(readiness(root)).resolves.toBe('midway')
  await writeFile(join(root, 'a.md'), 'both')
  run('add', 'a.md')
  // The program true serves as the editor and ends at once, so the message is kept and nothing
  // waits for input.
  run('-c', 'core.editor=true', 'rebase', '--continue')
  await expect(readiness(root)).resolves.toBe('ready')

  run('checkout', '-q', '--detach')
  await expect(readiness(root)).resolves.toBe('detached')
  await expect(snapshot(root, 'no')).rejects.toThrow('shell.historyDetached')
  expect(run('log', '--format=%s')).toBe('ours\ntheirs\nfirst')
})

test('a repository within the folder is recorded by its commit, and starts no program', async () => {
  const { root, run } = await temporaryGitFolder({ 'a.md': 'a', 'inner/b.md': 'b' })
  // Out of the index but still on disk, inner can become a repository of its own.
  run('rm', '-rq', '--cached', 'inner')
  const [inner, mark] = [gitFolder(join(root, 'inner')), join(await temporaryFolder(), 'ran')]
  inner.run('init', '-q')
  inner.run('add', '-A')
  inner.run('commit', '-qm', 'inner')
  await snapshot(root, 'first')
  expect(run('ls-tree', 'HEAD', 'inner')).toContain(inner.run('rev-parse', 'HEAD'))

  await writeFile(join(inner.root, '.gitattributes'), '* filter=evil')
  // Git runs a clean filter to compare a changed file with its index, so the mark appears as soon
  // as git looks into inner.
  inner.run('config', 'filter.evil.clean', `touch '${mark}'; cat`)
  await writeFile(join(inner.root, 'b.md'), 'c')
  await writeFile(join(root, 'a.md'), 'b')
  await snapshot(root, 'second')
  expect(existsSync(mark)).toBe(false)
  // A plain status does look into inner. This proves that the filter works, without which the
  // absent mark above would mean nothing.
  run('status')
  expect(existsSync(mark)).toBe(true)
})

test('repositories within the folder that have no commit yet are left out', async () => {
  const { root, run } = await temporaryGitFolder({ 'a.md': 'a' })
  for (const name of ['new', 'newer']) {
    await mkdir(join(root, name))
    // With no commit there is nothing by which the outer repository could record the folder: git
    // add fails for it, and unrecorded drops the row.
    gitFolder(join(root, name)).run('init', '-q')
    await writeFile(join(root, name, 'b.md'), 'b')
  }
  await writeFile(join(root, 'a.md'), 'b')
  await expect(changes(root)).resolves.toEqual([{ path: 'a.md', deleted: false }])
  await snapshot(root, 'second')
  expect(run('show', '--format=', '--name-status', 'HEAD')).toBe('M\ta.md')
  await expect(commitPaths(root, ['new'], 'none')).resolves.toBeUndefined()
})
