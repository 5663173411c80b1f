import { Inflate, inflateSync } from 'fflate'

import { inTurns } from '#shared/inTurns.ts'

import { crc32 } from './crc32.ts'

const END_OF_DIRECTORY = 0x06054b50
const LARGE_DIRECTORY = 0x07064b50
const ENTRY_LENGTH = 46
const LOCAL_LENGTH = 30
const STORED = 0
const DEFLATED = 8
const LARGE_SIZES = 1
/** Stands where a size or a place did not fit, and a field at the entry's end says it. */
const SAID_LATER = 0xffffffff

/** Far more than any organisation holds: beyond it a page would run out of memory. */
const MOST_BYTES = 2 ** 30
/** Packed bytes that are unpacked at once: they become 4 megabytes at most. */
const AT_ONCE = 2 ** 12

export function isZip(bytes: Uint8Array): boolean {
  return [0x50, 0x4b, 0x03, 0x04].every((byte, at) => bytes[at] === byte)
}

/** The files of an archive by their names, folders aside; nothing where any of it is damaged or cut off. */
export async function readZip(bytes: Uint8Array): Promise<ReadonlyMap<string, Uint8Array> | undefined> {
  const files = new Map<string, Uint8Array>()
  try {
    const entries = [...entriesIn(bytes)]
    // Before any of it is unpacked, which takes its time.
    if (entries.reduce((total, { size }) => total + size, 0) > MOST_BYTES) return undefined
    await inTurns(unpackInto(files, entries))
    return files
  } catch {
    return undefined
  }
}

function* unpackInto(files: Map<string, Uint8Array>, entries: readonly Entry[]): Generator<void, void> {
  for (const { name, isStored, size, sum, packed } of entries) {
    const content = isStored ? packed : yield* unpacked(packed, size)
    if (content.length !== size || crc32(content) !== sum) throw new Error('the archive is damaged')
    if (!name.endsWith('/')) files.set(name, content)
    yield
  }
}

/**
 * The content of an entry that states this size. That is only its maker's word, and a few bytes may become very many:
 * whatever is more than stated ends the unpacking.
 */
function* unpacked(packed: Uint8Array, size: number): Generator<void, Uint8Array> {
  if (packed.length <= AT_ONCE) return inflateSync(packed, { out: new Uint8Array(size + 1) })

  const content = new Uint8Array(size)
  let filled = 0
  const inflate = new Inflate((part) => {
    // Fails where there is no more room.
    content.set(part, filled)
    filled += part.length
  })
  for (let at = 0; at < packed.length; at += AT_ONCE) {
    inflate.push(packed.subarray(at, at + AT_ONCE), at + AT_ONCE >= packed.length)
    yield
  }
  return content
}

interface Entry {
  readonly name: string
  readonly isStored: boolean
  /** Unpacked, as the archive states it. */
  readonly size: number
  readonly sum: number
  readonly packed: Uint8Array
}

/** The entries in the order of the archive's directory. */
function* entriesIn(bytes: Uint8Array): Generator<Entry, void> {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength)
  const number = (at: number) => view.getUint32(at, true)
  const large = (at: number) => Number(view.getBigUint64(at, true))
  const length = (at: number) => view.getUint16(at, true)

  let end = bytes.length - 22
  while (number(end) !== END_OF_DIRECTORY) end -= 1
  const isLarge = end >= 20 && number(end - 20) === LARGE_DIRECTORY
  const directory = isLarge ? large(end - 12) : end
  let left = isLarge ? large(directory + 32) : length(end + 10)
  let at = isLarge ? large(directory + 48) : number(end + 16)

  for (; left > 0; left -= 1) {
    const [nameLength, moreLength] = [length(at + 28), length(at + 30)]
    const more = at + ENTRY_LENGTH + nameLength
    const [size = 0, packedSize = 0, place = 0] = sizesOf(at, more, more + moreLength)
    const start = place + LOCAL_LENGTH + length(place + 26) + length(place + 28)
    const method = length(at + 10)
    if (method !== STORED && method !== DEFLATED) throw new Error('the archive is packed in an unknown way')
    yield {
      // Many programs write UTF-8 without saying so.
      name: new TextDecoder().decode(bytes.subarray(at + ENTRY_LENGTH, more)),
      isStored: method === STORED,
      size,
      sum: number(at + 16),
      packed: bytes.subarray(start, start + packedSize),
    }
    at = more + moreLength + length(at + 32)
  }

  /** The size unpacked, the size packed, and where the entry lies. */
  function sizesOf(entry: number, from: number, to: number): readonly number[] {
    let field = from
    while (field < to && length(field) !== LARGE_SIZES) field += 4 + length(field + 2)
    let next = field + 4
    return [number(entry + 24), number(entry + 20), number(entry + 42)].map((said) => {
      if (said !== SAID_LATER || field >= to) return said
      next += 8
      return large(next - 8)
    })
  }
}
