const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/'
const CODES = Uint8Array.from(LETTERS, (letter) => letter.charCodeAt(0))

/** Newer browsers do it themselves, in a hundredth of the time. */
type Native = { toBase64?(): string }
type NativeArray = { fromBase64?(text: string): Uint8Array<ArrayBuffer> }

/** Pictures travel as texts, many megabytes of them at once: neither way goes through lists of characters. */
export function base64Of(bytes: Uint8Array): string {
  const native = (bytes as Native).toBase64?.()
  if (native !== undefined) return native

  const codes = new Uint8Array(Math.ceil(bytes.length / 3) * 4).fill('='.charCodeAt(0))
  for (let from = 0, to = 0; from < bytes.length; from += 3, to += 4) {
    const three = (bytes[from]! << 16) | ((bytes[from + 1] ?? 0) << 8) | (bytes[from + 2] ?? 0)
    codes[to] = CODES[three >> 18]!
    codes[to + 1] = CODES[(three >> 12) & 63]!
    if (from + 1 < bytes.length) codes[to + 2] = CODES[(three >> 6) & 63]!
    if (from + 2 < bytes.length) codes[to + 3] = CODES[three & 63]!
  }
  return new TextDecoder().decode(codes)
}

/** Fails for a text that is no Base64. */
export function bytesFromBase64(text: string): Uint8Array<ArrayBuffer> {
  const native = (Uint8Array as NativeArray).fromBase64?.(text)
  if (native) return native

  const characters = atob(text)
  const bytes = new Uint8Array(characters.length)
  for (let at = 0; at < characters.length; at += 1) bytes[at] = characters.charCodeAt(at)
  return bytes
}
