import { isPlainRecord } from '../lists/plainData.ts'
import { CONTENT_ADDRESS, contentAddressOf } from './contentAddress.ts'
import { imageMediaType, imageNameRefusal, isCount, type PictureNameRefusal } from './pictureNames.ts'
import { pictureSize } from './pictureSize.ts'

/** A picture of a scope's library; its bytes are kept apart, under their content address. */
export interface ImageEntry {
  readonly name: string
  readonly mediaType: string
  readonly contentAddress: string
  readonly size: number
  /** In pixels; 0 while unknown. */
  readonly width: number
  readonly height: number
}

/** The library entry of a picture whose bytes arrive. */
export async function imageEntryOf(name: string, bytes: Uint8Array): Promise<ImageEntry> {
  const type = imageMediaType(name)
  const { width, height } = pictureSize(bytes, type) ?? { width: 0, height: 0 }
  return {
    name,
    mediaType: type ?? '',
    contentAddress: await contentAddressOf(bytes.slice()),
    size: bytes.length,
    width: isCount(width) ? width : 0,
    height: isCount(height) ? height : 0,
  }
}

export type PictureRefusal = PictureNameRefusal | 'shell.imageBadEntry'

/** Why a library cannot hold the entry; nothing when it can. */
export function imageEntryRefusal(entry: unknown): PictureRefusal | undefined {
  const { name, mediaType, contentAddress, size, width, height } = isPlainRecord(entry) ? entry : {}
  const refusal = imageNameRefusal(name)
  if (refusal) return refusal

  const isSound =
    mediaType === imageMediaType(name as string) &&
    typeof contentAddress === 'string' &&
    CONTENT_ADDRESS.test(contentAddress) &&
    [size, width, height].every(isCount)
  return isSound ? undefined : 'shell.imageBadEntry'
}
