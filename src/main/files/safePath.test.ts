/*
 * Covers the three stages of guarding a path: judging its text, resolving it through links on the
 * disk, and checking its folder again just before a change.
 */
import { rename, symlink } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { resolveInside, safeRelativePath, stillInside } from './safePath.ts'

// Only segments made up wholly of dots and blanks are refused, so `..b` and `b.` pass.
test.each(['', 'a/b.c', 'a/..b', 'a/b.', 'a\\b', '.gitignore'])(
  '"%s" is a path that a page may name',
  (path) => {
    expect(safeRelativePath(path)).toBe(path.replace('\\', '/'))
  },
)

// The rows hold empty or dotted segments, then colons, a null character and a non-string, then
// other spellings of `.git`.
test.each(
  [
    ['../escape.json', 'a//b', 'a/', 'a/.', 'a/...', 'a/. ', '/etc/x', '\\etc'],
    ['C:x', 'a/b:stream', 'a\0b', 7],
    ['.git/config', '.GIT/config', '.git./config', '.git /config', 'a/GIT~1/config', '.g\u200Cit/config'],
  ].flat(),
)('%j is refused', (path) => {
  expect(safeRelativePath(path)).toBeUndefined()
})

test('links are followed inside the root only, and never into a history', async () => {
  const outside = await temporaryFolder({ 'secret.txt': '' })
  const root = await temporaryFolder({ 'real/a.md': '', '.git/config': '' })
  await symlink('real', join(root, 'alias'))
  await symlink(outside, join(root, 'out'))
  await symlink('.git', join(root, 'past'))
  // The link itself stands though its target does not, so the search for the nearest standing
  // entry stops at it and `realpath` fails. Climbing past it would take `nowhere` for a free name
  // inside the root.
  await symlink(join(outside, 'not-there'), join(root, 'nowhere'))

  await expect(resolveInside(root, 'alias/a.md')).resolves.toBe(join(root, 'real/a.md'))
  // `alias` is the nearest entry that stands; it resolves to `real`, and the rest, `new/b.md`, is
  // joined on.
  await expect(resolveInside(root, 'alias/new/b.md')).resolves.toBe(join(root, 'real/new/b.md'))
  for (const path of ['out', 'out/secret.txt', 'out/new.txt', 'past/config', 'nowhere']) {
    await expect(resolveInside(root, path)).resolves.toBeUndefined()
  }
})

test('a folder that became a link after its path was resolved is refused', async () => {
  const outside = await temporaryFolder()
  const root = await temporaryFolder({ 'notes/a.md': '' })
  const target = join(root, 'notes/a.md')
  await expect(stillInside(root, target)).resolves.toBeUndefined()

  await rename(join(root, 'notes'), join(root, 'moved'))
  // With `notes` gone, `realpath` of the folder fails, which counts as a refusal too.
  await expect(stillInside(root, target)).rejects.toThrow('shell.pathRefused')
  await symlink(outside, join(root, 'notes'))
  await expect(stillInside(root, target)).rejects.toThrow('shell.pathRefused')
})
