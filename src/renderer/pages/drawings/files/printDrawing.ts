import type { PrintedDocument } from '#renderer/host/documentGateway.ts'
import { printPage } from '#renderer/kit/pictures/printPage.ts'
import { paperNamed } from '#renderer/model/sheets/paperSizes.ts'

import { decodedPicture } from './decodedPicture.ts'
import { fileBase } from './exportedFile.ts'

/** Of a picture that names no size of its own. */
const USUAL = { width: 800, height: 600 }

/** Prints the picture of a drawing on one sheet, which lies as the drawing does. */
export async function printDrawing(
  name: string,
  svg: Uint8Array,
  print: (document: PrintedDocument) => Promise<void>,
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
    await print({ name: `${fileBase(name)}.pdf`, widthMm: paper.widthMm, heightMm: paper.heightMm })
  } finally {
    page.release()
  }
}
