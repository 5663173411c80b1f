const EXIF = [0x45, 0x78, 0x69, 0x66, 0, 0]
const LITTLE_ENDIAN = 0x4949
const BIG_ENDIAN = 0x4d4d
const ORIENTATION = 274
const ENTRY_SIZE = 12

/** How a camera was held, from the segment of a JPEG that begins at `at` and ends before `end`. */
export function exifOrientation(head: DataView, at: number, end: number): number | undefined {
  const tiff = at + 4 + EXIF.length
  if (tiff + 8 > end || EXIF.some((byte, index) => head.getUint8(at + 4 + index) !== byte)) return undefined

  const order = head.getUint16(tiff)
  if (order !== LITTLE_ENDIAN && order !== BIG_ENDIAN) return undefined
  const isLittle = order === LITTLE_ENDIAN

  const directory = tiff + head.getUint32(tiff + 4, isLittle)
  if (directory + 2 > end) return undefined
  const count = head.getUint16(directory, isLittle)
  for (let index = 0; index < count; index += 1) {
    const entry = directory + 2 + index * ENTRY_SIZE
    if (entry + ENTRY_SIZE > end) return undefined
    if (head.getUint16(entry, isLittle) === ORIENTATION) return head.getUint16(entry + 8, isLittle)
  }
  return undefined
}
