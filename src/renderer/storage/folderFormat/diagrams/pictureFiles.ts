import { drawingPictureAddresses } from '#renderer/model/drawings/drawingViews.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { CONTENT_ADDRESS } from '#renderer/model/pictures/contentAddress.ts'
import { imageMediaType, isImageName } from '#renderer/model/pictures/pictureNames.ts'
import { dataUrlOf, readDataUrl } from '#renderer/model/repositories/dataUrl.ts'
import type { CarriedDrawing, CarriedPicture } from '#renderer/model/repositories/readScopes.ts'
import { byId } from '#shared/order.ts'

import { type FolderFile, type Taken, bytesOf } from '../folderFile.ts'
import { IMAGES_FOLDER, isBinaryPath } from '../layout.ts'

const DRAWINGS_FOLDER = '.drawings'
const ADDRESS_START = 'sha256:'

/** Where the picture of a drawing lies inside the folder of pictures. */
export function drawingPictureFile(address: string): string | undefined {
  if (!CONTENT_ADDRESS.test(address)) return undefined
  return `${DRAWINGS_FOLDER}/${address.slice(ADDRESS_START.length)}.svg`
}

export function drawingPictureAddress(file: string): string | undefined {
  const digits = /^\.drawings\/([0-9a-f]{64})\.svg$/.exec(file)?.[1]
  return digits === undefined ? undefined : `${ADDRESS_START}${digits}`
}

/** Whether a picture can lie under a name. People drop files of any name into the folder, but not below it. */
function isPictureFile(file: string): boolean {
  return isImageName(file) || (isBinaryPath(file) && !/[/\\:\p{Cc}]/u.test(file))
}

export function imageFiles(library: readonly CarriedPicture[] = []): readonly FolderFile[] {
  return firstOfEach(library.flatMap(({ file, url }) => (isPictureFile(file) ? pictureFile(file, url) : [])))
}

/** A picture that no drawing shows any more is left out. */
export function drawingPictureFiles(
  pictures: readonly CarriedDrawing[] = [],
  diagrams: readonly StoredDiagram[],
): readonly FolderFile[] {
  const shown = new Set(drawingPictureAddresses(diagrams))
  return firstOfEach(
    pictures.flatMap(({ address, url }) => {
      const file = shown.has(address) ? drawingPictureFile(address) : undefined
      return file === undefined ? [] : pictureFile(file, url)
    }),
  )
}

function pictureFile(file: string, url: string): FolderFile[] {
  const picture = readDataUrl(url)
  return picture ? [{ path: `${IMAGES_FOLDER}/${file}`, bytes: picture.bytes }] : []
}

function firstOfEach(files: readonly FolderFile[]): readonly FolderFile[] {
  return [...new Map(files.toReversed().map((file) => [file.path, file])).values()].toReversed()
}

export function readImages(files: readonly FolderFile[]): Taken<CarriedPicture> {
  const pictures = picturesIn(files).filter(
    ({ name }) => drawingPictureAddress(name) === undefined && isPictureFile(name),
  )
  return {
    records: pictures.map(({ name, file }) => ({ file: name, url: urlOf(file) })),
    taken: pictures.map(({ file }) => file.path),
  }
}

export function readDrawingPictures(files: readonly FolderFile[]): Taken<CarriedDrawing> {
  const pictures = picturesIn(files).flatMap(({ name, file }) => {
    const address = drawingPictureAddress(name)
    return address === undefined ? [] : [{ address, file }]
  })
  return {
    records: pictures.map(({ address, file }) => ({ address, url: urlOf(file) })),
    taken: pictures.map(({ file }) => file.path),
  }
}

function picturesIn(files: readonly FolderFile[]) {
  return files
    .filter(({ path }) => path.startsWith(`${IMAGES_FOLDER}/`))
    .map((file) => ({ name: file.path.slice(IMAGES_FOLDER.length + 1), file }))
    .toSorted((one, other) => byId(one.name, other.name))
}

/** A file's picture as an address that holds its bytes. */
export function urlOf(file: FolderFile): string {
  return dataUrlOf({
    mediaType: imageMediaType(file.path) ?? 'application/octet-stream',
    bytes: bytesOf(file),
  })
}
