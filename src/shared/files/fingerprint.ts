const SEEDS = [0xdeadbeef, 0x41c6ce57] as const
const PART_END = 65536

/** A short print of texts and bytes, the same for the same parts. Others rely on it: it never changes. */
export function fingerprint(parts: readonly (string | Uint8Array)[]): string {
  let [one, two]: [number, number] = [...SEEDS]
  const take = (unit: number) => {
    one = Math.imul(one ^ unit, 0x9e3779b1)
    two = Math.imul(two ^ unit, 0x5f356495)
  }
  for (const part of parts) {
    if (typeof part === 'string') for (let at = 0; at < part.length; at += 1) take(part.charCodeAt(at))
    else for (const byte of part) take(byte)
    take(PART_END)
  }
  one = Math.imul(one ^ (one >>> 16), 0x85ebca6b) ^ Math.imul(two ^ (two >>> 13), 0xc2b2ae35)
  two = Math.imul(two ^ (two >>> 16), 0x85ebca6b) ^ Math.imul(one ^ (one >>> 13), 0xc2b2ae35)
  return ((two & 0x1fffff) * 2 ** 32 + (one >>> 0)).toString(36)
}
