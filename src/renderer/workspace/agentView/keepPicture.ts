/*
 * Decodes a data URL, compares the type found in its bytes with the one the file name implies,
 * stores the bytes and adds the entry to the image library. Both checks come before `put`, so a
 * refused picture is never stored.
 */
import { mediaTypeOfBytes } from '#renderer/model/pictures/mediaTypeOfBytes.ts'
import { ImageError, imageMediaType } from '#renderer/model/pictures/pictureNames.ts'
import { readDataUrl } from '#renderer/model/repositories/dataUrl.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import type { ScopeWriter } from '#renderer/session/scopeWrites/scopeWriter.ts'

/** Takes a picture into the library of the open scope; only what its bytes say it is counts. */
export async function keepPicture(
  { put }: Pick<ScopeWriter, 'put'>,
  { setImageLibrary }: Pick<ModelSession, 'setImageLibrary'>,
  { file, url }: { readonly file: string; readonly url: string },
): Promise<void> {
  const bytes = readDataUrl(url)?.bytes
  if (!bytes) throw new ImageError('shell.imageUnreadable')
  if (mediaTypeOfBytes(bytes) !== imageMediaType(file)) throw new ImageError('shell.imageBadType')
  const entry = await put(file, bytes)
  // Appends to the library as it is after the wait for `put`.
  setImageLibrary((library) => [...library, entry])
}
