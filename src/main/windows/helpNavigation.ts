import { HELP_PATH } from '#shared/places/helpAddress.ts'
import type { Language } from '#shared/words/languages.ts'

import { PAGE_ADDRESS } from '../requests/applicationPages.ts'

const HELP_PAGE = PAGE_ADDRESS + HELP_PATH

export function isHelpUrl(address: string): boolean {
  const page = address.split(/[?#]/, 1)[0]
  return page === HELP_PAGE || page === `${HELP_PAGE}index.html`
}

/** Without a theme the help follows the system's. */
export function helpAddressInTheme(address: string, theme: 'light' | 'dark' | undefined): string {
  return withQuery(address, 'theme', theme)
}

export function helpAddressInLanguage(address: string, language: Language): string {
  return withQuery(address, 'lang', language)
}

function withQuery(address: string, key: string, value: string | undefined): string {
  const url = new URL(address)
  if ((url.searchParams.get(key) ?? undefined) === value) return address
  if (value === undefined) url.searchParams.delete(key)
  else url.searchParams.set(key, value)
  return url.href
}
