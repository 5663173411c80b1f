/** What a bridge script finds as `link` in its scope: the page's end of the messages to the host. */
export interface Link {
  request(channel: string, ...args: unknown[]): Promise<unknown>
  notice(channel: string, ...args: unknown[]): void
  /** Answers what removes exactly this listener. */
  subscribe(channel: string, listener: (...args: unknown[]) => void): () => void
  /** The host's operating system, as Node names it. */
  readonly platform: string
  readonly versions: { readonly host: string; readonly engine: string }
}

/** Where a page finds its host. Whoever knows the socket's address speaks as that page, so no page learns of it. */
export interface LinkPlace {
  readonly origin: string
  readonly socket: string
  readonly platform: string
  readonly versions: Link['versions']
}

/** Stands behind the address of a page's socket when it is to lead on, to the address in the query. */
export const ELSEWHERE = '/elsewhere'

/** Without `id` a notice, which nobody answers. */
export interface Call {
  readonly id?: number
  readonly channel: string
  readonly args: readonly unknown[]
}

export type Answer =
  | { readonly id: number; readonly value: unknown }
  | { readonly id: number; readonly error: string }

/** Stands in the JSON for what JSON cannot say: the length of a byte array, or null for `undefined`. */
const MARK = '\u0000mark'

/**
 * One message as bytes: the length of its JSON, the JSON, then the byte arrays in it. They are lifted out before
 * the JSON is written, which would spell out every byte.
 */
export function packed(message: unknown): Uint8Array<ArrayBuffer> {
  const parts: Uint8Array[] = []
  const json = new TextEncoder().encode(JSON.stringify(lifted(message, parts)))
  const size = parts.reduce((sum, part) => sum + part.length, 4 + json.length)
  const whole = new Uint8Array(size)
  new DataView(whole.buffer).setUint32(0, json.length)
  whole.set(json, 4)
  let at = 4 + json.length
  for (const part of parts) {
    whole.set(part, at)
    at += part.length
  }
  return whole
}

/** Fails on bytes that `packed` did not write. */
export function unpacked(whole: Uint8Array): unknown {
  const length = new DataView(whole.buffer, whole.byteOffset, whole.byteLength).getUint32(0)
  let at = 4 + length
  if (at > whole.length) throw new Error('A message is shorter than it says.')
  const json = new TextDecoder().decode(whole.subarray(4, at))
  return JSON.parse(json, (_, value: unknown) => {
    if (!isMarked(value)) return value
    const size = value[MARK]
    if (size === null) return undefined
    if (typeof size !== 'number' || !(size >= 0) || at + size > whole.length)
      throw new Error('A message is shorter than it says.')
    at += size
    // A copy, since a view would keep the whole message alive.
    return new Uint8Array(whole.subarray(at - size, at))
  })
}

function lifted(value: unknown, parts: Uint8Array[]): unknown {
  if (value === undefined) return { [MARK]: null }
  if (value instanceof ArrayBuffer) return lifted(new Uint8Array(value), parts)
  if (value instanceof Uint8Array) {
    parts.push(value)
    return { [MARK]: value.length }
  }
  // Not by `map`, which passes over the places of what was `undefined`.
  if (Array.isArray(value)) return Array.from(value, (each) => lifted(each, parts))
  if (typeof value !== 'object' || value === null || 'toJSON' in value) return value
  if (isMarked(value)) throw new Error('A message holds a name that is not for messages.')
  return Object.fromEntries(Object.entries(value).map(([key, each]) => [key, lifted(each, parts)]))
}

function isMarked(value: unknown): value is { [MARK]: unknown } {
  return typeof value === 'object' && value !== null && Object.hasOwn(value, MARK)
}
