import { createHash } from 'node:crypto'
import { mkdirSync, readFileSync } from 'node:fs'
import { mkdir, readFile, symlink, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { sha256Of } from './readFiles.ts'
import { writeTogether } from './writeTogether.ts'

const write = (path: string, text: string) => ({ path, bytes: new TextEncoder().encode(text) })

test('all writes land, then the removals go', async () => {
  const root = await temporaryFolder({ 'a.md': 'old', 'b.md': 'goes' })
  const prints = await writeTogether(
    root,
    [write('a.md', 'new'), write('deep/c.md', 'first')],
    ['b.md', 'gone/d.md'],
  )

  expect(prints).toMatchObject([
    { size: 3, sha256: '11507a0e2f5e69d5dfa40a62a1bd7b6ee57e6bcd85c67c9b8431b36fff21c437' },
    { size: 5 },
  ])
  await expect(filesIn(root)).resolves.toEqual({ 'a.md': 'new', 'deep/c.md': 'first' })
  await expect(writeTogether(root, [], ['a.md'])).resolves.toEqual([])
  await expect(filesIn(root)).resolves.toEqual({ 'deep/c.md': 'first' })
})

test('a removal that names a file just written, in another way, leaves it', async () => {
  const root = await temporaryFolder({ 'notes/a.md': 'old' })
  await symlink('notes', join(root, 'Notes'))

  await writeTogether(root, [write('notes/a.md', 'new')], ['Notes/a.md'])
  await expect(filesIn(root)).resolves.toEqual({ 'notes/a.md': 'new' })
})

test.each([
  { batch: 'one path is refused', writes: [write('a.md', 'new'), write('../x.md', '')], removals: [] },
  { batch: 'the root is removed', writes: [write('a.md', 'new')], removals: [''] },
  {
    batch: 'a file stands where a folder is needed',
    writes: [write('a.md', 'new'), write('b.md/c', '')],
    removals: [],
  },
  {
    batch: 'two writes are for one file',
    writes: [write('a.md', 'new'), write('link.md', '')],
    removals: [],
  },
  {
    batch: 'a folder stands at a target',
    writes: [write('n.md', ''), write('a.md', 'new'), write('folder', '')],
    removals: [],
  },
  { batch: 'a removal names a folder', writes: [write('a.md', 'new')], removals: ['b.md', 'folder'] },
  {
    batch: 'another program has made one of the files',
    writes: [write('n.md', ''), write('a.md', 'new')],
    removals: [],
    found: [{ path: 'n.md' }, { path: 'a.md' }],
  },
  {
    batch: 'another program has written to what is removed',
    writes: [write('a.md', 'new')],
    removals: ['b.md'],
    found: [{ path: 'b.md', sha256: sha256Of('stood') }],
  },
])('where $batch, every file stays as it was', async ({ writes, removals, found }) => {
  const root = await temporaryFolder({ 'a.md': 'old', 'b.md': 'stays' })
  await mkdir(join(root, 'folder'))
  await symlink('a.md', join(root, 'link.md'))

  await expect(writeTogether(root, writes, removals, found)).rejects.toBeInstanceOf(Error)
  await expect(filesIn(root)).resolves.toEqual({ 'a.md': 'old', 'b.md': 'stays' })
})

test('where another program takes a name halfway, what has landed goes back', async () => {
  const root = await temporaryFolder({ 'a.md': 'old', 'b.md': 'stays' })
  const landing = writeTogether(root, [write('a.md', 'new'), write('n.md', ''), write('z.md', '')], ['b.md'])

  const takeName = () => {
    if (readFileSync(join(root, 'a.md'), 'utf8') === 'old') return void setImmediate(takeName)
    mkdirSync(join(root, 'z.md'))
  }
  takeName()

  await expect(landing).rejects.toThrow('EISDIR')
  await expect(filesIn(root)).resolves.toEqual({ 'a.md': 'old', 'b.md': 'stays' })
})

test('of two writes that found the same file one lands, and the other hears that it has changed', async () => {
  const root = await temporaryFolder()
  const file = join(root, 'a.json')
  for (let round = 0; round < 30; round += 1) {
    const before = `before ${round}`
    await writeFile(file, before)
    const found = [{ path: 'a.json', sha256: createHash('sha256').update(before).digest('hex') }]
    const write = async (words: string) => {
      await writeTogether(root, [{ path: 'a.json', bytes: Buffer.from(words) }], [], found)
      return words
    }
    const told = await Promise.allSettled(['one', 'two'].map(write))
    const landed = told.flatMap((each) => (each.status === 'fulfilled' ? [each.value] : []))
    expect(landed).toEqual([await readFile(file, 'utf8')])
  }
})
