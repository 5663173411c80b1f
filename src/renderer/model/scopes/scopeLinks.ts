import { isPlainRecord } from '../lists/plainData.ts'

/** An address that a scope's home offers. */
export interface ScopeLink {
  readonly label: string
  readonly url: string
}

/** The links that say anything at all, in one form. */
export function normaliseLinks(links: unknown): ScopeLink[] {
  if (!Array.isArray(links)) return []

  return links
    .filter(isPlainRecord)
    .map(({ label, url }) => ({ label: trimmed(label), url: trimmed(url) }))
    .filter(({ label, url }) => label !== '' || url !== '')
}

function trimmed(value: unknown): string {
  return typeof value === 'string' ? value.trim() : ''
}

const SAFE_PROTOCOLS = ['http:', 'https:', 'mailto:']

/** Whether an address may be opened. Links come from files, colleagues and agents: ask before drawing one. */
export function isSafeLinkUrl(url: string): boolean {
  try {
    return SAFE_PROTOCOLS.includes(new URL(url).protocol)
  } catch {
    return false
  }
}
