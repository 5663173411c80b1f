import { dataUrlOf } from '#renderer/model/repositories/dataUrl.ts'
import type { PictureBytes } from '#renderer/model/repositories/repositories.ts'

const RUNS_NOTHING = new Set(['image/jpeg', 'image/png', 'image/webp'])

/**
 * Where an image element finds a picture; give the address back with `releasePictureAddress`. Pictures come from
 * others: an SVG at an object address could be opened in a tab, where its scripts would run as this app.
 */
export function pictureAddress(picture: PictureBytes): string {
  const { mediaType, bytes } = picture
  if (!RUNS_NOTHING.has(mediaType)) return dataUrlOf(picture)
  return URL.createObjectURL(new Blob([bytes.slice()], { type: mediaType }))
}

export function releasePictureAddress(address: string): void {
  if (address.startsWith('blob:')) URL.revokeObjectURL(address)
}
