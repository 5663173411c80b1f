import { readDataUrl } from '#renderer/model/repositories/dataUrl.ts'

/** What stands before the picture itself: declarations, comments and the document type. */
const BEFORE = /^(?:\s|<\?.*?\?>|<!--.*?-->|<!doctype[^>]*>)*/is
const LOOKED_AT = 4096

/** The bytes that the drawing editor hands over as markup or as a data address. */
export function rawBytes(data: string): Uint8Array | undefined {
  if (data.startsWith('<')) return new TextEncoder().encode(data)
  return readDataUrl(data)?.bytes
}

/** The same, where they are an SVG picture. */
export function svgBytes(data: string | undefined): Uint8Array | undefined {
  const bytes = data === undefined ? undefined : rawBytes(data)
  const start = new TextDecoder().decode(bytes?.subarray(0, LOOKED_AT)).replace(BEFORE, '')
  return /^<svg[\s>]/i.test(start) ? bytes : undefined
}
