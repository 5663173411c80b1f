import { decoded } from '#shared/decoded.ts'
import { fingerprint } from '#shared/files/fingerprint.ts'
import { byId } from '#shared/order.ts'

/** A dot stays only between two characters that stay, since Windows drops the last one and "." leads elsewhere. */
const REFUSED = /(?<![\w~-])\.|\.(?![\w~-])|[^\w~.-]/gu
const REFUSED_OR_CAPITAL = /(?<![\w~-])\.|\.(?![\w~-])|[^a-z\d_~.-]/gu
const WINDOWS_DEVICE = /^(?:con|prn|aux|nul|com\d|lpt\d)(?=\.|$)/i
const LONGEST_OWN_NAME = 100
/** Systems take 255 bytes, of which an extension and the marks of a file being written or kept aside need some. */
const LONGEST_NAME = 215

/** An id as the name of a file or folder on any machine, whatever the id holds. */
export function fileNameOf(id: string): string {
  return escaped(id, REFUSED)
}

/** Whether a file was named for an id, be it one that was too long to stand in the name whole. */
export function isNamedFor(name: string, id: string): boolean {
  return idOfFileName(name) === id || name.endsWith(markOf(id))
}

/** The id for which a file was named; nothing where `fileNameOf` gives no such name. */
export function idOfFileName(name: string): string | undefined {
  return /^[\w~.%-]+$/.test(name) ? decoded(name) : undefined
}

/** The names of ids that share one folder, none of which a system that is blind to capitals takes for another. */
export function fileNamesOf(ids: readonly string[]): ReadonlyMap<string, string> {
  const keeps = keepingTheirName(ids)
  return new Map(ids.map((id) => [id, keeps.has(id) ? fileNameOf(id) : escaped(id, REFUSED_OR_CAPITAL)]))
}

/** The ids that name a file as they are; of several that differ only in capitals, the last one does. */
export function idsAsNames(ids: readonly string[]): ReadonlySet<string> {
  return new Set([...keepingTheirName(ids)].filter(isFileName))
}

/** Whether an id can name a file as it is. */
export function isFileName(id: string): boolean {
  return id !== '' && id.length <= LONGEST_OWN_NAME && fileNameOf(id) === id
}

function keepingTheirName(ids: readonly string[]): ReadonlySet<string> {
  return new Set(new Map(ids.toSorted(byId).map((id) => [fileNameOf(id).toLowerCase(), id])).values())
}

function escaped(id: string, refused: RegExp): string {
  const name = id
    .replace(refused, percented)
    .replace(WINDOWS_DEVICE, (device) => `${percented(device.slice(0, 1))}${device.slice(1)}`)
  if (name.length <= LONGEST_NAME) return name
  const mark = markOf(id)
  let start = name.slice(0, LONGEST_NAME - mark.length)
  // The cut may fall inside a character, which stands for several bytes here.
  while (idOfFileName(start) === undefined) start = start.slice(0, -1)
  return `${start}${mark}`
}

/** Tells ids apart that begin alike and are too long for a name. */
const markOf = (id: string) => `~${fingerprint([id])}`

function percented(character: string): string {
  const bytes = [...new TextEncoder().encode(character)]
  return bytes.map((byte) => `%${byte.toString(16).toUpperCase().padStart(2, '0')}`).join('')
}
