/** The address of a picture's bytes: the same bytes have the same address in every scope. */
export const CONTENT_ADDRESS = /^sha256:[0-9a-f]{64}$/

export async function contentAddressOf(bytes: Uint8Array<ArrayBuffer>): Promise<string> {
  const digest = new Uint8Array(await crypto.subtle.digest('SHA-256', bytes))
  return `sha256:${Array.from(digest, (byte) => byte.toString(16).padStart(2, '0')).join('')}`
}
