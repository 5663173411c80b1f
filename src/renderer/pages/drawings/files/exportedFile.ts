import type { SavedDocument } from '#renderer/host/documentGateway.ts'
import { slug } from '#renderer/model/lists/ids.ts'

import { rawBytes } from '../frame/exportedBytes.ts'
import type { FrameEvent } from '../frame/frameMessages.ts'

interface Format {
  readonly mediaType: string
  readonly isText?: true
  /** The drawing can be read from the file again. */
  readonly holdsDrawing?: true
}

/** A map, since the editor names them. */
const FORMATS: ReadonlyMap<string, Format> = new Map<string, Format>([
  ['png', { mediaType: 'image/png', holdsDrawing: true }],
  ['jpg', { mediaType: 'image/jpeg' }],
  ['webp', { mediaType: 'image/webp' }],
  ['gif', { mediaType: 'image/gif' }],
  ['svg', { mediaType: 'image/svg+xml', isText: true, holdsDrawing: true }],
  ['xml', { mediaType: 'text/xml', isText: true, holdsDrawing: true }],
  ['json', { mediaType: 'application/json', isText: true }],
])

export const fileBase = (name: string) => slug(name, 'drawing')

/** What a person exports inside the editor, as a file; nothing where it is none that we know. */
export function exportedFile(
  { format = '', data = '', filename }: Pick<FrameEvent, 'data' | 'filename' | 'format'>,
  name: string,
): SavedDocument | undefined {
  const known = FORMATS.get(format)
  if (!known) return undefined
  const { mediaType, isText, holdsDrawing = false } = known
  const isDrawing = filename === undefined ? holdsDrawing : filename.endsWith(`.drawio.${format}`)
  const file = { name: `${fileBase(name)}${isDrawing ? '.drawio' : ''}.${format}`, mediaType }
  if (isText && !data.startsWith('data:')) return data === '' ? undefined : { ...file, text: data }
  const bytes = rawBytes(data)
  return bytes?.length ? { ...file, bytes } : undefined
}
