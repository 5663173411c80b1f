import { base64Of, bytesFromBase64 } from '../pictures/base64.ts'
import type { PictureBytes } from './repositories.ts'

export function dataUrlOf({ mediaType, bytes }: PictureBytes): string {
  return `data:${mediaType};base64,${base64Of(bytes)}`
}

const DATA_URL = /^data:([^,;]*)((?:;[^,;]*)*),(.*)$/is

/** What a data address holds; nothing where it is none, or does not decode. */
export function readDataUrl(url: string): PictureBytes | undefined {
  const [, mediaType, parameters = '', data = ''] = DATA_URL.exec(url) ?? []
  if (mediaType === undefined) return undefined
  try {
    const isBase64 = /;base64$/i.test(parameters)
    const bytes = isBase64
      ? bytesFromBase64(data.includes('%') ? decodeURIComponent(data) : data)
      : new TextEncoder().encode(decodeURIComponent(data))
    return { mediaType: mediaType.toLowerCase() || 'text/plain', bytes }
  } catch {
    return undefined
  }
}
