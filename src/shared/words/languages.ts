/** In the order in which every chooser offers them. */
export const LANGUAGES = ['nl', 'de', 'en'] as const

export type Language = (typeof LANGUAGES)[number]

/** The text key of each language's own name, which reads the same in all three. */
export const LANGUAGE_NAME: Readonly<Record<Language, string>> = {
  nl: 'common.languageNl',
  de: 'common.languageDe',
  en: 'common.languageEn',
}

/** How dates, times and numbers are written, and on which day a week begins. */
export const LOCALE: Readonly<Record<Language, string>> = { nl: 'nl-NL', de: 'de-DE', en: 'en-GB' }

export function languageFrom(value: unknown): Language | undefined {
  return LANGUAGES.find((language) => language === value)
}

/** What a person once chose, as their stored preferences tell it. */
export function readLanguage(preferences: { readonly language?: unknown }): Language | undefined {
  return languageFrom(preferences.language)
}

/** The first of the preferred tags that is one of ours, whatever its region; English when none is. */
export function detectBrowserLanguage(preferred: readonly string[] | string): Language {
  const tags = typeof preferred === 'string' ? [preferred] : preferred
  for (const tag of tags) {
    const language = languageFrom(tag.toLowerCase().split('-')[0])
    if (language) return language
  }
  return 'en'
}
