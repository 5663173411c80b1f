import { expect, test } from 'vitest'

import {
  imageFolderOf,
  imageMediaType,
  imageNameOfFile,
  imageNameOfReference,
  imageNameOfSource,
  imageNameRefusal,
} from './pictureNames.ts'

test.each([
  ['logo.PNG', undefined],
  ['logos/été.jpeg', undefined],
  ['logos/team/a b.png', 'shell.imageBadName'],
  ['./a.png', 'shell.imageBadName'],
  ['a//b.png', 'shell.imageBadName'],
  ['../a.png', 'shell.imageBadName'],
  ['a\u0000.png', 'shell.imageBadName'],
  ['été.png'.normalize('NFD'), 'shell.imageBadName'],
  [7, 'shell.imageBadName'],
  ['a.gif', 'shell.imageBadType'],
  ['a.constructor', 'shell.imageBadType'],
])('as a picture name %j is refused with %s', (value, refusal) => {
  expect(imageNameRefusal(value)).toBe(refusal)
})

test('the media type follows the extension', () => {
  expect(imageMediaType('a.b.JPEG')).toBe('image/jpeg')
  expect(imageMediaType('svg')).toBe('image/svg+xml')
})

test.each([
  ['x/a:b.png', 'x/a-b-2.png'],
  ['.png', '.png'],
  ['../a.png', 'picture/a.png'],
  ['LOGO.png', 'LOGO-2.png'],
  ['v1.2/plan', 'v1.2/plan-2'],
])('a file found at %s is named %s', (path, name) => {
  const taken = new Set(['x/a-b.png', 'logo.png', 'v1.2/plan'])
  expect(imageNameOfFile(path, taken)).toBe(name)
  expect(taken.has(name.toLowerCase())).toBe(true)
})

test('only a reference to a sound name names a picture', () => {
  expect(imageNameOfReference('image:a/b.png')).toBe('a/b.png')
  expect(imageNameOfReference('image:a b.png')).toBeUndefined()
  expect(imageNameOfReference('a/b.png')).toBeUndefined()
})

test.each([
  ['image:a/é.png', 'a/é.png'],
  ['image:a/%C3%A9.png', 'a/é.png'],
  ['<image:a.png>', 'a.png'],
  ['image:%.png', undefined],
  ['image:%2E%2E/a.png', undefined],
  ['https://example.org/a.png', undefined],
])('the source %s in a text names the picture %s', (source, name) => {
  expect(imageNameOfSource(source)).toBe(name)
})

test('the folder of a picture is what stands before its file name', () => {
  expect(imageFolderOf('a/b/c.png')).toBe('a/b')
  expect(imageFolderOf('c.png')).toBe('')
})
