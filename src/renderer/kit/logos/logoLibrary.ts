import { createContext, use } from 'react'

import type { LogoEntry } from '#renderer/model/scopes/scopeContent.ts'

import { builtInLogo } from './logoCatalogue.ts'
import type { BuiltInLogo } from './logoPack.ts'

export const UPLOADED_KEY_PREFIX = 'lib:'

export type ResolvedLogo =
  | { readonly source: 'builtin'; readonly entry: BuiltInLogo }
  | { readonly source: 'uploaded'; readonly entry: LogoEntry }

/** The logos that somebody added to the scope. `LogoLibraryProvider` gives them, and only those that may be drawn. */
export const LogoLibraryContext = createContext<readonly LogoEntry[]>([])

export function useLogoLibrary(): readonly LogoEntry[] {
  return use(LogoLibraryContext)
}

/** The logo that an element's icon key names; nothing when it is gone. */
export function useResolvedLogo(key?: string): ResolvedLogo | undefined {
  const library = useLogoLibrary()
  if (!key) return undefined

  const uploaded = library.find((entry) => entry.key === key)
  if (uploaded) return { source: 'uploaded', entry: uploaded }
  const built = builtInLogo(key)
  return built && { source: 'builtin', entry: built }
}

/** The slugs of the keys in use, from which a new logo's key must differ. */
export function takenLogoKeys(library: readonly LogoEntry[]): Set<string> {
  return new Set(
    library.map(({ key }) =>
      key.startsWith(UPLOADED_KEY_PREFIX) ? key.slice(UPLOADED_KEY_PREFIX.length) : key,
    ),
  )
}

/** Whether a stored logo is a picture. It came with the scope, from anybody, and may name any address. */
export function isLogoPicture({ url }: Pick<LogoEntry, 'url'>): boolean {
  return /^data:image\/(png|svg\+xml)[;,]/.test(url)
}

/** A key without the prefix belongs to the built-in logo, if there is one. */
export function isLogoOfScope({ key }: LogoEntry): boolean {
  return key.startsWith(UPLOADED_KEY_PREFIX) || !builtInLogo(key)
}
