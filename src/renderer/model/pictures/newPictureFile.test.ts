import { expect, test } from 'vitest'

import { newPictureName, readImageFile } from './newPictureFile.ts'
import { MAX_IMAGE_BYTES } from './pictureNames.ts'

const file = { name: 'Floor Plan (v2).PNG', size: MAX_IMAGE_BYTES, type: 'image/png' }

test.each([
  { given: {}, taken: [], name: 'floor-plan-v2-lx2k9a.png' },
  { given: { name: 'Photo.JPEG', type: 'image/jpeg' }, taken: [], name: 'photo-lx2k9a.jpg' },
  { given: { name: ' .png' }, taken: [], name: 'image-lx2k9a.png' },
  { given: { name: '图.png' }, taken: ['image-lx2k9a.svg'], name: 'image-lx2k9a-2.png' },
  { given: { name: `${'a'.repeat(39)} b.png` }, taken: [], name: `${'a'.repeat(39)}-lx2k9a.png` },
])('the picture file $given.name is named $name', ({ given, taken, name }) => {
  expect(newPictureName({ ...file, ...given }, taken, 'lx2k9a')).toBe(name)
})

test.each([
  { given: { type: 'image/gif' }, key: 'shell.imageBadType' },
  { given: { size: MAX_IMAGE_BYTES + 1 }, key: 'shell.imageTooBig' },
])('a library refuses a file with $given', ({ given, key }) => {
  expect(() => newPictureName({ ...file, ...given }, [])).toThrow(key)
})

test('a picture file that cannot be read is refused', async () => {
  const bytes = Uint8Array.of(1)
  expect(await readImageFile(file, [], async () => bytes)).toMatchObject({ bytes })
  await expect(readImageFile(file, [], () => Promise.reject(new Error('gone')))).rejects.toThrow(
    'shell.imageUnreadable',
  )
})
