import { printPage } from '#renderer/kit/pictures/printPage.ts'
import { paperNamed } from '#renderer/model/sheets/paperSizes.ts'
import type { usePictureFiles } from '#renderer/records/pictures/pictureFiles.ts'

import { decodedPicture } from './decodedPicture.ts'
import { fileBase } from './exportedFile.ts'

/** Of a picture that names no size of its own. */
const USUAL = { width: 800, height: 600 }

/** Prints the picture of a drawing on one sheet, which lies as the drawing does. */
export async function printDrawing(
  name: string,
  svg: Uint8Array,
  print: ReturnType<typeof usePictureFiles>['printDocument'],
): Promise<void> {
  const picture = await decodedPicture(svg)
  const width = picture.naturalWidth || USUAL.width
  const height = picture.naturalHeight || USUAL.height
  const { name: size, widthMm: long, heightMm: short } = paperNamed('A4')
  const paper = {
    name: size,
    ...(width >= height ? { widthMm: long, heightMm: short } : { widthMm: short, heightMm: long }),
  }
  const page = printPage(picture, { width, height }, paper)
  try {
    await page.node.querySelector('img')?.decode()
    const sheet = { name: `${fileBase(name)}.pdf`, widthMm: paper.widthMm, heightMm: paper.heightMm }
    await print(sheet, 'drawingPrint')
  } finally {
    page.release()
  }
}
