import { rm, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'
import { temporaryGitFolder } from '#test/drivers/temporaryGitFolder.ts'

import { commitPaths } from './commitPaths.ts'
import { isRepository } from './repositoryFiles.ts'
import { changes } from './workingChanges.ts'

test('only the named paths enter the commit, whatever else has changed or is staged', async () => {
  const { root, run } = await temporaryGitFolder({ 'a.md': 'a', 'b.md': 'b', 'c.md': 'c', '[a].md': 'x' })
  for (const path of ['a.md', 'b.md', '[a].md', 'new.md']) await writeFile(join(root, path), 'changed')
  run('add', 'b.md')
  run('rm', '-q', 'c.md')

  const sha = await commitPaths(root, ['[a].md', 'c.md', 'new.md', 'never.md'], 'some')
  expect(run('show', '--format=%H', '--name-status', 'HEAD')).toBe(`${sha}\n\nM\t[a].md\nD\tc.md\nA\tnew.md`)
  expect(run('status', '--short')).toBe('M a.md\nM  b.md')
  await expect(changes(root)).resolves.toEqual([
    { path: 'a.md', deleted: false },
    { path: 'b.md', deleted: false },
  ])
  await expect(commitPaths(root, ['[a].md', 'never.md'], 'again')).resolves.toBeUndefined()
})

test('a staged file that has gone keeps nothing else from being committed', async () => {
  const { root, run } = await temporaryGitFolder({ 'a.md': 'a' })
  await writeFile(join(root, 'gone.md'), 'staged')
  run('add', 'gone.md')
  await rm(join(root, 'gone.md'))
  await writeFile(join(root, 'a.md'), 'changed')
  await commitPaths(root, ['a.md', 'gone.md'], 'second')
  expect(run('show', '--format=', '--name-status', 'HEAD')).toBe('M\ta.md')
})

test('a change of line endings that git evens out makes no commit', async () => {
  const { root, run } = await temporaryGitFolder({ 'a.md': 'a\n', '.gitattributes': '* text=auto' })
  await writeFile(join(root, 'a.md'), 'a\r\n')
  await expect(commitPaths(root, ['a.md'], 'none')).resolves.toBeUndefined()
  expect(run('log', '--format=%s')).toBe('first')
})

test('paths that are no business of the history begin none', async () => {
  const root = await temporaryFolder({ 'a.md': 'a' })
  const paths = ['../a.md', '/a.md', 'a//b.md', '', '.brackwyn-architecture/people.json']
  await expect(commitPaths(root, paths, 'none')).resolves.toBeUndefined()
  await expect(isRepository(root)).resolves.toBe(false)

  await rm(join(root, 'a.md'))
  await expect(commitPaths(root, ['a.md'], 'gone')).resolves.toBeUndefined()
})
