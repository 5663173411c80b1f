/*
 * Checks the commits that a tab keeps in a browser store, using real temporary files, and the rule
 * that decides which paths stay out of them. Tabs opened on one folder share its store but not
 * what each has in memory.
 */
import { rm, utimes, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { MemoryStore } from '../../transactions/memoryStore.ts'
import type { DirectoryHandleLike } from '../handles/directoryHandle.ts'
import { BrowserFolder } from '../opening/browserFolder.ts'
import { browserFolderGit } from './browserGit.ts'
import { workingSetRule } from './workingSet.ts'

/** One folder, as any number of tabs open it. */
async function tabs(files: Readonly<Record<string, string>>) {
  const root = await temporaryFolder(files)
  const store = new MemoryStore()
  const handle = { kind: 'directory' } as DirectoryHandleLike
  const open = () => browserFolderGit(new BrowserFolder(store, handle, async () => true), grantedFolder(root))
  return { root, open }
}

test('a tree is found again at every commit, however many there were', async () => {
  const { root, open } = await tabs({ stays: 'x' })
  const git = open()
  const shas: string[] = []
  // Passes the checkpoints 1, 65, 129 and 193. The file is as long as the count, so a size tells
  // which commit a blob belongs to.
  for (let count = 1; count <= 210; count++) {
    await writeFile(join(root, 'a'), 'a'.repeat(count))
    if (count === 70) await rm(join(root, 'stays'))
    shas.push((await git.commit(['a', 'stays'], `${count}`))!)
  }

  // Starts without cached trees, so the answers come from the store.
  const later = open()
  // 64 and 65 lie on either side of a checkpoint, 69 and 70 around the removal.
  const pairs = [1, 64, 65, 69, 70, 210].map((count) => ({ sha: shas[count - 1]!, path: 'a', count }))
  const blobs = await later.blobsAt(pairs)
  const sizes = await later.sizes(blobs.map((blob) => blob!))
  expect(blobs.map((blob) => sizes[blob!])).toEqual(pairs.map(({ count }) => count))
  const paths = async (count: number) => (await later.treeAt(shas[count - 1]!, '')).map(({ path }) => path)
  expect([await paths(69), await paths(70), await paths(129)]).toEqual([['a', 'stays'], ['a'], ['a']])
  // The log reads 200 rows at a time, so the commit named 1 lies in the second portion.
  expect((await later.log({ limit: 500, paths: ['stays'] })).map(({ subject }) => subject)).toEqual([
    '70',
    '1',
  ])
})

test('two tabs that commit at once both land, one upon the other', async () => {
  const { open } = await tabs({ a: 'a', b: 'b' })
  const [one, other] = [open(), open()]
  // The tab that finds HEAD moved plans again on the new one, which makes its commit the child.
  const made = await Promise.all([one.commit(['a'], 'a'), other.commit(['b'], 'b')])
  const log = await one.log({ limit: 9 })
  expect(new Set(log.map(({ sha }) => sha))).toEqual(new Set(made))
  expect(log[0]?.parents).toEqual([log[1]?.sha])
  expect((await one.treeAt(log[0]!.sha, '')).map(({ path }) => path)).toEqual(['a', 'b'])
})

test('a file that was only touched is no change', async () => {
  const { root, open } = await tabs({ a: 'a' })
  const git = open()
  await git.commit(['a'], 'first')
  await utimes(join(root, 'a'), 1, 1)
  expect([await git.changes(), await git.commit(['a'], 'again')]).toEqual([[], undefined])
})

// A slash at the start or inside ties a pattern to the root, one at its end does not. The fifth
// row has forms that leave nothing out, and the rows with no pattern show what is left out
// regardless.
test.each([
  { ignored: 'out/', left: ['out/a', 'b/out/a'], stays: ['out', 'about/a'] },
  { ignored: 'b/out', left: ['b/out', 'b/out/a'], stays: ['out/a', 'c/b/out'] },
  { ignored: '/out\r', left: ['out'], stays: ['b/out'] },
  { ignored: '*.l?g', left: ['a.log', 'b/c.lug'], stays: ['a.lg', 'a.log.md'] },
  { ignored: '!a\n#b\n**/c\n[d]\n\\e\n//f\n', left: [], stays: ['a', '!a', '#b', 'c', 'd', 'e', 'f'] },
  { ignored: '', left: ['.git/a', 'b/node_modules/a', 'b/.DS_Store'], stays: ['.gitignore'] },
  { ignored: '', left: ['a.md.unread', 'b/a.json.unread-12'], stays: ['a.unread.md', 'unread'] },
])('"$ignored" leaves out $left', ({ ignored, left, stays }) => {
  const rule = workingSetRule(ignored, [])
  const isSkipped = (path: string) => rule.skipsFile(path)
  expect([left.filter(isSkipped), stays.filter(isSkipped)]).toEqual([left, []])
})

test('what is in the history stays in it, whatever is ignored', () => {
  // The folder out must stay open because out/a is in the history, while out/b is not.
  const rule = workingSetRule('out/', ['out/a'])
  expect([rule.skipsFolder('out'), rule.skipsFile('out/a'), rule.skipsFile('out/b')]).toEqual([
    false,
    false,
    true,
  ])
})

test('a pattern of many stars answers at once', () => {
  // No match exists, as the text has no b; a matcher that tries every split of the stars would not
  // finish in reasonable time.
  const rule = workingSetRule(`${'*a'.repeat(40)}b`, [])
  expect(rule.skipsFile('a'.repeat(10_000))).toBe(false)
})
