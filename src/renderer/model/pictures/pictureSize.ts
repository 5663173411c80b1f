import type { Size } from '#renderer/geometry/rectangles.ts'

import { exifOrientation } from './exifOrientation.ts'
import type { PictureType } from './pictureNames.ts'

/** The size of a picture in pixels, read from its head; nothing where that does not tell. */
export function pictureSize(bytes: Uint8Array, type: PictureType | undefined): Size | undefined {
  if (type === undefined) return undefined
  try {
    return READERS[type](new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength))
  } catch (error) {
    // A picture that was cut off ends before what says its size.
    if (error instanceof RangeError) return undefined
    throw error
  }
}

const READERS: { readonly [T in PictureType]: (head: DataView) => Size | undefined } = {
  'image/png': pngSize,
  'image/jpeg': jpegSize,
  'image/webp': webpSize,
  'image/svg+xml': svgSize,
}

function pngSize(head: DataView): Size | undefined {
  if (textAt(head, 0, 8) !== '\u0089PNG\r\n\u001A\n' || textAt(head, 12, 4) !== 'IHDR') return undefined
  return { width: head.getUint32(16), height: head.getUint32(20) }
}

/** Segments that begin a frame lie in C0 to CF; these there are tables. */
const NO_FRAME = new Set([0xc4, 0xc8, 0xcc])

function jpegSize(head: DataView): Size | undefined {
  if (head.getUint16(0) !== 0xffd8) return undefined

  let orientation: number | undefined
  for (let at = 2; head.getUint8(at) === 0xff;) {
    const marker = head.getUint8(at + 1)
    const end = at + 2 + head.getUint16(at + 2)
    if (marker === 0xe1) orientation ??= exifOrientation(head, at, end)
    if (marker >= 0xc0 && marker <= 0xcf && !NO_FRAME.has(marker)) {
      const [height, width] = [head.getUint16(at + 5), head.getUint16(at + 7)]
      const isOnItsSide = orientation !== undefined && orientation >= 5 && orientation <= 8
      return isOnItsSide ? { width: height, height: width } : { width, height }
    }
    at = end
  }
  return undefined
}

function webpSize(head: DataView): Size | undefined {
  if (textAt(head, 0, 4) !== 'RIFF' || textAt(head, 8, 4) !== 'WEBP') return undefined

  const chunk = textAt(head, 12, 4)
  if (chunk === 'VP8 ') {
    return { width: head.getUint16(26, true) & 0x3fff, height: head.getUint16(28, true) & 0x3fff }
  }
  if (chunk === 'VP8L') {
    const sizes = head.getUint32(21, true)
    return { width: (sizes & 0x3fff) + 1, height: ((sizes >>> 14) & 0x3fff) + 1 }
  }
  if (chunk === 'VP8X') {
    const less = (at: number) => head.getUint16(at, true) | (head.getUint8(at + 2) << 16)
    return { width: less(24) + 1, height: less(27) + 1 }
  }
  return undefined
}

const SVG_HEAD = 4096

function svgSize({ buffer, byteOffset, byteLength }: DataView): Size | undefined {
  const head = new Uint8Array(buffer, byteOffset, Math.min(byteLength, SVG_HEAD))
  const tag = /<svg\b[^>]*>/i.exec(new TextDecoder().decode(head))?.[0]
  if (tag === undefined) return undefined

  const said = (name: string) => new RegExp(String.raw`\s${name}\s*=\s*["']([^"']*)["']`, 'i').exec(tag)?.[1]
  const [width, height] = [svgLength(said('width')), svgLength(said('height'))]
  if (width !== undefined && height !== undefined) return { width, height }

  const box = (said('viewBox')?.trim() ?? '')
    .split(/[\s,]+/)
    .map((part) => (part === '' ? NaN : Number(part)))
  if (box.length !== 4 || !box.every(Number.isFinite)) return undefined
  return { width: Math.round(box[2]!), height: Math.round(box[3]!) }
}

const PIXELS_IN = new Map([
  ['', 1],
  ['px', 1],
  ['in', 96],
  ['cm', 96 / 2.54],
  ['mm', 96 / 25.4],
  ['pt', 96 / 72],
  ['pc', 16],
])

/** A share of the page, or a measure of its text, is no size of the picture's own. */
function svgLength(written = ''): number | undefined {
  const [, number, unit = ''] = /^\s*\+?(\d*\.?\d+(?:e[+-]?\d+)?)([a-z]*)\s*$/i.exec(written) ?? []
  const pixels = PIXELS_IN.get(unit.toLowerCase())
  return number === undefined || pixels === undefined ? undefined : Math.round(Number(number) * pixels)
}

function textAt(head: DataView, from: number, length: number): string {
  return String.fromCharCode(...Array.from({ length }, (_, at) => head.getUint8(from + at)))
}
