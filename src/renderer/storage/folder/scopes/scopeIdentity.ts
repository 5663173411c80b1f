import { fingerprint } from '#shared/files/fingerprint.ts'

import { jsonRecordIn } from '../../folderFormat/jsonIn.ts'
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

/** What a header declared that a merge or half a write has broken, where all that is left of it says the same. */
export function declaredInBroken(text: string): string | undefined {
  const header = jsonRecordIn(text)
  if (header) return declaredId(header)
  // Deeper lines are those of records inside the header, which have ids too.
  const said = new Set(Array.from(text.matchAll(/^ {2}"id": "([^"]*)"/gm), ([, id]) => id))
  return said.size === 1 ? declaredId({ [ID_KEY]: [...said][0] }) : undefined
}
