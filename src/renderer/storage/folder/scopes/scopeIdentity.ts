import { fingerprint } from '#shared/files/fingerprint.ts'

import type { ScopeHeader } from '../../folderFormat/scopeHeader.ts'

/** What a header says of its scope's identity stands under this key. */
export const ID_KEY = 'id'

function isScopeId(value: unknown): value is string {
  return typeof value === 'string' && /^[A-Za-z0-9][A-Za-z0-9._:-]{0,99}$/.test(value)
}

/** The identity of a scope that declares none: it lasts as long as the folder keeps its place. */
export function identityAt(address: string): string {
  return `f-${fingerprint(['scope', address.normalize('NFC')])}`
}

/** What a header declares; nothing where that is no identity. */
export function declaredId(header: ScopeHeader): string | undefined {
  const id = Object.hasOwn(header, ID_KEY) ? header[ID_KEY] : undefined
  return isScopeId(id) ? id : undefined
}
