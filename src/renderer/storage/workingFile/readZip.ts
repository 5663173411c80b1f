import { unzipSync } from 'fflate'

import { crc32 } from './crc32.ts'

const END_OF_DIRECTORY = 0x06054b50
const LARGE_DIRECTORY = 0x07064b50
const ENTRY_LENGTH = 46

/** Far more than any organisation holds: beyond it a page would run out of memory. */
const MOST_BYTES = 2 ** 30

export function isZip(bytes: Uint8Array): boolean {
  return [0x50, 0x4b, 0x03, 0x04].every((byte, at) => bytes[at] === byte)
}

/** The files of an archive by their names, folders aside; nothing where any of it is damaged or cut off. */
export function readZip(bytes: Uint8Array): ReadonlyMap<string, Uint8Array> | undefined {
  const names: string[] = []
  let total = 0
  try {
    const entries = unzipSync(bytes, {
      // Many programs write UTF-8 without saying so.
      filenameDecoder: (name) => new TextDecoder().decode(name),
      filter({ name, originalSize }) {
        names.push(name)
        total += originalSize
        if (total > MOST_BYTES) throw new RangeError('the archive unpacks to more than a page can hold')
        return true
      },
    })
    // The library does not look at the sums, and a damaged entry may well unpack.
    const sums = new Map(sumsIn(bytes, names.length).map((sum, at) => [names[at]!, sum]))
    const files = Object.entries(entries).filter(([name]) => !name.endsWith('/'))
    return files.every(([name, content]) => crc32(content) === sums.get(name)) ? new Map(files) : undefined
  } catch {
    return undefined
  }
}

/** The sum of each entry, in the order of the archive's directory. */
function sumsIn(bytes: Uint8Array, count: number): number[] {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength)
  const number = (at: number) => view.getUint32(at, true)
  const large = (at: number) => Number(view.getBigUint64(at, true))
  const length = (at: number) => view.getUint16(at, true)

  let end = bytes.length - 22
  while (number(end) !== END_OF_DIRECTORY) end -= 1
  const isLarge = end >= 20 && number(end - 20) === LARGE_DIRECTORY
  let at = isLarge ? large(large(end - 12) + 48) : number(end + 16)

  return Array.from({ length: count }, () => {
    const sum = number(at + 16)
    at += ENTRY_LENGTH + length(at + 28) + length(at + 30) + length(at + 32)
    return sum
  })
}
