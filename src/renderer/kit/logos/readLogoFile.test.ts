/*
 * Checks how a chosen file becomes a logo with a key of its own, and which files are refused. The
 * function that reads the file is passed in, so each case decides which data URL comes back
 * without needing a real file.
 */
import { expect, test } from 'vitest'

import { takenLogoKeys } from './logoLibrary.ts'
import { readLogoFile } from './readLogoFile.ts'

const SVG = 'image/svg+xml'
const readAs = (url: string) => () => Promise.resolve(url)

test('a picture becomes a logo under a key of its own', async () => {
  // One set serves all four reads, so their order matters: `harbour-map` is taken by the first and
  // forces `-2` on the third, while `logo` is taken from the start.
  const taken = takenLogoKeys([{ key: 'lib:logo', label: 'Logo', url: '' }])
  const read = (name: string) =>
    readLogoFile({ name, type: SVG, size: 200 * 1024 }, taken, readAs(`data:${SVG};base64,AA`))
  expect(await read('Harbour Map.svg')).toEqual({
    key: 'lib:harbour-map',
    label: 'Harbour Map',
    url: `data:${SVG};base64,AA`,
  })
  expect((await read('harbour-map.v2.svg')).label).toBe('harbour-map.v2')
  expect((await read('Härbour map.png')).key).toBe('lib:harbour-map-2')
  expect(await read('.png')).toMatchObject({ key: 'lib:logo-2', label: 'Logo' })
})

test.each([
  { file: 'a photo, however large', type: 'image/jpeg', size: 9e9, key: 'shell.logoBadType' },
  {
    file: 'one byte too many',
    type: SVG,
    size: 200 * 1024 + 1,
    key: 'shell.logoTooBig',
    params: { size: 200, max: 200 },
  },
  {
    file: 'a page that calls itself a drawing',
    type: SVG,
    url: 'data:text/html,x',
    key: 'shell.logoUnreadable',
  },
])('$file is refused, and takes no key', async ({ file, type, size = 1, url = '', ...refusal }) => {
  const taken = new Set<string>()
  const reading = readLogoFile({ name: file, type, size }, taken, readAs(url))
  await expect(reading).rejects.toMatchObject({ name: 'LogoError', ...refusal })
  // A key is claimed only after the type, the size and the content have passed.
  expect(taken.size).toBe(0)
})

test('a file that cannot be read is refused too', async () => {
  const reading = readLogoFile({ name: 'a', type: SVG, size: 1 }, new Set(), () =>
    Promise.reject(new Error('gone')),
  )
  await expect(reading).rejects.toMatchObject({ key: 'shell.logoUnreadable' })
})
