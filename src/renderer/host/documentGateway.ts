import type { FilesRequests } from '#bridge/channels/files.ts'
import { ShellError } from '#shared/words/shellError.ts'

/** How a page hands files to the person, and reads those that the person chose. */
export interface DocumentGateway {
  readonly id: string
  /** Saving is a download: the browser files it, and nobody hears whether it was kept. */
  readonly downloads?: true
  /** Answers the name that the person gave the file, where anybody hears of it. */
  save(document: SavedDocument): Promise<'cancelled' | { readonly name: string } | undefined>
  /** Absent where the browser's own print dialog serves. */
  print?(document: PrintedDocument): Promise<'cancelled' | { readonly bytes: number }>
  readText(blob: Blob): Promise<string>
  readBytes(blob: Blob): Promise<Uint8Array>
  readDataUrl(blob: Blob): Promise<string>
}

export type SavedDocument = { readonly name: string; readonly mediaType: string } & (
  | { readonly text: string }
  | { readonly bytes: Uint8Array }
)

export interface PrintedDocument {
  readonly name: string
  readonly widthMm: number
  readonly heightMm: number
}

/** A browser may still be reading the address just after the click. */
const REVOKE_AFTER_MS = 800

export class BrowserDocumentGateway implements DocumentGateway {
  readonly id = 'browser'
  readonly downloads = true

  async save(saved: SavedDocument): Promise<undefined> {
    const content = 'text' in saved ? saved.text : saved.bytes.slice()
    const address = URL.createObjectURL(new Blob([content], { type: saved.mediaType }))
    const link = document.createElement('a')
    link.href = address
    link.download = shortened(saved.name)
    document.body.append(link)
    link.click()
    setTimeout(() => {
      URL.revokeObjectURL(address)
      link.remove()
    }, REVOKE_AFTER_MS)
  }

  async readText(blob: Blob): Promise<string> {
    const bytes = await this.readBytes(blob)
    return new TextDecoder(encodingOf(bytes)).decode(bytes)
  }

  async readBytes(blob: Blob): Promise<Uint8Array> {
    try {
      return new Uint8Array(await blob.arrayBuffer())
    } catch (cause) {
      throw unread(cause)
    }
  }

  readDataUrl(blob: Blob): Promise<string> {
    return new Promise((resolve, reject) => {
      const reader = new FileReader()
      reader.onload = () => resolve(typeof reader.result === 'string' ? reader.result : '')
      reader.onerror = () => reject(unread(reader.error))
      reader.readAsDataURL(blob)
    })
  }
}

export class DesktopDocumentGateway implements DocumentGateway {
  readonly id = 'desktop'
  readonly #files: DocumentFiles
  readonly #reading = new BrowserDocumentGateway()

  constructor(files: DocumentFiles) {
    this.#files = files
  }

  async save(saved: SavedDocument): Promise<'cancelled' | { readonly name: string }> {
    const bytes = 'text' in saved ? new TextEncoder().encode(saved.text) : saved.bytes
    const name = await this.#files.saveDocument(shortened(saved.name), bytes, saved.mediaType)
    return name === false ? 'cancelled' : { name }
  }

  async print({ name, widthMm, heightMm }: PrintedDocument) {
    if (!this.#files.printToPdf) throw new ShellError('shell.pathRefused')
    const pdf = await this.#files.printToPdf(widthMm, heightMm)
    const savedAs = await this.#files.saveDocument(shortened(name), pdf, 'application/pdf')
    return savedAs === false ? 'cancelled' : { bytes: pdf.byteLength }
  }

  readText(blob: Blob): Promise<string> {
    return this.#reading.readText(blob)
  }

  readBytes(blob: Blob): Promise<Uint8Array> {
    return this.#reading.readBytes(blob)
  }

  readDataUrl(blob: Blob): Promise<string> {
    return this.#reading.readDataUrl(blob)
  }
}

type DocumentFiles = Pick<FilesRequests, 'saveDocument'> & Partial<Pick<FilesRequests, 'printToPdf'>>

/** Most disks take 255 bytes, of which the mark of a file being written needs some. */
const LONGEST_NAME = 200

/** Files are named for what is in them, and a title may be as long as people like. */
function shortened(name: string): string {
  const [extension] = /(\.[a-z\d]{1,9}){0,2}$/i.exec(name)!
  const stem = new TextEncoder().encode(name.slice(0, name.length - extension.length))
  const room = LONGEST_NAME - extension.length
  if (stem.length <= room) return name
  // As a stream, so that a character that is cut through is left out.
  const start = new TextDecoder().decode(stem.subarray(0, room), { stream: true })
  return `${start.trimEnd()}${extension}`
}

/** Older spreadsheets still write lists in the encoding of Western Windows, or in UTF-16 with its mark. */
function encodingOf(bytes: Uint8Array): string {
  if (bytes[0] === 0xff && bytes[1] === 0xfe) return 'utf-16le'
  if (bytes[0] === 0xfe && bytes[1] === 0xff) return 'utf-16be'
  try {
    new TextDecoder('utf-8', { fatal: true }).decode(bytes)
    return 'utf-8'
  } catch {
    return 'windows-1252'
  }
}

function unread(cause: unknown): Error {
  return new Error('The file could not be read', { cause })
}
