import { expect, test } from 'vitest'

import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'

import { fileFor, foldersOf, libraryFromRows, pictureFiles, rowsOf } from './libraryFromRows.ts'

/**
 * The digit fills the content address, so its last character tells where an entry came from: 0 for
 * the row, 1 for a file that was read, 2 for what was remembered.
 */
const entry = (name: string, digit = '0', size = 1): ImageEntry => ({
  name,
  mediaType: 'image/png',
  size,
  width: 0,
  height: 0,
  contentAddress: `sha256:${digit.repeat(64)}`,
})

const stamp = (size: number) => ({ size, lastModified: 1 })

test('only rows that can name a picture count', () => {
  // The second row has a file that is no string and falls back to its name. The others drop out: a
  // path that leaves the folder, an address without a digest, and null.
  const rows = [
    { ...entry('a.png'), file: 'B.png' },
    { ...entry('b.png'), file: 7 },
    { ...entry('../c.png') },
    { ...entry('d.png'), contentAddress: 'sha256:' },
    null,
  ]
  expect(rowsOf(rows).map(({ entry: { name }, file }) => [name, file])).toEqual([
    ['a.png', 'B.png'],
    ['b.png', 'b.png'],
  ])
  expect(rowsOf({ 0: rows[0] })).toEqual([])
})

test('a file is read only where its row may be wrong', async () => {
  const read: string[] = []
  // Sizes matter here: `longer.png` has 2 bytes on disk while its row says 1, so the row cannot be
  // believed.
  const files = ['same.png', 'longer.png', 'known.png', 'changed.png', 'a/Pic.png', 'a/pic.png'].map(
    (file) => ({
      file,
      stamp: stamp(file === 'longer.png' ? 2 : 1),
    }),
  )
  // `gone.png` has a row but no file and is missing from the result. The two files under `a/` have
  // no row, so they are read and added.
  const rows = ['same.png', 'longer.png', 'known.png', 'changed.png', 'gone.png'].map((name) => ({
    entry: entry(name),
    file: name,
  }))
  const library = await libraryFromRows(rows, {
    files,
    async describe({ file }, name) {
      read.push(file)
      return entry(name, '1')
    },
    // A remembered entry wins over the row without a read, whereas 'changed' forces one even
    // though the size still fits.
    seen({ file }) {
      if (file === 'known.png') return { ...stamp(1), ...entry(file, '2') }
      return file === 'changed.png' ? 'changed' : undefined
    },
  })
  expect(read).toEqual(['longer.png', 'changed.png', 'a/Pic.png', 'a/pic.png'])
  // Names that differ only in case count as the same, so the second becomes `a/pic-2.png` while
  // its file keeps its own name.
  expect(library.map((item) => [item.file, item.entry.name, item.entry.contentAddress.at(-1)])).toEqual([
    ['same.png', 'same.png', '0'],
    ['longer.png', 'longer.png', '1'],
    ['known.png', 'known.png', '2'],
    ['changed.png', 'changed.png', '1'],
    ['a/Pic.png', 'a/Pic.png', '1'],
    ['a/pic.png', 'a/pic-2.png', '1'],
  ])
})

test('names and files lead to each other, as the first library has them', () => {
  // Both libraries claim `a.png`. The first decides its name, yet the old name from the second
  // still leads to the file.
  const { nameOf, fileOf } = pictureFiles(
    [{ entry: entry('new.png'), file: 'a.png' }],
    [{ entry: entry('old.png'), file: 'a.png' }],
  )
  expect([nameOf('a.png'), fileOf('new.png'), fileOf('old.png'), fileOf('none.png')]).toEqual([
    'new.png',
    'a.png',
    'a.png',
    undefined,
  ])
})

test('a new picture goes into the folders that are there, however they are spelled', () => {
  // `fileFor` also adds to these folders: `New` is unknown at first, and its spelling then holds
  // for `new/y.png`. The order of the names therefore matters.
  const folders = foldersOf(['Logos/Old/a.png'])
  expect(
    ['logos/x.png', 'logos/OLD/x.png', 'New/x.png', 'new/y.png'].map((name) => fileFor(name, folders)),
  ).toEqual(['Logos/x.png', 'Logos/Old/x.png', 'New/x.png', 'New/y.png'])
})
