import { ShellError } from '#shared/words/shellError.ts'

/** A picture file that cannot be taken in, with the reason for the person who picked it. */
export class ImageError extends ShellError {
  override name = 'ImageError'
}

/** The pictures that a library takes in, with the extension written for each. */
export const ALLOWED_TYPES = {
  'image/png': 'png',
  'image/jpeg': 'jpg',
  'image/svg+xml': 'svg',
  'image/webp': 'webp',
} as const

export type PictureType = keyof typeof ALLOWED_TYPES
export type PictureNameRefusal = 'shell.imageBadName' | 'shell.imageBadType'

export const MAX_IMAGE_BYTES = 2 * 1024 * 1024

/** The longest stem of a new picture's file name. */
export const STEM_LIMIT = 40

/** How a Markdown text points at a picture of its scope. */
export const IMAGE_REFERENCE = 'image:'

const TYPE_OF_EXTENSION = new Map<string, PictureType>([
  ...Object.entries(ALLOWED_TYPES).map(([type, extension]) => [extension, type as PictureType] as const),
  ['jpeg', 'image/jpeg'],
])

export function imageMediaType(fileName: string): PictureType | undefined {
  return TYPE_OF_EXTENSION.get(fileName.slice(fileName.lastIndexOf('.') + 1).toLowerCase())
}

export function isImageFile(fileName: string): boolean {
  return imageMediaType(fileName) !== undefined
}

/** Why a value cannot name a picture; nothing when it can. */
export function imageNameRefusal(value: unknown): PictureNameRefusal | undefined {
  if (typeof value !== 'string' || value !== imageName(value)) return 'shell.imageBadName'
  if (!value.split('/').every(isPictureSegment)) return 'shell.imageBadName'
  return isImageFile(value) ? undefined : 'shell.imageBadType'
}

export function isImageName(value: unknown): value is string {
  return imageNameRefusal(value) === undefined
}

function isPictureSegment(segment: string): boolean {
  return !isUnnamed(segment) && !Array.from(segment).some(isRefusedCharacter)
}

function isUnnamed(segment: string): boolean {
  return segment === '' || segment === '.' || segment === '..'
}

/** What a file system, an address or a Markdown link would take for something else. */
function isRefusedCharacter(character: string): boolean {
  return character < ' ' || character === '\u007f' || /[\s\p{White_Space}\\/<>()?#%:*"|]/u.test(character)
}

export function imageName(name: string): string {
  return name.normalize('NFC')
}

/** Two names with the same key are the same picture of a library. */
export function imageNameKey(name: string): string {
  return imageName(name).toLowerCase()
}

/** The folder of the library in which a picture lies; empty at its top. */
export function imageFolderOf(name: string): string {
  return name.slice(0, Math.max(name.lastIndexOf('/'), 0))
}

export function imageReference(name: string): string {
  return `${IMAGE_REFERENCE}${name}`
}

export function imageNameOfReference(target: string): string | undefined {
  if (!target.startsWith(IMAGE_REFERENCE)) return undefined
  const name = target.slice(IMAGE_REFERENCE.length)
  return isImageName(name) ? name : undefined
}

/** The picture that the source of a picture in Markdown names, as it was typed or as a renderer encoded it. */
export function imageNameOfSource(source: string): string | undefined {
  const target = source.trim().replace(/^<(.*)>$/, '$1')
  try {
    return imageNameOfReference(imageName(decodeURI(target)))
  } catch {
    // Not an encoding, so no name either: a name holds no "%".
    return undefined
  }
}

/** The part of a new picture's file name that tells it from others of the same stem. */
export function imageId(milliseconds = Date.now()): string {
  return milliseconds.toString(36)
}

/**
 * A free picture name for a file that was found under this path, and taken from then on.
 * Files whose path is a free picture name already keep it: claim those first.
 */
export function imageNameOfFile(path: string, taken: Set<string>): string {
  const name = imageName(path).split('/').map(pictureSegment).join('/')
  const dot = name.lastIndexOf('.')
  const stem = dot > name.lastIndexOf('/') ? name.slice(0, dot) : name
  const extension = name.slice(stem.length)

  let free = name
  for (let number = 2; taken.has(imageNameKey(free)); number += 1) free = `${stem}-${number}${extension}`
  taken.add(imageNameKey(free))
  return free
}

function pictureSegment(segment: string): string {
  const kept = Array.from(segment, (character) => (isRefusedCharacter(character) ? '-' : character)).join('')
  return isUnnamed(kept) ? 'picture' : kept
}

/** Whether a value can be a size in bytes or pixels. */
export function isCount(value: unknown): value is number {
  return Number.isSafeInteger(value) && (value as number) >= 0
}
