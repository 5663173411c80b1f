import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import { fingerprint } from '#shared/files/fingerprint.ts'

/** What a header says of its scope's identity stands under this key. */
export const ID_KEY = 'id'

export type Header = Readonly<Record<string, unknown>>

export function isScopeId(value: unknown): value is string {
  return typeof value === 'string' && /^[A-Za-z0-9][A-Za-z0-9._:-]{0,99}$/.test(value)
}

/** The identity of a scope that declares none: it lasts as long as the folder keeps its place. */
export function identityAt(address: string): string {
  return `f-${fingerprint(['scope', address.normalize('NFC')])}`
}

/** What a header declares, or else what its place makes. */
export function identityOf(header: Header, address: string): string {
  const declared = declaredId(header)
  return declared ?? identityAt(address)
}

export function declaredId(header: Header): string | undefined {
  const id = Object.hasOwn(header, ID_KEY) ? header[ID_KEY] : undefined
  return isScopeId(id) ? id : undefined
}

/** A header file as an object; empty where its text is none. */
export function headerOf(text: string): Header {
  try {
    const header: unknown = JSON.parse(text)
    return isPlainRecord(header) ? header : {}
  } catch {
    return {}
  }
}
