import type { DocumentGateway, PrintedDocument } from '#renderer/host/documentGateway.ts'
import { handOver } from '#renderer/model/repositories/writeInScope.ts'
import type { Diagnostics } from '#renderer/shell/sources/shell.ts'
import { tellFailure } from '#renderer/shell/workingFiles/tellFailure.ts'
import type { Telling } from '#renderer/shell/workingFiles/workingFileSeams.ts'

import type { ScopeFiles } from './useScopeFiles.ts'

interface PictureGiven extends Telling {
  readonly documents: Pick<DocumentGateway, 'save'>
  readonly diagnostics: Pick<Diagnostics, 'report'>
}

/** Hands a picture to the person, and says how that went. */
export function savePicture(
  given: PictureGiven,
  name: string,
  png: Uint8Array,
  /** The place that asks, as the log names it. */
  where: string,
  /** How long the picture took to draw. */
  drawnInMs?: number,
): Promise<void> {
  const { documents, diagnostics, notify, s } = given
  const noted = (outcome: string) => {
    const drawn = drawnInMs === undefined ? '' : `, drawn in ${drawnInMs} ms`
    diagnostics.report({
      level: 'info',
      where,
      message: `picture ${outcome}: ${pictureSaid(png)}${drawn}`,
    })
  }
  return handOver(() => documents.save({ name, mediaType: 'image/png', bytes: png }), {
    saved() {
      noted('saved')
      notify(s('shell.savedPicture'), 'success')
    },
    cancelled: () => noted('cancelled'),
    failed(cause) {
      noted('failed')
      diagnostics.report({ level: 'error', where, message: 'shell.saveFileFailed', cause })
      tellFailure(cause, 'shell.saveFileFailed', given)
    },
  })
}

/** Prints the page that is laid out for it. The files of the scope tell the person how that went. */
export async function printDocument(
  {
    diagnostics,
    files,
  }: Pick<PictureGiven, 'diagnostics'> & { readonly files: Pick<ScopeFiles, 'printPage'> },
  document: PrintedDocument,
  where: string,
): Promise<void> {
  const asked = performance.now()
  const printed = await files.printPage(document)
  const took = Math.round(performance.now() - asked)
  diagnostics.report({
    level: 'info',
    where,
    message: `print of ${document.name} ${printed.outcome} after ${took} ms`,
  })
  if (printed.outcome === 'failed') {
    diagnostics.report({ level: 'error', where, message: 'shell.saveFileFailed', cause: printed.cause })
  }
}

const PNG = [0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]

/** What a picture is, in a few words for the log. */
export function pictureSaid(bytes: Uint8Array): string {
  if (bytes.length >= 24 && PNG.every((byte, index) => bytes[index] === byte)) {
    const header = new DataView(bytes.buffer, bytes.byteOffset)
    return `${header.getUint32(16)} × ${header.getUint32(20)} px`
  }
  const start = new TextDecoder().decode(bytes.subarray(0, 256))
  if (start.startsWith('%PDF')) return 'PDF'
  return start.includes('<svg') || start.startsWith('<?xml') ? 'SVG' : 'size unknown'
}
