import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { onlyOwnSettings, temporaryGitFolder } from '#test/drivers/temporaryGitFolder.ts'

import { filesAt } from './olderHistory.ts'
import { blobsAt, readAt, sizesOf, textsOf, treeAt } from './readAt.ts'

const FILES = {
  '.gitattributes': '*.md filter=longer',
  'deep/a b.md': 'one\n',
  'deep/b.svg': '<svg/>',
  'deep/c.md': 'two blob 3',
  'd.md': 'three',
}

async function committed() {
  const folder = await temporaryGitFolder(FILES)
  const blob = (path: string) => folder.run('rev-parse', `HEAD:${path}`)
  return { ...folder, sha: folder.run('rev-parse', 'HEAD'), blob }
}

test('files come back whole as a checkout would write them, though filters change their length', async () => {
  const { root, sha } = await committed()
  await onlyOwnSettings('[filter "longer"]\nsmudge = sed s/^/longer:/\n')
  await writeFile(join(root, 'd.md'), 'changed since')
  await expect(
    readAt(root, sha, ['deep/c.md', 'gone.md', 'deep/b.svg', 'deep/a b.md', 'd.md']),
  ).resolves.toEqual([
    { path: 'deep/c.md', text: 'longer:two blob 3' },
    { path: 'deep/b.svg', bytes: new TextEncoder().encode('<svg/>') },
    { path: 'deep/a b.md', text: 'longer:one\n' },
    { path: 'd.md', text: 'longer:three' },
  ])
  await expect(readAt(root, sha, ['../d.md', 'a\nb'])).resolves.toEqual([])
  await expect(readAt(root, 'main', ['d.md'])).resolves.toEqual([])
})

test('objects are told by their ids, and what is unknown is left out', async () => {
  const { root, sha, blob } = await committed()
  const [one, unknown] = [blob('deep/a b.md'), 'f'.repeat(40)]
  await expect(treeAt(root, sha, 'deep')).resolves.toEqual(
    ['deep/a b.md', 'deep/b.svg', 'deep/c.md'].map((path) => ({ path, blob: blob(path) })),
  )
  await expect(textsOf(root, [unknown, sha, one, one, '--all'])).resolves.toEqual({ [one]: 'one\n' })
  await expect(sizesOf(root, [unknown, one])).resolves.toEqual({ [one]: 4 })
  await expect(
    blobsAt(root, [
      { sha, path: 'x blob 3' },
      { sha, path: 'deep/a b.md' },
      { sha: 'main', path: 'd.md' },
      { sha, path: 'deep' },
      { sha, path: 'd.md' },
    ]),
  ).resolves.toEqual([undefined, one, undefined, undefined, blob('d.md')])
  await expect(filesAt(root, sha, 'deep/')).resolves.toContainEqual({ path: 'a b.md', text: 'one\n' })
})
