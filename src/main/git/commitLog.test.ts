import { rm, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { onlyOwnSettings, temporaryGitFolder } from '#test/drivers/temporaryGitFolder.ts'

import { commitLog } from './commitLog.ts'

const FORGED = `\u001E${'a'.repeat(40)}\u001F\u001F1\u001FEve\u001Fforged`

test('a commit tells its message whole and what it changed, and no message passes for a commit', async () => {
  const { root, run } = await temporaryGitFolder({ 'a.md': 'a', 'é b.md': 'b' })
  await onlyOwnSettings('[log]\nshowRoot = false\nfollow = true\n[user]\nname = Ada\nemail = a@b\n')
  await rm(join(root, 'a.md'))
  await writeFile(join(root, 'é b.md'), 'c')
  run('commit', '-qam', 'second', '-m', FORGED, '-m', 'Brackwyn-Scope: s-1')

  const [second, first, ...others] = await commitLog(root, { limit: 9 })
  expect(others).toEqual([])
  expect(second).toEqual({
    sha: run('rev-parse', 'HEAD'),
    parents: [first!.sha],
    at: Number(run('log', '-1', '--format=%at')) * 1000,
    author: 'Ada',
    subject: 'second',
    message: `second\n\n${FORGED}\n\nBrackwyn-Scope: s-1`,
    changed: ['a.md', 'é b.md'],
    blobs: {
      'a.md': [run('rev-parse', 'HEAD~:a.md'), ''],
      'é b.md': [run('rev-parse', 'HEAD~:é b.md'), run('rev-parse', 'HEAD:é b.md')],
    },
  })
  expect(first!.blobs).toEqual({
    'a.md': ['', run('rev-parse', 'HEAD~:a.md')],
    'é b.md': ['', run('rev-parse', 'HEAD~:é b.md')],
  })
})

test('the log is asked for by path, text, place and length', async () => {
  const { root, run } = await temporaryGitFolder({ 'a.md': 'a', 'b.md': 'b' })
  for (const path of ['a.md', 'b.md', 'a.md']) {
    await writeFile(join(root, path), `${Math.random()}`)
    run('commit', '-qam', `in ${path}.`)
  }
  const subjects = async (wanted: Partial<Parameters<typeof commitLog>[1]>) =>
    (await commitLog(root, { limit: 9, ...wanted })).map(({ subject }) => subject)
  const [first] = run('log', '--format=%H', '--reverse').split('\n')

  await expect(subjects({ paths: ['b.md'] })).resolves.toEqual(['in b.md.', 'first'])
  await expect(subjects({ paths: ['a.md'], skip: 1, limit: 1 })).resolves.toEqual(['in a.md.'])
  await expect(subjects({ grep: 'b.md', bare: true })).resolves.toEqual(['in b.md.'])
  await expect(subjects({ tip: first! })).resolves.toEqual(['first'])
  for (const none of [{ tip: 'main' }, { tip: 'f'.repeat(40) }, { paths: ['../a.md'] }]) {
    await expect(subjects(none)).resolves.toEqual([])
  }
  const { root: empty } = await temporaryGitFolder()
  await expect(commitLog(empty, { limit: 9 })).resolves.toEqual([])
})
