import { claimKey, slug } from '../lists/ids.ts'
import {
  ALLOWED_TYPES,
  ImageError,
  MAX_IMAGE_BYTES,
  type PictureType,
  STEM_LIMIT,
  imageId,
} from './pictureNames.ts'

/** A picture that somebody picked, pasted or dropped. */
export type PictureFile = Pick<File, 'name' | 'size' | 'type'>

/** Reads a picture file for a library; fails with an `ImageError` where none takes it. */
export async function readImageFile(
  file: PictureFile,
  taken: Iterable<string>,
  readBytes: () => Promise<Uint8Array>,
): Promise<{ readonly name: string; readonly bytes: Uint8Array }> {
  const name = newPictureName(file, taken)
  const bytes = await readBytes().catch(() => {
    throw new ImageError('shell.imageUnreadable')
  })
  return { name, bytes }
}

/** The name that a picture file gets in a library; fails with an `ImageError` where none takes it. */
export function newPictureName(file: PictureFile, taken: Iterable<string>, id = imageId()): string {
  const { name, size, type } = file
  if (!isPictureType(type)) throw new ImageError('shell.imageBadType')
  if (size > MAX_IMAGE_BYTES) {
    const kibibytes = (bytes: number) => Math.round(bytes / 1024)
    throw new ImageError('shell.imageTooBig', { size: kibibytes(size), max: kibibytes(MAX_IMAGE_BYTES) })
  }
  return imageFileName(name, type, taken, id)
}

const isPictureType = (type: string): type is PictureType => Object.hasOwn(ALLOWED_TYPES, type)

function imageFileName(name: string, type: PictureType, taken: Iterable<string>, id = imageId()): string {
  const stem = slug(withoutExtension(name).trim(), 'image').slice(0, STEM_LIMIT).replace(/-$/, '')
  // The same picture in another form may stand beside it in a text, so the names differ before the ending too.
  const stems = new Set(Array.from(taken, withoutExtension))
  return `${claimKey(`${stem}-${id}`, stems)}.${ALLOWED_TYPES[type]}`
}

const withoutExtension = (name: string) => name.replace(/\.[^.]+$/, '')
