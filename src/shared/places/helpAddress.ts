import { decoded } from '../decoded.ts'
import type { Look } from '../windowGrounds.ts'
import { type Language, languageFrom } from '../words/languages.ts'

export const HELP_PATH = 'help/'

/** The browser window that holds the help, so that asking again goes to the one already open. */
export const HELP_WINDOW_NAME = 'tolmar-help'

/** What the help is to show. What is absent it chooses itself. */
export interface HelpPlace {
  readonly language?: Language
  readonly theme?: Look
  readonly section?: string
}

/** The address of the help, relative to the app's pages. */
export function helpAddress({ language, theme, section }: HelpPlace): string {
  const query = new URLSearchParams()
  if (language) query.set('lang', language)
  if (theme) query.set('theme', theme)
  const asked = query.size > 0 ? `?${query}` : ''
  return HELP_PATH + asked + (isSectionId(section) ? `#${section}` : '')
}

export function readHelpAddress(query: string, hash: string): HelpPlace {
  const asked = new URLSearchParams(query)
  const language = languageFrom(asked.get('lang'))
  const theme = asked.get('theme')
  const section = decoded(hash.replace(/^#/, ''))
  return {
    ...(language && { language }),
    ...((theme === 'light' || theme === 'dark') && { theme }),
    ...(isSectionId(section) && { section }),
  }
}

function isSectionId(value: unknown): value is string {
  return typeof value === 'string' && /^[A-Za-z0-9][\w.~-]{0,80}$/.test(value)
}
