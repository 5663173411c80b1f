import type { DocumentGateway, PrintedDocument } from '#renderer/host/documentGateway.ts'
import { handOver } from '#renderer/host/handOver.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { Diagnostics } from '#renderer/shell/sources/shell.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { tellFailure } from '#renderer/shell/workingFiles/tellFailure.ts'
import type { Telling } from '#renderer/shell/workingFiles/workingFileSeams.ts'

interface FilesGiven extends Telling {
  readonly documents: Pick<DocumentGateway, 'print' | 'save'>
  readonly diagnostics: Pick<Diagnostics, 'report'>
}

/** Hands pictures and pages to the person, and says how that went. The place that asks is named in the log. */
export function usePictureFiles() {
  const { t: s } = useStrings()
  const { diagnostics, documents } = useShell()
  const { notify } = useParts().services.toasts
  const given = { diagnostics, documents, notify, s }
  return {
    savePicture: (name: string, png: Uint8Array, where: string, drawnInMs?: number) =>
      savePicture(given, name, png, where, drawnInMs),
    printDocument: (document: PrintedDocument, where: string) => printDocument(given, document, where),
  }
}

/** Hands a picture to the person, and says how that went. */
export function savePicture(
  given: FilesGiven,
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

/** Prints the page that is laid out for it, and says how that went. */
async function printDocument(
  given: FilesGiven,
  document: PrintedDocument,
  /** The place that asks, as the log names it. */
  where: string,
): Promise<void> {
  const { diagnostics, documents, notify, s } = given
  const asked = performance.now()
  const noted = (outcome: string) => {
    const took = Math.round(performance.now() - asked)
    const message = `print of ${document.name} ${outcome} after ${took} ms`
    diagnostics.report({ level: 'info', where, message })
  }
  if (!documents.print) {
    await printedByWindow(document.name)
    return noted('printed')
  }
  try {
    const saved = await documents.print(document)
    if (saved === 'cancelled') return noted('cancelled')
    notify(s('shell.savedPicture'), 'success')
    return noted('saved')
  } catch (cause) {
    tellFailure(cause, 'shell.saveFileFailed', given)
    noted('failed')
    return diagnostics.report({ level: 'error', where, message: 'shell.saveFileFailed', cause })
  }
}

/** A browser proposes the title of its window as the name of the file. */
function printedByWindow(name: string): Promise<void> {
  const { title } = document
  document.title = name.replace(/\.pdf$/, '')
  return new Promise((done) => {
    const end = () => {
      document.title = title
      done()
    }
    window.addEventListener('afterprint', end, { once: true })
    window.print()
  })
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
