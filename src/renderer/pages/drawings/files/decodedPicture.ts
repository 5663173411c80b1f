import { dataUrlOf } from '#renderer/model/repositories/dataUrl.ts'

/** From a data address: a picture with HTML in it could not be read back from any other. */
export async function decodedPicture(svg: Uint8Array): Promise<HTMLImageElement> {
  const picture = new Image()
  picture.src = dataUrlOf({ mediaType: 'image/svg+xml', bytes: svg })
  await picture.decode()
  return picture
}
