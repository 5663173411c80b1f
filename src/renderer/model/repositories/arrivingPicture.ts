import { contentAddressOf } from '../pictures/contentAddress.ts'
import type { ImageEntry } from '../pictures/pictureEntry.ts'
import { imageMediaType } from '../pictures/pictureNames.ts'

/** The library entry of a picture that arrives with a scope. Its size in pixels is not read yet. */
export async function imageEntryOf(name: string, bytes: Uint8Array): Promise<ImageEntry> {
  return {
    name,
    mediaType: imageMediaType(name) ?? '',
    contentAddress: await contentAddressOf(bytes.slice()),
    size: bytes.length,
    width: 0,
    height: 0,
  }
}

const SIGNATURES = [
  { mediaType: 'image/png', text: /^\x89PNG/ },
  { mediaType: 'image/jpeg', text: /^\xff\xd8\xff/ },
  { mediaType: 'image/webp', text: /^RIFF[^]{4}WEBP/ },
  { mediaType: 'image/svg+xml', text: /^(?:\xef\xbb\xbf)?\s*<(?:svg|\?xml|!doctype svg)\b/i },
]

/** What bytes without a name are, by how they begin. */
export function mediaTypeOfBytes(bytes: Uint8Array): string {
  const head = String.fromCharCode(...bytes.subarray(0, 256))
  return SIGNATURES.find(({ text }) => text.test(head))?.mediaType ?? 'application/octet-stream'
}
