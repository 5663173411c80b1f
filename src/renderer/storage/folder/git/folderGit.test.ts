/*
 * Holds three ways of keeping a folder's history to one contract: in memory, in the browser and by
 * git. The shared test opens each of them on a real temporary folder, makes three commits that
 * build on each other, and then asks for logs, blobs, trees and tags of those commits, so its
 * later steps depend on the earlier ones. Two further tests cover what concerns one kind only: the
 * times of commits in memory, and the states of a repository in which git's commit is refused.
 */
import { rm, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { desktopFolder } from '#test/drivers/desktopFolder.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'
import { gitFolder, onlyOwnSettings } from '#test/drivers/temporaryGitFolder.ts'

import { MemoryStore } from '../../transactions/memoryStore.ts'
import type { DirectoryHandleLike } from '../handles/directoryHandle.ts'
import { BrowserFolder } from '../opening/browserFolder.ts'
import { browserFolderGit } from './browserGit.ts'
import { DesktopFolderGit } from './desktopFolderGit.ts'
import type { FolderGit } from './folderGit.ts'
import { memoryGit } from './memoryGit.ts'

interface Home {
  readonly home: string
  /**
   * The name that the log is to show for each commit; 'Ada' where it is left out.
   */
  readonly author?: string
  /** Whether there is a history before the first commit. */
  readonly starts?: boolean
  open(root: string): Promise<FolderGit>
}

/**
 * The last test takes the final entry by its position, so the one run by git has to stay last.
 */
const HOMES: readonly Home[] = [
  { home: 'in memory', open: async (root) => memoryGit(grantedFolder(root), 'Ada', () => 7) },
  {
    home: 'in the browser',
    author: 'this browser',
    starts: false,
    async open(root) {
      // The store copies what it is given, as a browser can copy its own handles.
      const folder = new BrowserFolder(new MemoryStore(), { kind: 'directory' } as DirectoryHandleLike)
      return browserFolderGit(folder, grantedFolder(root))
    },
  },
  {
    home: 'by git',
    async open(root) {
      await onlyOwnSettings()
      return new DesktopFolderGit((await desktopFolder(root)).history, root)
    },
  },
]

test.each(HOMES)('a history kept $home', async ({ open, author = 'Ada', starts = true }) => {
  const root = await temporaryFolder({ 'a/one.md': '1', 'b.md': 'b', 'a/p.png': 'png', '.gitignore': '' })
  const git = await open(root)
  // Before `start` there is no history, and asking for its head or log answers with nothing
  // instead of failing.
  expect([await git.keeping(), await git.head(), await git.log({ limit: 9 })]).toEqual([false, undefined, []])
  await git.start()
  expect([await git.keeping(), await git.readiness()]).toEqual([starts, 'ready'])

  // "never.md" is neither in the folder nor in the history, so it is passed over and does not make
  // the commit fail.
  const first = (await git.commit(['a/one.md', 'a/p.png', 'never.md'], 'First\n\nBody: of it'))!
  expect((await git.changes()).map(({ path }) => path)).toEqual(['.gitignore', 'b.md'])
  // "a/one.md" is as the first commit left it, so nothing remains to be committed and no commit is
  // made.
  expect(await git.commit(['a/one.md', 'never.md'], 'Nothing')).toBeUndefined()
  const second = (await git.commit(['b.md'], 'Second'))!
  await writeFile(join(root, 'a/one.md'), '11')
  await rm(join(root, 'b.md'))
  expect(await git.changes()).toContainEqual({ path: 'b.md', deleted: true })
  // One commit takes in both an edit and a removal: "b.md" is named although it is gone from the
  // disk.
  const third = (await git.commit(['a/one.md', 'b.md'], 'Third'))!
  expect(await git.head()).toBe(third)

  const all = await git.log({ limit: 9 })
  expect(all.map((commit) => [commit.sha, commit.parents, commit.author, commit.subject])).toEqual([
    [third, [second], author, 'Third'],
    [second, [first], author, 'Second'],
    [first, [], author, 'First'],
  ])
  // The limit of 9 lies above the three commits made, so it cuts nothing off unless a case sets
  // its own.
  const shas = async (wanted: Partial<Parameters<FolderGit['log']>[0]>) =>
    (await git.log({ limit: 9, ...wanted })).map(({ sha }) => sha)
  // The third and the first commit touch folder "a"; skipping one of these two leaves the first.
  // The second is not counted.
  expect(await shas({ paths: ['a'], skip: 1 })).toEqual([first])
  expect(await shas({ tip: second, limit: 1 })).toEqual([second])
  // The words stand in the body of the message, not in its subject.
  expect(await shas({ grep: 'Body: of' })).toEqual([first])
  expect(await shas({ tip: 'f'.repeat(40) })).toEqual([])
  const [bare] = await git.log({ limit: 1, bare: true })
  expect(bare).toMatchObject({ sha: third, changed: [] })
  expect(bare).not.toHaveProperty('blobs')

  // The third commit changed two files, but the log is asked for one, so `changed` and `blobs`
  // must both leave "a/one.md" out.
  const [{ changed, blobs } = {}] = await git.log({ limit: 1, paths: ['b.md'] })
  const [b, one] = await git.blobsAt([
    { sha: second, path: 'b.md' },
    { sha: third, path: 'a/one.md' },
  ])
  expect([changed, blobs]).toEqual([['b.md'], { 'b.md': [b, ''] }])
  expect(await git.blobsAt([{ sha: third, path: 'b.md' }])).toEqual([undefined])
  expect(await git.texts([b!, one!, 'f'.repeat(40)])).toEqual({ [b!]: 'b', [one!]: '11' })
  expect(await git.sizes([one!])).toEqual({ [one!]: 2 })
  expect((await git.treeAt(third, 'a')).map(({ path }) => path)).toEqual(['a/one.md', 'a/p.png'])
  // The answer follows the order asked for, without "b.md", which the first commit does not hold.
  // The picture comes as bytes and the note as text.
  expect(await git.readAt(first, ['a/p.png', 'b.md', 'a/one.md'])).toEqual([
    { path: 'a/p.png', bytes: new TextEncoder().encode('png') },
    { path: 'a/one.md', text: '1' },
  ])

  expect(await git.tag(first, 'f-1/plan', 'Plan')).toBe('done')
  // A name that is taken stays with its first commit, even when another commit is given.
  expect(await git.tag(second, 'f-1/plan', 'Other')).toBe('exists')
  expect(await git.tags()).toEqual([{ name: 'f-1/plan', sha: first, message: 'Plan' }])
})

// The clock stands still at 7: the first commit gets 7, the second is moved on to 8, and the log
// gives the newest first.
test('commits made in one moment keep their order in memory', async () => {
  const git = memoryGit(grantedFolder(await temporaryFolder({ a: '', b: '' })), 'Ada', () => 7)
  await git.commit(['a'], 'one')
  await git.commit(['b'], 'two')
  expect((await git.log({ limit: 2 })).map(({ at }) => at)).toEqual([8, 7])
})

test('a commit waits until the person has ended a merge', async () => {
  const root = await temporaryFolder({ a: 'a' })
  const git = await HOMES.at(-1)!.open(root)
  await git.commit(['a'], 'first')
  const { run } = gitFolder(root)
  // Git takes this file as the sign of a merge under way, so no real merge has to be run.
  await writeFile(join(root, '.git/MERGE_HEAD'), `${run('rev-parse', 'HEAD')}\n`)
  await writeFile(join(root, 'a'), 'b')
  expect(await git.readiness()).toBe('midway')
  await expect(git.commit(['a'], 'second')).rejects.toMatchObject({ key: 'shell.historyMidway' })
  await rm(join(root, '.git/MERGE_HEAD'))
  // The merge is over by now, so the refusal that follows can only come from the detached head.
  run('checkout', '-q', '--detach')
  await expect(git.commit(['a'], 'second')).rejects.toMatchObject({ key: 'shell.historyDetached' })
})
