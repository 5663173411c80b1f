/*
 * Checks on one commit how labels for the whole folder and tags of a scope get in each other's
 * way, and how allTags and history then show them.
 */
import { expect, test } from 'vitest'

import { temporaryGitFolder } from '#test/drivers/temporaryGitFolder.ts'

import { history } from './olderHistory.ts'
import { allTags, label, tagCommit } from './tags.ts'

test('labels keep the words they were given, and one name labels one commit', async () => {
  const { root, run } = await temporaryGitFolder({ 'a.md': 'a' })
  const sha = run('rev-parse', 'HEAD')
  run('tag', 'plain')

  await expect(label(root, sha, ' #1 Höchste Zeit ')).resolves.toBe('done')
  // Both spellings come down to the slug 1-hochste-zeit.
  await expect(label(root, sha, '1, hochste zeit')).resolves.toBe('exists')
  await expect(label(root, sha, '…')).resolves.toBe('unnamed')
  await expect(tagCommit(root, sha, 'f-1a/plan', 'Plan')).resolves.toBe('done')
  await expect(tagCommit(root, sha, 'f-1a/plan', 'Other')).resolves.toBe('exists')
  // No tag is called plan, but the second part of f-1a/plan is, and that takes the name.
  await expect(label(root, sha, 'Plan')).resolves.toBe('exists')
  await expect(tagCommit(root, sha, 'plan', 'Plan')).rejects.toThrow('shell.pathRefused')

  const tags = await allTags(root)
  // Git dates tags in whole seconds, so the order of tags made this quickly is not relied on.
  expect(new Set(tags)).toEqual(
    new Set([
      { name: 'plain', sha, message: '' },
      { name: '1-hochste-zeit', sha, message: '#1 Höchste Zeit' },
      { name: 'f-1a/plan', sha, message: 'Plan' },
    ]),
  )
  const [row] = await history(root)
  expect(row).toMatchObject({ sha, subject: 'first', author: 'Ada' })
  expect(new Set(row!.labels)).toEqual(new Set(['plain', '#1 Höchste Zeit', 'Plan']))
})
