/** No text and no archive begins with these bytes. */
const MAGIC = Uint8Array.of(0x8b, 0x54, 0x4c, 0x4d, 0x52, 0x0a)
const VERSION = 1
const SALT_LENGTH = 16
const NONCE_LENGTH = 12
const ITERATIONS_AT = MAGIC.length + 1
const SALT_AT = ITERATIONS_AT + 4
const NONCE_AT = SALT_AT + SALT_LENGTH
const HEADER_LENGTH = NONCE_AT + NONCE_LENGTH

const SEAL_ITERATIONS = 600_000
/** Opening asks for some seconds at most, whatever the file says. */
const MAX_ITERATIONS = 10_000_000

type Bytes = Uint8Array<ArrayBuffer>

export function isSealed(bytes: Uint8Array): boolean {
  return MAGIC.every((byte, at) => bytes[at] === byte)
}

/** The bytes so that only the password opens them, and so that any change to them shows. */
export async function sealBytes(
  plain: Uint8Array,
  password: string,
  { iterations = SEAL_ITERATIONS }: { readonly iterations?: number } = {},
): Promise<Uint8Array> {
  const header = new Uint8Array(HEADER_LENGTH)
  header.set(MAGIC)
  header[MAGIC.length] = VERSION
  new DataView(header.buffer).setUint32(ITERATIONS_AT, iterations)
  crypto.getRandomValues(header.subarray(SALT_AT))

  const key = await keyFor(password, header.subarray(SALT_AT, NONCE_AT), iterations)
  const locked = await crypto.subtle.encrypt(cipherOf(header), key, plain as Bytes)
  const sealed = new Uint8Array(HEADER_LENGTH + locked.byteLength)
  sealed.set(header)
  sealed.set(new Uint8Array(locked), HEADER_LENGTH)
  return sealed
}

/** What was sealed; nothing for another password or damaged bytes, which cannot be told apart. */
export async function unsealBytes(sealed: Uint8Array, password: string): Promise<Uint8Array | undefined> {
  const header = (sealed as Bytes).subarray(0, HEADER_LENGTH)
  if (!isSealed(header) || header.length < HEADER_LENGTH || header[MAGIC.length] !== VERSION) return undefined

  const iterations = new DataView(header.buffer, header.byteOffset).getUint32(ITERATIONS_AT)
  if (iterations < 1 || iterations > MAX_ITERATIONS) return undefined
  try {
    const key = await keyFor(password, header.subarray(SALT_AT, NONCE_AT), iterations)
    const locked = (sealed as Bytes).subarray(HEADER_LENGTH)
    return new Uint8Array(await crypto.subtle.decrypt(cipherOf(header), key, locked))
  } catch {
    return undefined
  }
}

const cipherOf = (header: Bytes): AesGcmParams => ({
  name: 'AES-GCM',
  iv: header.subarray(NONCE_AT),
  additionalData: header,
})

async function keyFor(password: string, salt: Bytes, iterations: number): Promise<CryptoKey> {
  const typed = await crypto.subtle.importKey('raw', new TextEncoder().encode(password), 'PBKDF2', false, [
    'deriveKey',
  ])
  return crypto.subtle.deriveKey(
    { name: 'PBKDF2', hash: 'SHA-256', salt, iterations },
    typed,
    { name: 'AES-GCM', length: 256 },
    false,
    ['encrypt', 'decrypt'],
  )
}
