import type { Repositories } from '#renderer/model/repositories/repositories.ts'

/** The picture of a drawing as its last save left it. */
export async function storedPicture(
  images: Repositories['images'],
  scope: string,
  address: string | undefined,
): Promise<Uint8Array> {
  const picture = address === undefined ? undefined : await images.bytesAt(scope, address)
  if (!picture) throw new Error('the picture is gone')
  return picture.bytes
}
